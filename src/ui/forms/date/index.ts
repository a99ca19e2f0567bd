export * from './date-control-model';
export * from './date-picker-control';
export * from './date-range';
export * from './date-range-control-model';
export * from './date-range-form-model';
export * from './date-range-picker-control';
export * from './period-presets';
export * from './date-format';
export type { CalendarView } from './date-picker';
