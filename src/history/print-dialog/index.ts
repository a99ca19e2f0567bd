export * from './history-print-service';
export * from './statement-checklist-print-form-model';
