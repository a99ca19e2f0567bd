export * from './file-share-service';
