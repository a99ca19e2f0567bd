export * from './go-back-service';
export * from './routing-state-service';
export * from './mark-page';
export * from './route-parameters';
