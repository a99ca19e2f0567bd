/*
 * Keeps a company's payees as documents of the kind `client_corr`. The route saves the request's
 * body as such a document; the kind's hooks refuse accounts that don't fit their bank and supply
 * the bank's details. The payees that a company starts with are built here in the same form,
 * through the same `withBank`, but without those hooks.
 */
import { Refusal } from '../bank.ts';
import type { Routes } from '../core/area.ts';
import { russianBanks } from '../core/banks.ts';
import { counterparties as them } from '../core/counterparties.ts';
import { Documents } from '../core/documents.ts';
import type { Document, DocumentKind } from '../core/documents.ts';
import type { Party } from '../core/ledger.ts';
import { isAccountOf } from '../core/requisites.ts';

/** An account of a payee, as the app writes it. */
interface PayeeAccount {
  id?: string;
  corrAccNumber?: string;
  corrBankBik?: string;
  corrAccPrimary?: boolean | string;
  deleted?: boolean | string;
}

/**
 * Spread after the body when saving, so the app can't turn a payee into another kind of document.
 */
const identity = { docModule: 'qorsafl', docType: 'client_corr' };

const optionalKeys = ['firstname', 'secondname', 'lastname', 'inn', 'kpp', 'description', 'email', 'phone'];

/** A company's payees are kept like its documents: they are listed and deleted in the same way. */
export const payeeRecords: DocumentKind = {
  title: 'Контрагент',
  // Accounts marked as deleted are not looked at, and those at a treasury are exempt from the
  // match between number and BIK. The first wrong account refuses the whole record.
  check: ({ accList }) => {
    const wrong = remaining(accList).find(
      ({ corrAccNumber = '', corrBankBik = '' }) =>
        !isTreasury(corrBankBik) && !isAccountOf(corrBankBik, corrAccNumber),
    );
    if (wrong) {
      throw new Refusal('5201', `Счет ${wrong.corrAccNumber} не соответствует БИК банка`);
    }
  },
  // With `corrType` in the body, optional keys that it lacks come back as undefined instead of
  // being left out. Without it, only the accounts are touched.
  complete: (fields) => ({
    // A whole record takes the place of the stored one; accounts can also be saved alone.
    ...(fields['corrType'] ? Object.fromEntries(optionalKeys.map((key) => [key, fields[key]])) : {}),
    ...(fields['accList'] ? { accList: remaining(fields['accList']).map(withBank) } : {}),
  }),
};

export const payeeDirectory: Routes = {
  'POST rest/corp/dic/corr/v2': ({ bank, company, body }) => ({
    id: bank.get(Documents).save(company.id, { ...body, ...identity }).id,
  }),
};

/**
 * The mark may be a boolean or a string, so both are compared as text. An account without the mark
 * stays, and a missing list counts as an empty one.
 */
function remaining(accounts: unknown): PayeeAccount[] {
  return ((accounts ?? []) as PayeeAccount[]).filter(({ deleted }) => `${deleted}` !== 'true');
}

/**
 * An account without an id takes its number for one. A BIK that isn't among the banks leaves the
 * bank's name and account undefined.
 */
function withBank(account: PayeeAccount): object {
  const bank = russianBanks.find(({ bik }) => bik === account.corrBankBik);
  return {
    ...account,
    id: account.id ?? account.corrAccNumber,
    bankName: bank?.name,
    bankCorrAccount: bank?.corrAccount,
  };
}

function isTreasury(bik: string): boolean {
  return russianBanks.some((bank) => bank.bik === bik && bank.typeCode === '52');
}

/** What is known of a payee besides its name, INN, KPP and accounts. */
type More = Record<string, string>;

/**
 * Spread first, so that an entry can override it: customs replaces `ground` and `tax1` and keeps
 * the other two.
 */
const nothingToTell = { ground: '0', tax1: '0', taxdocnum: '0', taxdocdate: '0' };

/**
 * By company id. The order counts: a payee's place goes into its id and date, and its first
 * account becomes the primary one.
 */
const known: Record<string, [corrType: string, accounts: Party[], more?: More][]> = {
  '1001': [
    ['UL', [them.forest, them.forestNursery], { description: 'Громова Елена', phone: '78123334455' }],
    ['UL', [them.landlord]],
    ['UL', [them.telecom]],
    ['UL', [them.heating]],
    ['UL', [them.greenhouse], { email: 'zakaz@zarya.example' }],
    ['IP', [them.kotov]],
    ['IP', [them.transport, them.transportCard], { phone: '79165550142' }],
    ['FL', [them.gardener]],
    ['FL', [them.designer], { email: 'sokolova@sad.example' }],
    [
      'NALOG',
      [them.taxOffice],
      { ...nothingToTell, stat: '01', kbk: '18201061201010000510', okato: '45381000' },
    ],
    [
      'TAMOZH',
      [them.customs],
      {
        ...nothingToTell,
        stat: '06',
        kbk: '15301061301010000510',
        okato: '45328000',
        ground: '00',
        tax1: '10000010',
      },
    ],
  ],
  '1004': [
    ['UL', [them.forest]],
    ['UL', [them.greenhouse]],
    ['IP', [them.transport]],
  ],
  '1002': [
    ['UL', [them.forest]],
    ['IP', [them.transport]],
    [
      'NALOG',
      [them.taxOffice],
      { ...nothingToTell, stat: '01', kbk: '18201061201010000510', okato: '45381000' },
    ],
  ],
};

/** Whom the companies have paid so often that they keep them. */
export function firstPayees(): Document[] {
  return Object.entries(known).flatMap(([companyId, payees]) =>
    payees.map(([corrType, accounts, more], index) => {
      // Name, INN and KPP come from the first account; the others add only their number and BIK.
      const [{ name, inn, kpp }] = accounts;
      // Each company has a hundred ids: 1001 starts at 610 000 + 100 100 = 710 100, and 1002 at
      // 710 200. Each further payee is dated a day earlier, from 31 January back.
      return {
        ...identity,
        id: `${610_000 + Number(companyId) * 100 + index}`,
        companyId,
        docNumber: '',
        docDate: '',
        createStamp: new Date(Date.UTC(2026, 0, 31 - index)).toISOString(),
        status: 'new',
        signStatus: 0,
        corrType,
        fullname: name,
        ...(corrType === 'FL' || corrType === 'IP' ? namesOf(name) : {}),
        inn,
        kpp,
        accList: accounts.map(({ account, bankBik }, place) =>
          withBank({ corrAccNumber: account, corrBankBik: bankBik, corrAccPrimary: place === 0 }),
        ),
        ...more,
      };
    }),
  );
}

/** The bank calls the surname `firstname`. */
function namesOf(name: string): object {
  // The words are taken by their order alone, after "ИП " is cut off; a name of two words leaves
  // `lastname` undefined.
  const [firstname, secondname, lastname] = name.replace(/^ИП /, '').split(' ');
  return { firstname, secondname, lastname };
}
