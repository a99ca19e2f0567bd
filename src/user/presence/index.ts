export * from './user-presence';
