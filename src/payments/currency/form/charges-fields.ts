import { ProductSelectItem } from '@/products';
import type { ProductBaseModel } from '@/products';
import { SelectControlModel, SelectItem, SelectProductControlModel } from '@/ui/forms';
import type { DictionaryItem } from '@/user';
import type { CurrencyTransferModel } from '../document';

/** The payer bears all charges, and the whole amount is guaranteed to arrive. Only dollars can be sent so. */
const guaranteed = 'OUR_G';
const guaranteeMark = '/OUROUR/';

/** The note to the beneficiary, beginning with the mark exactly when the charges are of the guaranteed kind. */
export function markGuarantee(note: string, kind: unknown): string {
  return (kind === guaranteed ? guaranteeMark : '') + note.replaceAll(guaranteeMark, '');
}

/** Who pays the banks for a currency transfer, and from which accounts. An account that isn't needed is disabled. */
export class ChargesFields {
  readonly kind = new SelectControlModel('ChargesType', null, [], { label: 'Комиссия', required: true });
  readonly account = accountField('ChargesAccId', 'Счёт списания комиссии');
  readonly conversionAccount = accountField('ChargesConvAccId', 'Счёт списания комиссии за конвертацию');
  readonly controlAccount = accountField('ComissionAccNumber', 'Счет списания комиссии за Валютный контроль');
  readonly controls = [this.controlAccount, this.kind, this.account, this.conversionAccount];

  private kinds: readonly SelectItem[] = [];
  private isMultiCurr = false;

  constructor() {
    this.kind.ValueChanges.subscribe(() => this.enableAccounts());
    this.enableAccounts();
  }

  offer(kinds: readonly DictionaryItem[], accounts: readonly ProductBaseModel[]): void {
    this.kinds = kinds.map(({ Code, Caption }) => new SelectItem(Code, Caption));
    const items = ProductSelectItem.prepareBaseData(accounts);
    [this.account, this.conversionAccount, this.controlAccount].forEach((field) => (field.ListItems = items));
    this.setPayerCurrency();
  }

  setPayerCurrency(currency?: string): void {
    this.kind.ListItems = this.kinds.filter(({ Value }) => Value !== guaranteed || currency === 'USD');
    if (this.kind.CurrentValue === guaranteed && currency !== 'USD') {
      this.kind.setValue(null);
    }
  }

  setMultiCurr(isMultiCurr: boolean): void {
    this.isMultiCurr = isMultiCurr;
    this.enableAccounts();
  }

  fill({ ChargesAccId, ChargesConvAccId, ChargesType, ComissionAccNumber }: CurrencyTransferModel): void {
    const controlAccount = this.controlAccount.ListItems.find(({ Number }) => Number === ComissionAccNumber);
    this.kind.setValue(ChargesType);
    this.account.prefill(ChargesAccId);
    this.conversionAccount.prefill(ChargesConvAccId);
    this.controlAccount.setValue(controlAccount);
  }

  write(transfer: CurrencyTransferModel): void {
    const chosen = (field: SelectProductControlModel<ProductSelectItem>) =>
      field.Disabled ? undefined : field.CurrentValue;
    transfer.ChargesType = this.kind.CurrentValue as string;
    transfer.ChargesAccId = chosen(this.account)?.Id;
    transfer.ChargesConvAccId = chosen(this.conversionAccount)?.Id;
    transfer.ComissionAccNumber = chosen(this.controlAccount)?.Number;
  }

  private enableAccounts(): void {
    const isCharged = !!this.kind.CurrentValue && this.kind.CurrentValue !== 'BEN';
    this.account.setEnableState(isCharged);
    this.conversionAccount.setEnableState(isCharged && this.isMultiCurr);
  }
}

function accountField(name: string, label: string): SelectProductControlModel<ProductSelectItem> {
  return new SelectProductControlModel<ProductSelectItem>(name, null, [], {
    label,
    placeholder: 'Выберите счёт',
    required: true,
  });
}
