import { ValidatorFn } from '@angular/forms';
import { ContragentAccount } from '@/documents';
import { BikControlModel } from '@/payments/payees';
import {
  AccountBikPairValidator,
  AppValidators,
  FormManagerBase,
  SelectItem,
  TextControlModel,
  accountMask,
} from '@/ui/forms';
import { RussianBankItem } from '@/user';

/** One account of a counterparty. What has no field here, such as being the primary one, stays as it was stored. */
export class ContragentAccountForm extends FormManagerBase<ContragentAccount> {
  readonly number: TextControlModel;
  readonly bik: BikControlModel;

  /** `isUnique` holds the number against the counterparty's other accounts. */
  constructor(
    banks: readonly RussianBankItem[],
    isUnique: ValidatorFn,
    readonly stored?: ContragentAccount,
  ) {
    super(() => Object.assign(new ContragentAccount(), stored));
    const accbik = new AccountBikPairValidator();
    this.number = new TextControlModel('CorrAccNumber', stored?.CorrAccNumber ?? '', {
      label: 'Номер счёта',
      required: true,
      vnMask: accountMask,
      regexp: /^\d{20}$/,
      inputMode: 'numeric',
      accbik,
      customValidators: [isUnique],
    });
    this.bik = new BikControlModel('CorrBankBik', banks, accbik);
    this.bik.items = banks.map(toItem);
    this.bik.replaceOptions({
      label: 'БИК банка',
      customValidators: [AppValidators.checkAutocomplteItems(banks.map(({ Bik }) => Bik))],
    });
    accbik.setControls(this.number, this.bik, banks);
    this.bik.prefill(stored?.CorrBankBik ?? '');
    this.initialize();
  }

  protected override getControls() {
    return [this.number, this.bik];
  }

  protected override updateModel(account: ContragentAccount): void {
    account.CorrAccNumber = this.number.getValue() ?? '';
    account.CorrBankBik = this.bik.getValue() ?? '';
    account.BankName = this.bik.Bank?.Name;
    account.BankCorrAccount = this.bik.Bank?.CorrAccount;
  }
}

function toItem({ Bik, Name, CorrAccount }: RussianBankItem): SelectItem {
  return new SelectItem(Bik, Bik, CorrAccount ? `${Name}, К/с: ${CorrAccount}` : Name);
}
