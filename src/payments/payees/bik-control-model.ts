import {
  AccountBikPairValidator,
  AppValidators,
  AutocompleteControlModel,
  AutocompleteOptions,
  SelectItem,
} from '@/ui/forms';
import { RussianBankItem } from '@/user';

/**
 * The BIK of a bank, typed or found by the bank's name, in every form that asks for one. A form may put the banks of a
 * chosen payee into `items`; the search always goes through all banks.
 */
export class BikControlModel extends AutocompleteControlModel {
  /** All banks as choices. */
  readonly AllItems: readonly SelectItem[];

  /** `pair` is what ties the BIK to the field of the account. */
  constructor(
    name: string,
    private readonly banks: readonly RussianBankItem[],
    pair: AccountBikPairValidator,
    options?: AutocompleteOptions,
  ) {
    const items = banks.map(toItem);
    super(name, '', items, {
      label: 'БИК',
      hint: 'Введите БИК или название банка. БИК должен состоять из 9 цифр',
      required: true,
      regexp: /^(\d{9})?$/,
      accbik: pair,
      customValidators: [AppValidators.checkBik(banks.map(({ Bik }) => Bik))],
      highlightSearch: true,
      showDescription: true,
      offDefaultSearch: true,
      ...options,
    });
    this.AllItems = items;
    this.onChageQuery.subscribe((query) => this.filteringCallback.next(this.findItems(query)));
  }

  /** The bank whose BIK the field holds. */
  get Bank(): RussianBankItem | undefined {
    return this.banks.find(({ Bik }) => Bik === this.CurrentValue);
  }

  /** The line under the field names the bank, also one that isn't among the payee's. */
  override get Description(): string {
    return this.Bank ? describe(this.Bank) : '';
  }

  /** A BIK may be pasted in groups of digits. */
  override read(text: string): string {
    return /^[\d\s]+$/.test(text) ? text.replace(/\s/g, '') : text;
  }

  private findItems(query: string): readonly SelectItem[] {
    const wanted = query.toLowerCase();
    return this.AllItems.filter(({ Name, Description }) =>
      `${Name} ${Description}`.toLowerCase().includes(wanted),
    );
  }
}

function toItem(bank: RussianBankItem): SelectItem {
  const item = new SelectItem(bank.Bik, bank.Bik, describe(bank));
  item.TypeCode = bank.TypeCode;
  return item;
}

function describe({ Name, CorrAccount }: RussianBankItem): string {
  return CorrAccount ? `${Name}  К/С ${CorrAccount}` : Name;
}
