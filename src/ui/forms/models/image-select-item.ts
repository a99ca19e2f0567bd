import { SelectItem } from './select-item';

/** A choice with a picture, which may answer to more values than its own. */
export class ImageSelectItem extends SelectItem {
  /** Whether a value that is put into the field means this item. */
  readonly FindPredicate: (value: unknown) => boolean;

  constructor(
    value: unknown,
    name: string,
    description?: string,
    readonly Image = '',
    readonly ImageSrc = '',
    readonly ImageCss = '',
    matches = (item: ImageSelectItem, other: unknown) => item.Value === other,
  ) {
    super(value, name, description);
    this.FindPredicate = (other) => matches(this, other);
  }
}
