export * from './cash-flow-summary';
export * from './history-cash-flow';
export * from './product-history-summary';
