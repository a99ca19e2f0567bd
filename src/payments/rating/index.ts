export * from './contragent-check-rating';
export * from './contragent-rating-model';
export * from './contragent-rating-service';
export * from './contragent-check-rating-icon';
export * from './rating-provider';
