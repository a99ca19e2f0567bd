export * from './diagnostics';
export * from './pay-control-certificate-info';
export * from './pay-control-document-manager-service';
export * from './pay-control-key-manager-service';
export * from './pay-control-request-factory';
export * from './pay-control-service';
export * from './pay-control-transaction-document';
