export * from './session/base-user-service';
export * from './session/security-service';
