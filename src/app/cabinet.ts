export * from './cabinet-routes';
export * from './cabinet-services';
