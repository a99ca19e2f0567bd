/** All rules for fields, with their messages: `AppValidators.validatePhone()`. */
export * as AppValidators from './catalogue';
