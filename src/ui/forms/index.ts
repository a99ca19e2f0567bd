export * from './models';
export * from './rules';
