import type { ActionOptions } from '@/core/settings';
import { ActionButtonModel } from '@/ui/kit';

/** Something that can be done with an operation. */
export class HistoryActionItem extends ActionButtonModel {
  /** The codes that the settings offer, in the order in which they come. */
  static prepareData(codes: readonly string[], options: ActionOptions): HistoryActionItem[] {
    return codes.flatMap((code) => {
      const option = options[code];
      return option?.enabled ? [new HistoryActionItem(code, option.title, option.order)] : [];
    });
  }
}
