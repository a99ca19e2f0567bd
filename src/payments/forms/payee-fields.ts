import { signal } from '@angular/core';
import { Subject } from 'rxjs';
import { distinctValues, uniqueBy } from '@/core/utilities';
import {
  BudgetPayeeDetails,
  Contragent,
  ContragentAccount,
  ContragentFormModelBase,
  ContragentType,
  CorrRequisitesMixin,
  PaymentFormSettings,
} from '@/documents';
import {
  AccountBikPairValidator,
  AutocompleteControlModel,
  ControlModel,
  SelectControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';
import type { AutocompleteOptions } from '@/ui/forms';
import type { RussianBankItem } from '@/user';
import { BikControlModel, createContragentRequisitesForm } from '../payees';
import { isBudgetKind } from './form-kinds';
import type { FormKind } from './form-kinds';

/** Who is paid and where: the payee's name and requisites, their account, and its bank. */
export class PayeeFields {
  /** The name, to choose from the directory or to type; without a directory it is one of the requisites. */
  readonly name?: AutocompleteControlModel;
  readonly account: AutocompleteControlModel | TextControlModel;
  readonly bik: BikControlModel;
  /** One of the bank's own accounts, through which treasuries are paid. */
  readonly bankAccount = new SelectControlModel('CorrBankCorrAccount', null, [], {
    label: 'Счет банка получателя',
  });

  /** The user, or the page, chose somebody of the directory. */
  readonly onChoose = new Subject<Contragent>();

  private readonly form = signal<{ kind: FormKind; fields: ContragentFormModelBase } | undefined>(undefined);
  private readonly chosen = signal<Contragent | undefined>(undefined);
  private readonly known = signal<BudgetPayeeDetails | undefined>(undefined);

  constructor(
    kind: FormKind,
    private readonly directory: readonly Contragent[],
    banks: readonly RussianBankItem[],
  ) {
    const accbik = new AccountBikPairValidator();
    const accountOptions: AutocompleteOptions = {
      label: 'Номер счёта',
      hint: 'Номер счёта должен состоять из 20 цифр',
      vnMask: { mask: '9'.repeat(20) },
      regexp: /^(\d{20})?$/,
      required: isBudgetKind(kind) || !PaymentFormSettings.Instance.Form.UnrequiredCorrAccNumberForRur,
      inputMode: 'numeric',
      accbik,
    };
    if (directory.length) {
      this.name = new AutocompleteControlModel('CorrFullName', '', directory.map(toItem), {
        label: 'Наименование контрагента',
        placeholder: 'Выберите или введите',
        required: true,
        maxLength: 160,
        textarea: true,
        highlightSearch: true,
        searchInDescription: true,
      });
      this.account = new AutocompleteControlModel('CorrAccNumber', '', [], {
        ...accountOptions,
        highlightSearch: true,
      });
    } else {
      this.account = new TextControlModel('CorrAccNumber', '', accountOptions);
    }
    this.bik = new BikControlModel('CorrBankBik', banks, accbik);
    accbik.setControls(this.account, this.bik, banks);
    this.setKind(kind);
    this.followChanges();
  }

  get controls(): ControlModel[] {
    return [...(this.name ? [this.name] : []), this.account, this.bik, this.bankAccount];
  }

  get kind(): FormKind {
    return this.form()!.kind;
  }

  /** The payee's INN and whatever else such a payee has. */
  get requisites(): ContragentFormModelBase {
    return this.form()!.fields;
  }

  /** The payee of the directory that the requisites come from. */
  get Contragent(): Contragent | undefined {
    return this.chosen();
  }

  /** Nobody has been named yet. */
  get isEmpty(): boolean {
    const texts = [this.name, this.account, this.bik].map((field) => field?.CurrentValue);
    return !!this.name && !this.name.Disabled && !texts.some(Boolean);
  }

  /** Whom the requisites come from, if the directory or a document had them. */
  get Known(): BudgetPayeeDetails | undefined {
    return this.known();
  }

  /** The bank's accounts have to be told apart. */
  get hasBankAccounts(): boolean {
    return this.bankAccount.ListItems.length > 1;
  }

  /** Asks for what a payee of this kind has. The names of people stand among their requisites. */
  setKind(kind: FormKind): void {
    const fields = createContragentRequisitesForm(kind)!;
    this.form.set({ kind, fields });
    this.name?.setEnableState(!isPerson(kind));
    fields.ShowFullName = !this.name;
  }

  /** Fills the fields from the payee of a document. */
  fill(payee: BudgetPayeeDetails, direction: CorrRequisitesMixin): void {
    const known = this.directory.find(
      ({ Fullname, Inn }) => Fullname === payee.Fullname && Inn === payee.Inn,
    );
    this.chosen.set(known);
    this.name?.setValue(payee.Fullname, false, false);
    this.requisites.fromModel(payee, true);
    this.offerAccounts(known?.Accounts);
    this.account.setValue('', false, false);
    this.bik.setValue(direction.CorrBankBik ?? '', true, false);
    this.account.setValue(direction.CorrAccNumber ?? '', true, false);
    if (direction.CorrBankRuAccId) {
      this.bankAccount.setValue(direction.CorrBankRuAccId, true, false);
    }
    this.known.set(payee);
  }

  /** Writes the payee into a document. */
  write(payee: BudgetPayeeDetails, direction: CorrRequisitesMixin): void {
    Object.assign(payee, this.requisites.toModel());
    if (this.name && !this.name.Disabled) {
      payee.Fullname = this.name.CurrentValue ?? '';
    }
    direction.CorrAccNumber = this.account.CurrentValue ?? '';
    direction.CorrBankBik = this.bik.CurrentValue ?? '';
    direction.CorrBankRuAccId = (this.bankAccount.CurrentValue as string | null) ?? undefined;
  }

  /** Takes a payee of the directory, with the account that is named, or the only or usual one. */
  choose(payee: Contragent, accountId?: string): void {
    this.chosen.set(payee);
    this.name?.setValue(payee.Fullname, false, false);
    this.requisites.fromModel(payee, true);
    this.setAccounts(payee.Accounts);
    const named = payee.Accounts.find(({ Id }) => Id === accountId);
    if (accountId && named) {
      this.account.setValue(named.CorrAccNumber, true, false);
    }
    this.known.set(payee);
    this.onChoose.next(payee);
  }

  clearAccount(): void {
    this.account.setValue('', true, false);
    this.bik.setValue('', true, false);
  }

  // What the fields do to each other

  private followChanges(): void {
    this.name?.ValueChanges.subscribe((name) => this.takeName(name));
    this.name?.onSelectItem.subscribe((item) => {
      // Several payees can have one name.
      const payee = item.RelatedData as Contragent;
      if (payee !== this.Contragent) {
        this.choose(payee);
      }
    });
    this.account.ValueChanges.subscribe((account) => {
      const own = this.Contragent?.Accounts.find(({ CorrAccNumber }) => CorrAccNumber === account);
      if (own?.CorrBankBik && own.CorrBankBik !== this.bik.CurrentValue) {
        this.bik.setValue(own.CorrBankBik);
      }
      this.requisites.changesCorrAccNumber(account);
    });
    this.bik.ValueChanges.subscribe((bik) => {
      this.offerBankAccounts();
      this.takeOnlyAccountAt(bik);
    });
  }

  private takeName(name: string | null): void {
    if (!name) {
      this.forget(new BudgetPayeeDetails());
    } else if (this.Contragent && this.Contragent.Fullname !== name) {
      this.forget();
    }
  }

  /** The requisites of a payee must not stay under the name of another. */
  private forget(payee?: BudgetPayeeDetails): void {
    this.chosen.set(undefined);
    this.requisites.fromModel(payee, true, !payee);
    this.setAccounts([]);
    this.known.set(undefined);
  }

  private setAccounts(accounts: readonly ContragentAccount[]): void {
    const left = this.offerAccounts(accounts);
    const usual = left.length === 1 ? left[0] : left.find(({ CorrAccPrimary }) => CorrAccPrimary);
    // Silently, so that nobody sees the new account in the old bank.
    this.bik.setValue('', false, false);
    this.account.setValue(usual?.CorrAccNumber ?? '', true, false);
    const biks = distinctValues((usual ? [usual] : left).map(({ CorrBankBik }) => CorrBankBik));
    this.bik.setValue(biks.length === 1 ? biks[0] : '', true, false);
  }

  private offerAccounts(accounts: readonly ContragentAccount[] = []): ContragentAccount[] {
    const left = accounts.filter(({ Deleted }) => !Deleted);
    const items = uniqueBy(left, ({ CorrAccNumber }) => CorrAccNumber).map(
      ({ CorrAccNumber, BankName }) => new SelectItem(CorrAccNumber, CorrAccNumber ?? '', BankName),
    );
    if (this.account instanceof AutocompleteControlModel) {
      this.account.items = items;
    }
    return left;
  }

  private takeOnlyAccountAt(bik: string | null): void {
    const there = this.Contragent?.Accounts.filter(
      ({ CorrBankBik, Deleted }) => CorrBankBik === bik && !Deleted,
    );
    if (there?.length === 1 && !this.account.CurrentValue) {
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

function toItem(payee: Contragent): SelectItem<Contragent> {
  return new SelectItem(payee.Fullname, payee.Fullname ?? '', payee.Inn, '', payee);
}

function isPerson(kind: FormKind): boolean {
  return kind === ContragentType.FL || kind === ContragentType.IP;
}
