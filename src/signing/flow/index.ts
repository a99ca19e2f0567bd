export * from './confirmation-manager';
export * from './sign-request';
export * from './signing-flow-service';
export * from './signing-service';
