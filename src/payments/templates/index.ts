export * from './template-model';
export * from './template-plan-model';
export * from './template-service';
