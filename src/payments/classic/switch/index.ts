export * from './change-form-type';
export * from './form-type-switch';
