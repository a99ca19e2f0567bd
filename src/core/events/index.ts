export * from './global-event-service';
