export * from './history-defaults';
export * from './history-service';
export * from './merge/document-list-model';
export * from './merge/documents-with-statements';
export * from './merge/history-merge-item';
export * from './statements/account-statement';
export * from './statements/statement-line';
export * from './statements/statement-request';
