/** `DateUtils.toIsoDate()` and the like. It stands here since the index would otherwise bring all utilities with it. */
export * as DateUtils from './date-utils';
