export * from './full-statement';
export * from './full-statement-line';
export * from './split-statement';
export * from './statement-params';
