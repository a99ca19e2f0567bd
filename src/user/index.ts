export * from './session/base-user-service';
export * from './session/security-service';
export * from './logins/change-login';
export * from './passwords/change-password';
export * from './passwords/change-password-form-model';
export * from './passwords/change-password-service';
export * from './passwords/password-fields';
export * from './passwords/password-settings';
