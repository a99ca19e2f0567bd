export * from './self-transfer-form-model';
export * from './transfer-payment-order-self-form-manager-service';
export * from './transfer-self-form';
export * from './transfer-purpose';
