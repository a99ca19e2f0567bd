export * from './fact-rows';
export * from './product-requisites';
