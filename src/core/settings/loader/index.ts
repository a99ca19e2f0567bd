export * from './settings-loader';
