export * from './image-loader';
export * from './image-loader-config';
