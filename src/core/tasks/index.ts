export * from './polling-worker';
export * from './request-queue';
export * from './skeleton-service';
export * from './task-runner';
