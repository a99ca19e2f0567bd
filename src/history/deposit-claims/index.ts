export * from './deposit-history-service';
