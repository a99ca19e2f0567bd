export * from './transfer-payment-order-form-manager-service';
export * from './transfer-payment-order-form-model';
