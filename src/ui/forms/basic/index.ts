// What the cabinet needs of forms when it opens: all models and rules, but only the controls of filters and dialogs.
export * from '../controls/amount-control';
export * from '../controls/checkbox-control';
export * from '../controls/mask-directive';
export * from '../controls/multiselect-product-control';
export * from '../controls/search-control';
export * from '../controls/select-control';
export * from '../controls/select-product-control';
export * from '../controls/text-control';
export * from '../controls/textarea-control';
export * from '../date/date-control-model';
export * from '../date/date-range';
export * from '../date/date-range-control-model';
export * from '../date/date-range-picker-control';
export * from '../date/period-presets';
export * from '../files/file-dialog-model';
export * from '../models';
export * from '../rules';
