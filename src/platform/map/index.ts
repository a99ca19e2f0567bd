export * from './load-map-service';
export * from './map-service';
