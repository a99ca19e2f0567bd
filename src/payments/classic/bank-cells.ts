/*
 * Holds the cells that show the payer's and the payee's bank, and moves the chosen correspondent
 * account between them and an order. `showPayerBank` and `showPayeeBank` refresh the cells when a
 * bank becomes known. `fill` relies on the list of accounts that `showPayeeBank` left behind, so
 * the bank has to be shown first. `write` puts the choice back into the order.
 */
import type { BankingInformation } from '@/products';
import { SelectControlModel, SelectItem, TextAreaControlModel, TextControlModel } from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import type { RussianBankItem } from '@/user';
import type { PaymentOrderModelBase } from '../orders';

/** Stands for a bank's correspondent account, which the order needn't name. */
const noRequest = 'noRequest';

/** The cells of the paper order that tell of the two banks. */
export class BankCells {
  readonly payerBank = new TextAreaControlModel('BankingInformationName', '', {
    label: 'Банк плательщика (10)',
    readonly: true,
  });
  readonly payerBik = new TextControlModel('BankingInformationBic', '', {
    label: 'БИК (11)',
    readonly: true,
  });
  readonly payerBankAccount = new TextControlModel('BankingInformationAcc', '', {
    label: 'Счёт банка (12)',
    readonly: true,
  });
  readonly payeeBank = new TextAreaControlModel('CorrBankingInformationName', '', {
    label: 'Банк получателя (13)',
    readonly: true,
  });
  readonly payeeBankAccount = new SelectControlModel('control_15', null, [], {
    label: 'Сч. №',
    placeholder: '',
    readonly: true,
  });

  get controls(): ControlModel[] {
    return [this.payerBank, this.payerBik, this.payerBankAccount, this.payeeBank, this.payeeBankAccount];
  }

  /**
   * Without an argument the bank counts as empty, so the three cells are prefilled with
   * `undefined` and keep nothing of the former bank.
   */
  showPayerBank({ bic, correspondentAccount, name }: BankingInformation = {}): void {
    this.payerBank.prefill(name);
    this.payerBik.prefill(bic);
    this.payerBankAccount.prefill(correspondentAccount);
  }

  /** Of several accounts of the bank the user has to choose one. */
  showPayeeBank(bank?: RussianBankItem): void {
    const items = bank ? accountsOf(bank) : [];
    // Two accounts make a required, editable choice that starts at `null`. One account is shown at
    // once and can't be changed, and with none `items[0]` is `undefined`.
    const isChoice = items.length > 1;
    this.payeeBank.prefill(bank && nameWithRegion(bank));
    this.payeeBankAccount.ListItems = items;
    this.payeeBankAccount.replaceOptions({ required: isChoice, readonly: !isChoice });
    this.payeeBankAccount.prefill(isChoice ? null : items[0]);
  }

  /** Takes the choice of an order whose bank the cells show already. */
  fill({ CorrDirection }: PaymentOrderModelBase): void {
    // With one account or none there is nothing to choose, and the cell keeps what `showPayeeBank`
    // put there.
    if (this.payeeBankAccount.ListItems.length > 1) {
      this.payeeBankAccount.prefill(CorrDirection.CorrBankRuAccId);
    }
  }

  write({ CorrDirection }: PaymentOrderModelBase): void {
    // `noRequest` is the value of an item that is there to be seen, so it leaves the order as
    // `undefined`, just as an empty choice does.
    const id = this.payeeBankAccount.CurrentValue as string | null;
    CorrDirection.CorrBankRuAccId = id && id !== noRequest ? id : undefined;
  }
}

function accountsOf({ Accounts, CorrAccount }: RussianBankItem): SelectItem[] {
  // The list of accounts goes before the single `CorrAccount`, which is used when that list is
  // empty.
  if (Accounts.length) {
    return Accounts.map(({ id, number }) => new SelectItem(`${id}`, number));
  }
  return CorrAccount ? [new SelectItem(noRequest, CorrAccount)] : [];
}

function nameWithRegion({ Name, Place, RegionCode, RegionName }: RussianBankItem): string {
  // Code `45` with the region `г.` and the place `Москва` turns `Банк` into `Банк г. Москва`. A
  // code that is zero or not a number leaves the name alone, and empty pieces add no spaces.
  return Number(RegionCode) > 0 ? [Name, RegionName, Place].filter(Boolean).join(' ') : Name;
}
