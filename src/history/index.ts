export * from './history-service';
