import { startsWithAny } from '@/core/utilities';
import { DocumentSettings } from '@/documents';
import { AutocompleteControlModel, DateControlModel } from '@/ui/forms';
import type { SelectItem } from '@/ui/forms';
import { contractNumberMask, maskContractNumber } from '../contracts/currency-contract-model';
import type { PaymentOrderModelBase } from '../orders';

/** The code of the currency operation, which payments to some accounts have to name. */
export class CurrencyOperationControlModel extends AutocompleteControlModel {
  // Only the classic form draws these two; in the full one they keep what a loaded order says.
  readonly contract = new AutocompleteControlModel('Vk3', '', [], {
    label: 'Уникальный номер контракта',
    vnMask: { mask: contractNumberMask },
    inputMode: 'numeric',
    showDescription: true,
    searchInDescription: true,
    disabled: true,
  });
  readonly term = new DateControlModel('Vk2', null, { label: 'Ожидаемый срок', disabled: true });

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
      [this, this.contract, this.term].forEach((field) => field.setEnableState(isNeeded));
    }
  }

  /** A company that has contracts chooses among them; the number that the field holds stays. */
  setCurrencyContracts(items: readonly SelectItem[]): void {
    if (items.length && !this.contract.items.length) {
      this.contract.items = items;
      this.contract.replaceOptions({ allowInput: false });
    }
  }

  fill({ CurrOperCode, Vk2, Vk3 }: PaymentOrderModelBase): void {
    this.contract.prefill(maskContractNumber(Vk3 ?? ''));
    this.term.prefill(Vk2);
    this.prefill(CurrOperCode);
  }

  write(order: PaymentOrderModelBase): void {
    if (!this.Disabled) {
      order.CurrOperCode = this.CurrentValue ?? undefined;
      order.Vk3 = this.contract.CurrentValue?.replaceAll('/', '');
      order.Vk2 = this.term.CurrentValue ?? undefined;
    }
  }
}
