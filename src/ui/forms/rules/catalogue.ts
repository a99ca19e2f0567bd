export * from './account-rules';
export * from './card-rules';
export * from './choice-rules';
export * from './contact-rules';
export * from './date-rules';
export * from './messages';
export * from './number-rules';
export * from './organisation-rules';
export * from './password-rules';
export * from './patterns';
export {
  checkUinV2,
  checkUinValue,
  checkUinWithConto,
  checkUipHashSum,
  checkUipV2,
} from './payment-code-rules';
export * from './range-rules';
export * from './text-rules';
