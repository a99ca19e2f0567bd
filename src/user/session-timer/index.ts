export * from './session-timer';
