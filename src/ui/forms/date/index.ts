export * from './date-control-model';
export * from './date-range';
export * from './date-range-control-model';
export * from './date-range-form-model';
export * from './period-presets';
