export * from './crypto-device-form';
export * from './crypto-key-manager-service';
export * from './crypto-provider-registry';
export * from './crypto-service';
export * from './device-errors';
