// Requests that no page makes yet. They have an index of their own, so that no page loads them.
export * from './card-transfer-service';
export * from './document-import-service';
export * from './document-setup';
export * from './merchant-service';
export * from './transfer-commission-info';
