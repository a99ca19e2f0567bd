export * from './app-error-handler';
