import { signal } from '@angular/core';
import {
  BudgetPayeeDetails,
  Contragent,
  ContragentFormModelBase,
  ContragentType,
  withoutLegalForm,
} from '@/documents';
import { AutocompleteControlModel } from '@/ui/forms';
import { readName } from '../payees/forms/name-control';
import { PersonForm } from '../payees/forms/person-form';
import { DestinationFields } from './destination-fields';
import type { FormKind } from './form-kinds';
import { toPayeeRows } from './payee-rows';

/** Who gets the money: a name, and the requisites that such a payee has. Payees of the directory bring their accounts. */
export class PayeeFields {
  /** To choose from the directory or to type; without a directory the name is one of the requisites. */
  readonly name?: AutocompleteControlModel;
  /** The directory didn't come: a payee can only be typed. */
  readonly lacksDirectory = signal(false);

  private readonly form = signal<{ kind: FormKind; fields: ContragentFormModelBase } | undefined>(undefined);
  private readonly chosen = signal<Contragent | undefined>(undefined);
  private readonly known = signal<BudgetPayeeDetails | undefined>(undefined);
  /** A person's name as it was stored, and what the three name fields made of it. */
  private stored?: { whole?: string; joined?: string };
  private directory: readonly Contragent[];

  constructor(
    kind: FormKind,
    directory: readonly Contragent[] | undefined,
    private readonly destination: DestinationFields,
    private readonly createRequisites: (kind: FormKind) => ContragentFormModelBase,
  ) {
    this.directory = directory ?? [];
    this.lacksDirectory.set(!directory);
    if (directory?.length !== 0) {
      this.name = new AutocompleteControlModel('CorrFullName', '', toPayeeRows(this.directory), {
        label: 'Наименование контрагента',
        placeholder: 'Выберите или введите',
        required: true,
        maxLength: 160,
        textarea: true,
        highlightSearch: true,
        searchInDescription: true,
      });
    }
    this.setKind(kind);
    this.name?.ValueChanges.subscribe((name) => this.takeName(name));
    this.name?.onSelectItem.subscribe(({ RelatedData }) => {
      const payee = RelatedData as Contragent;
      // Several payees can have one name.
      if (!this.isChosen(payee)) {
        this.choose(payee);
      } else if (this.Contragent !== this.Known && this.hasOtherAccount) {
        // They come from a repeated order, which names a former account.
        destination.setAccounts(payee.Accounts);
      }
    });
    destination.account.ValueChanges.subscribe((account) => this.requisites.changesCorrAccNumber(account));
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

  /** Whom the requisites come from, if the directory or a document had them. */
  get Known(): BudgetPayeeDetails | undefined {
    return this.known();
  }

  /** The name is asked for here, and nobody has been named yet. */
  get isMissing(): boolean {
    return !!this.name && !this.name.Disabled && !this.name.CurrentValue;
  }

  /**
   * The directory has other accounts of the payee, so that the one that is paid may be a former one. Orders that are
   * imported write names otherwise.
   */
  get hasOtherAccount(): boolean {
    const { Fullname, Inn } = this.Known ?? {};
    const paid = this.destination.account.CurrentValue;
    const accounts = this.directory
      .filter((saved) => (Number(Inn) ? saved.Inn === Inn : isNamed(saved, Fullname)))
      .flatMap(({ Accounts }) => Accounts.filter(({ Deleted }) => !Deleted));
    return !!paid && accounts.length > 0 && !accounts.some(({ CorrAccNumber }) => CorrAccNumber === paid);
  }

  /** Asks for what a payee of this kind has. The names of people stand among their requisites. */
  setKind(kind: FormKind): void {
    const fields = this.createRequisites(kind);
    this.form.set({ kind, fields });
    this.name?.setEnableState(!this.isPerson);
    fields.ShowFullName = !this.name;
  }

  /** The directory has been read anew. What is filled in stays, unless it is an account that was corrected: true. */
  offer(directory: readonly Contragent[]): boolean {
    this.directory = directory;
    this.lacksDirectory.set(false);
    if (this.name) {
      this.name.items = toPayeeRows(directory);
    }
    if (this.Known && !this.Contragent) {
      this.chosen.set(this.find(this.Known, this.destination.account.CurrentValue));
    }
    const now = directory.find((payee) => this.isChosen(payee));
    this.tick(now);
    return !!now && this.destination.renewAccounts(now.Accounts);
  }

  /** Takes a payee of the directory, with the account that is named, or the only one. */
  choose(payee: Contragent, accountId?: string): void {
    this.show(payee, payee);
    this.destination.setAccounts(payee.Accounts, accountId);
  }

  /** Fills the fields from the payee of a document, paid at this account. The directory may have them as well. */
  fill(payee: BudgetPayeeDetails, account?: string | null): void {
    this.show(payee, this.find(payee, account));
  }

  /** Empties the requisites and forgets whose they were. */
  reset(): void {
    this.takeName(null);
    this.requisites.reset();
  }

  write(payee: BudgetPayeeDetails): void {
    Object.assign(payee, this.requisites.toModel());
    if (this.name && !this.name.Disabled) {
      payee.Fullname = readName(this.name.CurrentValue);
    } else if (this.isPerson && !payee.IpType) {
      payee.Fullname = this.toWholeName(payee.Fullname ?? '');
    }
  }

  private get isPerson(): boolean {
    return this.requisites instanceof PersonForm;
  }

  /** The payee's bank compares the name with the account's, legal form included. */
  private toWholeName(joined: string): string {
    if (this.stored?.whole && this.stored.joined === joined) {
      return this.stored.whole;
    }
    return joined && this.kind === ContragentType.IP ? `ИП ${withoutLegalForm(joined)}` : joined;
  }

  /** Each time that the directory is read, it has new objects. */
  private isChosen(payee: Contragent): boolean {
    return payee === this.Contragent || (!!payee.Id && payee.Id === this.Contragent?.Id);
  }

  /** Of several with one name and INN it is the one for this tax, or the one with this account. */
  private find(payee: BudgetPayeeDetails, account?: string | null): Contragent | undefined {
    const namesakes = this.directory.filter(
      (saved) => isNamed(saved, payee.Fullname) && (saved.Inn ?? '') === (payee.Inn ?? ''),
    );
    const ofTax = namesakes.filter(({ Kbk }) => (Kbk ?? '') === (payee.Kbk ?? ''));
    const fitting = namesakes.length > 1 ? ofTax : namesakes;
    return fitting.length > 1
      ? fitting.find(({ Accounts }) => Accounts.some(({ CorrAccNumber }) => CorrAccNumber === account))
      : fitting.at(0);
  }

  private show(payee: BudgetPayeeDetails, chosen?: Contragent): void {
    this.chosen.set(chosen);
    this.name?.setSilently(payee.Fullname);
    this.tick(chosen);
    this.requisites.fromModel(payee, true);
    this.stored = { whole: payee.Fullname, joined: this.requisites.toModel()?.Fullname };
    this.known.set(payee);
  }

  /** Tells the list of suggestions which of several payees with one name it is. */
  private tick(payee?: Contragent): void {
    const item = this.name?.items.find(({ RelatedData }) => RelatedData === payee);
    if (item) {
      this.name?.take(item);
    }
  }

  /**
   * The requisites of a payee of the directory must not stay under another name. Those that only a document has do, as
   * nobody could find them again, but aren't known any more.
   */
  private takeName(name: string | null): void {
    if (!name || (this.Contragent && !isNamed(this.Contragent, name))) {
      this.chosen.set(undefined);
      this.requisites.fromModel(undefined, true, true);
      this.destination.setAccounts([]);
    }
    if (!name || !isNamed(this.Known, name)) {
      this.known.set(undefined);
    }
  }
}

function isNamed(payee: BudgetPayeeDetails | undefined, name?: string): boolean {
  return readName(payee?.Fullname) === readName(name);
}
