export * from './cabinet-layout-page';
export * from './content';
export * from './in-development-page';
export * from './loader';
export * from './navbar';
export * from './page-focus';
export * from './skeleton';
