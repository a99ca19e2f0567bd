/*
 * Keeps an entry of the counterparty directory and converts it to and from the bank's record.
 * fromDto reads the texts through `directoryKeys`, builds the accounts and derives the subtype
 * from them; toDto writes the same keys back with the kind as its name. An entry can also be
 * filled from a payment by fromRequisites, after which toDto gives the record to save. Payee
 * members come from the base class, but under the directory's own keys.
 */
import { asList, asRecords, cleanDto } from '@/core/utilities';
import { plainText, readFields, under, writeFields } from '../fields';
import { BudgetPayeeDetails } from './budget-payee-details';
import { ContragentAccount } from './contragent-account';
import { ContragentType, findContragentType } from './contragent-type';
import { splitPersonName, withoutLegalForm } from './person-name';

/** The members and their keys in the company's directory. */
const directoryKeys = under(plainText, {
  Id: 'id',
  Description: 'description',
  Email: 'email',
  Phone: 'phone',
  Status: 'status',
  Firstname: 'firstname',
  Secondname: 'secondname',
  Lastname: 'lastname',
  Fullname: 'fullname',
  Inn: 'inn',
  Kpp: 'kpp',
  Ground: 'ground',
  Kbk: 'kbk',
  Okato: 'okato',
  Stat: 'stat',
  Tax1: 'tax1',
  Tax2: 'tax2',
  Tax3: 'tax3',
  TaxCodeDate: 'taxdocdate',
  TaxCodeNum: 'taxdocnum',
  TaxType: 'paymentCode',
});

/** A counterparty of the company's directory. */
export class Contragent extends BudgetPayeeDetails {
  Id?: string;
  Accounts: ContragentAccount[] = [];
  /**
   * Undefined when the bank's text names no known kind; toDto then gives no kind either.
   */
  CorrType?: ContragentType;
  /** What the accounts say about the owner. */
  CorrSubType?: ContragentType;
  Description?: string;
  Email?: string;
  Phone?: string;
  Status?: string;
  /** What the bank lets the user do with the entry. */
  Actions: string[] = [];

  constructor(record?: object) {
    super();
    if (record) {
      // Runs after the initial values of the members are set; called from the base constructor,
      // its results would be overwritten by them.
      this.fromDto(record);
    }
  }

  fromDto(record: object): void {
    const { accList, actions, corrType } = record as Record<string, unknown>;
    Object.assign(this, readFields(record, directoryKeys));
    this.Accounts = asRecords(accList as object[]).map((account) => new ContragentAccount(account));
    this.Actions = asList(actions as string[]);
    this.CorrType = findContragentType(corrType);
    // Needs the accounts, so it comes after they are built.
    this.CorrSubType = matchType(this.Accounts);
  }

  toDto(): object {
    // The full name must follow the spread to replace the plain one: for a sole trader "ип Петров
    // Пётр" goes out as "ИП Петров Пётр". The kind is compared with undefined, so that one
    // numbered 0 would still be written.
    return cleanDto({
      ...writeFields(this, directoryKeys),
      fullname: this.withTitle(this.Fullname),
      corrType: this.CorrType === undefined ? undefined : ContragentType[this.CorrType],
      accList: this.Accounts.map((account) => account.toDto()),
    });
  }

  /** Takes over the payee of a payment. */
  fromRequisites(
    payee: BudgetPayeeDetails,
    account: ContragentAccount | undefined,
    type: ContragentType,
  ): void {
    const { Firstname, Secondname, Lastname, Fullname, Inn, Kpp, Ground, Kbk, Okato, Stat } = payee;
    const { Tax1, Tax2, Tax3, TaxCodeDate, TaxCodeNum } = payee;
    // Members that the payee lacks are copied as undefined, so they clear what the entry held
    // before.
    Object.assign(this, { Firstname, Secondname, Lastname, Fullname, Inn, Kpp, Ground, Kbk, Okato, Stat });
    Object.assign(this, { Tax1, Tax2, Tax3, TaxCodeDate, TaxCodeNum });
    this.CorrType = type;
    // Has to follow the copying, since the parts split from the full name replace those of the
    // payee: "ИП Мельник Ольга Викторовна" gives "Мельник", "Ольга" and "Викторовна".
    if (type === ContragentType.IP) {
      Object.assign(this, splitPersonName(Fullname));
    }
    // A given account replaces the whole list; without one the entry keeps its accounts.
    if (account) {
      this.Accounts = [account];
    }
  }

  /** The directory writes every sole trader as "ИП" and the name. */
  private withTitle(name?: string): string | undefined {
    // The form is cut off before "ИП" is put in front, so a name that already has it doesn't get
    // it twice. An empty name gets no title.
    return this.CorrType === ContragentType.IP && name ? `ИП ${withoutLegalForm(name)}` : name;
  }
}

/** The kind that all accounts together point to. */
export function matchType(accounts: readonly ContragentAccount[]): ContragentType {
  // Equal types collapse: two treasury accounts leave one type and give NALOG, while a treasury
  // and an ordinary one leave two and give MIXED.
  const types = new Set(accounts.map(({ AccType }) => AccType));
  if (types.size === 0) {
    return ContragentType.UNKNOWN;
  }
  const [type] = types;
  // Accounts that all lack a number are MIXED, not UNKNOWN, which is left for an entry without
  // accounts.
  if (types.size > 1 || type === ContragentType.UNKNOWN) {
    return ContragentType.MIXED;
  }
  return type === ContragentType.BUDGET ? ContragentType.NALOG : ContragentType.UL;
}
