/** The sort of a field; it decides which control draws it. */
export enum ControlType {
  Text = 1,
  Checkbox = 2,
  Select = 3,
  SelectProduct = 4,
  Amount = 5,
  Number = 6,
  StringAutocompleteInput = 7,
  RadioButton = 8,
  Toggle = 9,
  TextArea = 10,
  RangeSlider = 11,
  Date = 12,
  UploadFiles = 13,
  DateRange = 14,
}
