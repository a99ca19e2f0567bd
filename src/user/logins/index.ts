export * from './change-login';
export * from './change-login-form-model';
