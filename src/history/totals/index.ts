export * from './balances';
export * from './print-order';
export * from './selection-totals';
