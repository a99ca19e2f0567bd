import { startsWithAny } from '@/core/utilities';
import { DocumentSettings } from '@/documents';
import { AutocompleteControlModel } from '@/ui/forms';
import type { SelectItem } from '@/ui/forms';
import type { PaymentOrderModelBase } from '../orders';

/** The code of the currency operation, which payments to some accounts have to name. */
export class CurrencyOperationControlModel extends AutocompleteControlModel {
  /** What the order says about the contract; the form doesn't ask for it. */
  private contract: Pick<PaymentOrderModelBase, 'Vk2' | 'Vk3'> = {};

  constructor(
    private readonly docSettings: Pick<DocumentSettings, 'ContoCurrOperCode'>,
    operations: readonly SelectItem[],
  ) {
    super('currOperCode', '', operations, {
      label: 'Вид валютной операции',
      required: true,
      maxLength: 40,
      allowInput: false,
      searchInDescription: true,
      disabled: true,
    });
  }

  /** Asks for the code if the payee's account needs one. */
  follow(account?: string | null): void {
    const isNeeded = startsWithAny(account, this.docSettings.ContoCurrOperCode);
    if (isNeeded === this.Disabled) {
      this.setEnableState(isNeeded);
    }
  }

  fill({ CurrOperCode, Vk2, Vk3 }: PaymentOrderModelBase): void {
    this.contract = { Vk2, Vk3 };
    this.setValue(CurrOperCode, true, false);
  }

  write(order: PaymentOrderModelBase): void {
    if (!this.Disabled) {
      order.CurrOperCode = this.CurrentValue ?? undefined;
      Object.assign(order, this.contract);
    }
  }
}
