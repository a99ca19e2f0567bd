export * from './rko-models';
export * from './rko-service';
