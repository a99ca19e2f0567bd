export * from './find-phone';
export * from './phone';
export * from './phone-parts';
export * from './biometrics-error';
export * from './memory-store';
export * from './lost-connection';
export * from './chat';
export * from './position';
