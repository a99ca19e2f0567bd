export * from './identity-endpoints';
export * from './identity-options';
export * from './identity-user-store';
export * from './token-request-service';
