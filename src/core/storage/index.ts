export * from './caching-web-storage';
export * from './login-traces';
export * from './observable-store';
export * from './observable-value';
export { StorageType, WebStorage, withStorage } from './web-storage';
