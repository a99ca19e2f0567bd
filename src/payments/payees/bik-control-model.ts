import { AccountBikPairValidator, AppValidators, AutocompleteControlModel, SelectItem } from '@/ui/forms';
import { RussianBankItem } from '@/user';

/** The BIK of a bank, typed or found by the bank's name, in every form that asks for one. */
export class BikControlModel extends AutocompleteControlModel {
  /** `pair` is what ties the BIK to the field of the account. */
  constructor(
    name: string,
    private readonly banks: readonly RussianBankItem[],
    pair?: AccountBikPairValidator,
  ) {
    super(name, '', banks.map(toItem), {
      label: 'БИК',
      hint: 'Введите БИК или название банка. БИК должен состоять из 9 цифр',
      required: true,
      regexp: /^(\d{9})?$/,
      accbik: pair,
      customValidators: [AppValidators.checkBik(banks.map(({ Bik }) => Bik))],
      highlightSearch: true,
      showDescription: true,
      searchInDescription: true,
    });
  }

  /** The bank whose BIK the field holds. */
  get Bank(): RussianBankItem | undefined {
    return this.banks.find(({ Bik }) => Bik === this.CurrentValue);
  }

  /** A BIK may be pasted in groups of digits, and with words such as "БИК". */
  override read(text: string): string {
    const digits = text.replace(/\D/g, '');
    return digits.length === 9 || /^[\d\s]+$/.test(text) ? digits : text;
  }
}

/** The line under the field names the bank. */
function toItem({ Bik, Name, CorrAccount }: RussianBankItem): SelectItem {
  return new SelectItem(Bik, Bik, CorrAccount ? `${Name}  К/С ${CorrAccount}` : Name);
}
