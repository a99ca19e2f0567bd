export * from './account-abroad';
export * from './swift-bank-control-model';
