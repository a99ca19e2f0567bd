export * from './contragent-check-rating';
export * from './contragent-rating-model';
export * from './contragent-rating-service';
