export * from './change-password';
