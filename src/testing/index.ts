export * from './log-in-for';
export * from './test-phone';
export * from './test-presence';
export * from './test-requests';
export * from './test-http';
export * from './test-cache-folders';
