export * from './confirmation-manager';
export * from './confirmation-service';
export * from './pay-control-transfer-service';
export * from './sign-request';
export * from './signing';
export * from './signing-flow-service';
export * from './signing-form-model';
export * from './signing-service';
