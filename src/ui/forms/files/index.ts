export * from './file-dialog-model';
export * from './file-uploader-control';
