import { SelectItem } from '@/ui/forms/text';

/** A bank in a list of choices: its BIK is the value. */
export class BankAccountSelectItem extends SelectItem {
  constructor(
    { value, name }: { value: string; name: string },
    /** The correspondent account. */
    readonly Account: string,
    readonly BankName: string,
  ) {
    super(value, name);
  }
}
