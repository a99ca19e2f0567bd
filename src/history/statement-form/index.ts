export * from './history-print-form';
export * from './statement-depth-model';
export * from './statement-form-service';
export * from './statement-print-form-model';
export * from './statement-select-print-form-model';
