import { distinctValues, uniqueBy } from '@/core/utilities';
import { ContragentAccount, CorrRequisitesMixin, PaymentFormSettings } from '@/documents';
import {
  AccountBikPairValidator,
  AutocompleteControlModel,
  SelectControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';
import type { AutocompleteOptions, ControlModel } from '@/ui/forms';
import type { RussianBankItem } from '@/user';
import { BikControlModel } from '../payees';

/** Where the money goes: the payee's account and its bank. Either brings the other if the payee is known. */
export class DestinationFields {
  readonly account: AutocompleteControlModel | TextControlModel;
  readonly bik: BikControlModel;
  /** One of the bank's own accounts, through which treasuries are paid. */
  readonly bankAccount = new SelectControlModel('CorrBankCorrAccount', null, [], {
    label: 'Счет банка получателя',
  });

  /** The payee's accounts as the directory has them. */
  private known: readonly ContragentAccount[] = [];

  constructor(banks: readonly RussianBankItem[], isBudget: boolean, hasDirectory: boolean) {
    const accbik = new AccountBikPairValidator();
    const options: AutocompleteOptions = {
      label: 'Номер счёта',
      hint: 'Номер счёта должен состоять из 20 цифр',
      vnMask: { mask: '9'.repeat(20) },
      regexp: /^(\d{20})?$/,
      required: isBudget || !PaymentFormSettings.Instance.Form.UnrequiredCorrAccNumberForRur,
      inputMode: 'numeric',
      highlightSearch: true,
      accbik,
    };
    this.account = hasDirectory
      ? new AutocompleteControlModel('CorrAccNumber', '', [], options)
      : new TextControlModel('CorrAccNumber', '', options);
    this.bik = new BikControlModel('CorrBankBik', banks, accbik);
    accbik.setControls(this.account, this.bik, banks);
    this.account.ValueChanges.subscribe((account) => this.takeBankOf(account));
    this.bik.ValueChanges.subscribe((bik) => {
      this.offerBankAccounts();
      this.takeAccountAt(bik);
    });
  }

  get controls(): ControlModel[] {
    return [this.account, this.bik, this.bankAccount];
  }

  /** The bank's accounts have to be told apart. */
  get hasBankAccounts(): boolean {
    return this.bankAccount.ListItems.length > 1;
  }

  /** Offers the accounts of a payee, and takes the one that is named, else the only or the usual one. */
  setAccounts(accounts: readonly ContragentAccount[], id?: string): void {
    this.offer(accounts);
    const [first, second] = this.known;
    const chosen =
      (id && this.known.find(({ Id }) => Id === id)) ||
      (second ? this.known.find(({ CorrAccPrimary }) => CorrAccPrimary) : first);
    const biks = distinctValues(this.known.map(({ CorrBankBik }) => CorrBankBik));
    // Silently, so that nobody sees the new account in the old bank.
    this.bik.setValue('', false, false);
    this.account.setValue(chosen?.CorrAccNumber ?? '', true, false);
    this.bik.setValue(chosen?.CorrBankBik ?? (biks.length === 1 ? biks[0] : ''), true, false);
  }

  /** Fills the fields from a document; the accounts are what the directory knows of its payee. */
  fill(direction: CorrRequisitesMixin, accounts: readonly ContragentAccount[]): void {
    this.offer(accounts);
    this.account.setValue('', false, false);
    this.bik.setValue(direction.CorrBankBik ?? '', true, false);
    this.account.setValue(direction.CorrAccNumber ?? '', true, false);
    if (direction.CorrBankRuAccId) {
      this.bankAccount.setValue(direction.CorrBankRuAccId, true, false);
    }
  }

  write(direction: CorrRequisitesMixin): void {
    direction.CorrAccNumber = this.account.CurrentValue ?? '';
    direction.CorrBankBik = this.bik.CurrentValue ?? '';
    direction.CorrBankRuAccId = (this.bankAccount.CurrentValue as string | null) ?? undefined;
  }

  clear(): void {
    this.account.setValue('', true, false);
    this.bik.setValue('', true, false);
  }

  private offer(accounts: readonly ContragentAccount[]): void {
    this.known = accounts.filter(({ Deleted }) => !Deleted);
    if (this.account instanceof AutocompleteControlModel) {
      this.account.items = uniqueBy(this.known, ({ CorrAccNumber }) => CorrAccNumber).map(
        ({ CorrAccNumber, BankName }) => new SelectItem(CorrAccNumber, CorrAccNumber ?? '', BankName),
      );
    }
  }

  private takeBankOf(account: string | null): void {
    const bik = this.known.find(({ CorrAccNumber }) => CorrAccNumber === account)?.CorrBankBik;
    if (bik && bik !== this.bik.CurrentValue) {
      this.bik.setValue(bik);
    }
  }

  private takeAccountAt(bik: string | null): void {
    const there = this.known.filter(({ CorrBankBik }) => CorrBankBik === bik);
    if (there.length === 1 && !this.account.CurrentValue) {
      this.account.setValue(there[0].CorrAccNumber);
    }
  }

  private offerBankAccounts(): void {
    const items = (this.bik.Bank?.Accounts ?? []).map(({ id, number }) => new SelectItem(`${id}`, number));
    this.bankAccount.ListItems = items;
    this.bankAccount.setOptions({ required: items.length > 0 });
    this.bankAccount.setValue(items.length === 1 ? items[0] : null, false, false);
  }
}
