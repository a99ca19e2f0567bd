export * from './session-request-service';
