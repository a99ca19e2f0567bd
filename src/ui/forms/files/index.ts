export * from './file-dialog-model';
