export * from './crypto-certificate';
export * from './crypto-lib-service';
export * from './crypto-library';
