export * from './check-file';
export * from './file-share-service';
