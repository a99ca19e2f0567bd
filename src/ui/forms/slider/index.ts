export * from './range-slider-control';
export * from './range-slider-control-model';
export * from './slider-control';
export type { SliderConfig } from './slider-values';
