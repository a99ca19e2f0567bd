export { AccountBikPairValidator, checkAccountBikKey } from './account-rules';
export * from './app-validators';
export * from './range-rules';
