export * from './controls';
export * from './models';
export * from './rules';
