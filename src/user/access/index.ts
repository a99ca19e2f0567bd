export * from './user-access-service';
