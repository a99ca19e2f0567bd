export * from './main-actions';
export * from './payment-details';
