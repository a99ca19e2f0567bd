export * from './app-service';
export * from './cabinet-entry';
export * from './calendar';
export * from './insecure-device-error';
export * from './secure-storage-service';
export * from './session-lock';
export * from './user-credentials';
export * from './user-credentials-service';
