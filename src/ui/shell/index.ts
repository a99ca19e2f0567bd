export * from './content';
export * from './loader';
