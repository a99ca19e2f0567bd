import { flag, from, group, options, present, reading, settings, truthy } from './options';

export class AmountOptions extends options({
  showAmountOverlimit: present(true),
  showIconOverlimit: present(false),
  /** A product's limit counts as spent. */
  maxValueWithLimit: present(false),
  autoFractionZero: present(true),
  DefaultAmountPlaceholder: from('placeholder', present('0,00')),
}) {}

/** What fields do unless they say otherwise. */
export const FormControlsSettings = settings('formControls', {
  ForbiddenExtensions: present<readonly string[]>([]),
  /** The largest file, in bytes; set in megabytes. */
  MaxFileSize: reading(present<number>(), (megabytes) => megabytes && megabytes * 1024 * 1024),
  SelectProductPlaceholder: truthy('Выберите продукт'),
  SelectProductSmallFormatNumber: flag(true),
  amountOptions: group('amountOptions', AmountOptions),
});
