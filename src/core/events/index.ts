export * from './feature-event-service';
export * from './global-event';
export * from './global-event-service';
