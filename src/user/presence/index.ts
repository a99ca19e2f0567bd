export * from './catch-up';
export * from './user-presence';
