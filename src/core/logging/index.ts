export * from './logger-options';
export * from './logger-service';
