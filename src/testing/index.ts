export * from './log-in-for';
export * from './test-phone';
export * from './test-requests';
