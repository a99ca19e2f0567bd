export * from './beneficiary-model';
export * from './curr-payment-view-model';
export * from './currency-transfer-document-factory';
export * from './currency-transfer-model';
export * from './unique-contract-number-model';
