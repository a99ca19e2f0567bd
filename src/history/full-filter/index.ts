export * from './full-history-filter-model';
export * from './saved-filter';
export * from './sign-status-counter-model';
