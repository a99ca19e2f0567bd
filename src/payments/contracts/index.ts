export * from './contract-payment-model';
export * from './currency-contract-model';
export * from './currency-contract-service';
export * from './currency-control-settings';
