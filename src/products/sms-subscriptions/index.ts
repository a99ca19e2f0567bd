export * from './sms-subscription-records';
