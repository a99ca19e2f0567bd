export * from './change-password';
export * from './change-password-service';
