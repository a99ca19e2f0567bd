// What the login page needs of forms. Whoever imports an entry loads all of it, so files of the first load import this.
export * from '../controls/text-control';
export * from '../models/checkbox-control-model';
export * from '../models/control-model';
export * from '../models/form-manager-base';
export * from '../models/select-item';
export * from '../models/text-control-model';
