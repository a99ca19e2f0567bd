export * from './controls';
export * from './date';
export * from './files';
export * from './models';
export * from './rules';
export * from './slider';
