import type { ImageSelectItem } from './image-select-item';
import { SelectControlModel } from './select-control-model';
import type { SelectOptions } from './select-control-model';

/** A choice of one among items with pictures; a text chooses the first item that answers to it. */
export class SelectListControlModel extends SelectControlModel {
  constructor(name: string, value?: unknown, items?: readonly ImageSelectItem[], options?: SelectOptions) {
    super(name, value, items, { ...options, multi: false });
  }
}
