export * from './buttons/action-button-model';
export * from './buttons/button';
export * from './buttons/spinner';
export * from './buttons/ui-button';
export * from './icons/icon';
export * from './icons/icons';
