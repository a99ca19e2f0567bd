import { BikControlModel } from '@/payments/payees';
import { ProductSelectItem } from '@/products';
import type { AccountModel } from '@/products';
import {
  SelectControlModel,
  SelectItem,
  SelectProductControlModel,
  TextControlModel,
  accountMask,
} from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import type { RussianBankItem } from '@/user';

export function accountControl(name: string, label: string, accounts: readonly AccountModel[]) {
  return new SelectProductControlModel(name, null, ProductSelectItem.prepareBaseData(accounts), {
    label,
    required: true,
  });
}

/** Where the deposit or its interest is paid: to an account of the company's, or to one at another bank. */
export class PayoutFields {
  readonly otherBank: SelectControlModel;
  readonly account: ReturnType<typeof accountControl>;
  readonly number: TextControlModel;
  readonly bik: BikControlModel;

  constructor(
    prefix: 'End' | 'Percent',
    accounts: readonly AccountModel[],
    banks: readonly RussianBankItem[],
  ) {
    const places = [new SelectItem(false, 'На свой счет'), new SelectItem(true, 'В другой банк')];
    this.otherBank = new SelectControlModel(`${prefix}AccOtherBank`, places[0], places, {
      label: 'Куда выплатить',
      showLabel: false,
    });
    this.account = accountControl(`${prefix}AccId`, 'Номер счета', accounts);
    this.number = new TextControlModel(`${prefix}AccNumber`, '', {
      label: 'Номер счета',
      required: true,
      inputMode: 'numeric',
      vnMask: accountMask,
    });
    this.bik = new BikControlModel(`${prefix}BankBik`, banks);
    this.bik.setOptions({ label: 'БИК банка' });

    this.showFields();
    this.otherBank.ValueChanges.subscribe(() => {
      if (this.isOtherBank) {
        this.account.resetValue();
      }
      this.showFields();
    });
  }

  get controls(): ControlModel[] {
    return [this.otherBank, this.account, this.number, this.bik];
  }

  get isOtherBank(): boolean {
    return !!this.otherBank.CurrentValue;
  }

  /** What the fields that show say. */
  read(): { id: string; number?: string; bik?: string } {
    return this.isOtherBank
      ? { id: '', number: this.number.CurrentValue ?? '', bik: this.bik.CurrentValue ?? '' }
      : { id: this.account.CurrentValue?.Id ?? '' };
  }

  private showFields(): void {
    this.account.Visible = !this.isOtherBank;
    this.number.Visible = this.bik.Visible = this.isOtherBank;
  }
}
