export * from './budget-tabs';
export * from './form-classic';
export * from './form-kinds';
export * from './transfer-payment-order-form';
export * from './transfer-payment-order-form-manager-service';
export * from './transfer-payment-order-form-model';
