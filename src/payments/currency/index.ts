export * from './document';
export * from './form/currency-transfer-form';
export * from './form/currency-transfer-form-factory';
export * from './form/currency-transfer-form-host';
export * from './form/currency-transfer-form-model';
export * from './form/transfer-payment-order-curr-form-manager-service';
