export * from './kit-section';
export * from './section-page';
