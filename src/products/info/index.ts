export * from './product-info';
export * from './product-info-send';
export * from './product-menu';
export * from './product-requisites-send-form';
