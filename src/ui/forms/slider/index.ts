export * from './range-slider-control';
