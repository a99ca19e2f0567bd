export * from './observable-store';
export * from './observable-value';
export * from './web-storage';
