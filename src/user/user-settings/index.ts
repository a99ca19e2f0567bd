export * from './user-settings-store';
