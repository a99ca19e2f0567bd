export * from './classic-order-form';
export * from './classic-order-form-model';
