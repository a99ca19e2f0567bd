import { distinctValues, uniqueBy } from '@/core/utilities';
import { ContragentAccount, CorrRequisitesMixin, PaymentFormSettings } from '@/documents';
import {
  AccountBikPairValidator,
  AutocompleteControlModel,
  SelectControlModel,
  SelectItem,
  TextControlModel,
  accountMask,
} from '@/ui/forms';
import type { AutocompleteOptions, ControlModel } from '@/ui/forms';
import type { RussianBankItem } from '@/user';
import { BikControlModel } from '../payees';

type Destination = Pick<ContragentAccount, 'CorrAccNumber' | 'CorrBankBik'>;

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

  constructor(
    banks: readonly RussianBankItem[],
    private readonly isBudget: boolean,
    hasDirectory: boolean,
  ) {
    const accbik = new AccountBikPairValidator();
    const options: AutocompleteOptions = {
      label: 'Номер счёта',
      hint: 'Номер счёта должен состоять из 20 цифр',
      vnMask: accountMask,
      regexp: /^(\d{20})?$/,
      required: this.isAccountRequired,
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

  /** The treasury has several accounts at this bank: the user has to say which. */
  get hasBankAccounts(): boolean {
    return this.isBudget && this.bankAccount.ListItems.length > 1;
  }

  /** Offers the accounts of a payee. The only one is taken; of several the user chooses. If one is named, no other will do. */
  setAccounts(accounts: readonly ContragentAccount[], id?: string): void {
    this.offer(accounts);
    this.account.replaceOptions({ required: this.isAccountRequired });
    const only = this.known.length === 1 ? this.known[0] : undefined;
    const chosen = id ? this.known.find(({ Id }) => Id === id) : only;
    const biks = distinctValues(this.known.map(({ CorrBankBik }) => CorrBankBik));
    const onlyBik = !id && biks.length === 1 ? biks[0] : '';
    this.setPair(chosen?.CorrAccNumber, chosen?.CorrBankBik ?? onlyBik);
  }

  /**
   * The payee's accounts have been read anew. If the one that is paid isn't among them any more, the only new one is paid
   * in its place, or else the user has to choose: true.
   */
  renewAccounts(accounts: readonly ContragentAccount[]): boolean {
    const { account, bik, known } = this;
    const isSame = (one: Destination, other: Destination) =>
      one.CorrAccNumber === other.CorrAccNumber && one.CorrBankBik === other.CorrBankBik;
    const isPaid = (one: Destination) =>
      isSame(one, { CorrAccNumber: account.CurrentValue ?? '', CorrBankBik: bik.CurrentValue ?? '' });
    const left = accounts.filter(({ Deleted }) => !Deleted);
    if (!known.some(isPaid) || left.some(isPaid)) {
      this.offer(left);
      return false;
    }
    const [added, ...others] = left.filter((one) => !known.some((former) => isSame(one, former)));
    if (added && others.length === 0) {
      this.offer(left);
      this.setPair(added.CorrAccNumber, added.CorrBankBik);
    } else {
      this.setAccounts(left);
    }
    return true;
  }

  /** Fills the fields from a document, and offers what the directory knows of its payee. */
  fill(direction: CorrRequisitesMixin, accounts: readonly ContragentAccount[]): void {
    // The directory must not correct the document.
    this.offer([]);
    this.setPair(direction.CorrAccNumber, direction.CorrBankBik);
    if (direction.CorrBankRuAccId) {
      this.bankAccount.prefill(direction.CorrBankRuAccId);
    }
    this.offer(accounts);
  }

  write(direction: CorrRequisitesMixin): void {
    direction.CorrAccNumber = this.account.CurrentValue ?? '';
    direction.CorrBankBik = this.bik.CurrentValue ?? '';
    direction.CorrBankRuAccId = (this.bankAccount.CurrentValue as string | null) ?? undefined;
  }

  clear(): void {
    this.account.prefill('');
    this.bik.prefill('');
  }

  /** Some banks do without the account of a company, but of several the user has to choose one. */
  private get isAccountRequired(): boolean {
    const { UnrequiredCorrAccNumberForRur } = PaymentFormSettings.Instance.Form;
    return this.isBudget || !UnrequiredCorrAccNumberForRur || this.known.length > 1;
  }

  private setPair(account = '', bik = ''): void {
    // Silently, so that nobody sees the new account in the old bank.
    this.bik.setSilently('');
    this.account.prefill(account);
    this.bik.prefill(bik);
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
    // Two banks can give the same number.
    const biks = this.known
      .filter(({ CorrAccNumber }) => CorrAccNumber === account)
      .map(({ CorrBankBik }) => CorrBankBik);
    if (biks.length > 0 && !biks.includes(this.bik.CurrentValue ?? '')) {
      this.bik.setValue(biks[0]);
    }
  }

  /** Takes the payee's account at a bank in the place of one elsewhere; what was typed anew stays. */
  private takeAccountAt(bik: string | null): void {
    const there = this.known.filter(({ CorrBankBik }) => CorrBankBik === bik);
    const current = this.account.CurrentValue;
    const isReplaceable = !current || this.known.some(({ CorrAccNumber }) => CorrAccNumber === current);
    if (there.length === 1 && isReplaceable && there[0].CorrAccNumber !== current) {
      this.account.setValue(there[0].CorrAccNumber);
    }
  }

  private offerBankAccounts(): void {
    const items = (this.bik.Bank?.Accounts ?? []).map(({ id, number }) => new SelectItem(`${id}`, number));
    this.bankAccount.ListItems = items;
    this.bankAccount.replaceOptions({ required: this.hasBankAccounts });
    this.bankAccount.setSilently(items.length === 1 ? items[0] : null);
  }
}
