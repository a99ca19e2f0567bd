export * from './abstract-confirmation-manager';
export * from './history-base-service';
export * from './sign-document-service';
export * from './template-service-base';
export * from './load-document-services';
