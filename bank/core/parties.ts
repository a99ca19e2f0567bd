/*
 * Translates between the two sides of a payment and the flat keys of a document: `requisites`
 * writes them and `partyOf` reads them back. Both must agree on the key names, or a side comes
 * back with blanks.
 */
import type { Document } from './documents.ts';
import type { Party } from './ledger.ts';
import { ownBank } from './requisites.ts';

/** The keys under which a document names both sides of a payment. */
export function requisites(payer: Party, payee: Party, accId: string): object {
  return {
    accId,
    accNumber: payer.account,
    accCurr: '810',
    accCurrIso: 'RUR',
    fullname: payer.name,
    inn: payer.inn,
    kpp: payer.kpp,
    bankBik: ownBank.bik,
    bankName: ownBank.name,
    bankCorrAccount: ownBank.corrAccount,
    corrFullname: payee.name,
    corrInn: payee.inn,
    corrKpp: payee.kpp,
    corrAccNumber: payee.account,
    corrAccCurrIso: 'RUR',
    corrBankBik: payee.bankBik,
    corrBankName: payee.bankName,
    corrBankCorrAccount: payee.bankCorrAccount,
  };
}

/** The payer of a payment, or with "corr" its payee. */
export function partyOf(document: Document, prefix: '' | 'corr'): Party {
  const read = (name: string) => {
    // With "corr", "Fullname" is read from `corrFullname`; without it, from `fullname`. An empty
    // string counts as missing, like an absent key.
    const value = document[prefix ? prefix + name : name[0].toLowerCase() + name.slice(1)];
    return value ? `${value}` : undefined;
  };
  return {
    name: read('Fullname') ?? '',
    inn: read('Inn'),
    kpp: read('Kpp'),
    account: read('AccNumber') ?? '',
    bankBik: read('BankBik'),
    bankName: read('BankName'),
    bankCorrAccount: read('BankCorrAccount'),
  };
}
