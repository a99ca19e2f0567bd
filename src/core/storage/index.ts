export * from './observable-value';
export * from './web-storage';
