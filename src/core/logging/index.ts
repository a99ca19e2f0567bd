export * from './log-target';
export * from './logger-options';
export * from './logger-service';
export * from './trace';
