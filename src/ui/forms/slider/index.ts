export * from './range-slider-control';
export * from './slider-control';
