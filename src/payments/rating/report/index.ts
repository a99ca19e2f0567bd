export * from './contragent-rating-full-model';
export * from './contragent-report-service';
