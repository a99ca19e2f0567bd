export * from './payment-order-document-factory';
export * from './payment-order-model';
