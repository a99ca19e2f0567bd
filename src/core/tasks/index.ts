export * from './request-queue';
export * from './skeleton-service';
export * from './task-runner';
