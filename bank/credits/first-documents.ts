/*
 * Builds the one payment order that ties a payee's bill to a credit line through
 * `creditContractNum`. It takes the first credit line, so the accounts must hold at least one.
 */
import type { Bank } from '../bank.ts';
import { counterparties } from '../core/counterparties.ts';
import { daysAgo, isoDay } from '../core/days.ts';
import type { Document } from '../core/documents.ts';
import { requisites } from '../core/parties.ts';
import { Serials } from '../core/serials.ts';
import { Accounts } from '../products/accounts.ts';

/** A payment order that waits for credit money: without one no tranche can be claimed. */
export function firstDocuments(bank: Bank): Document[] {
  const { lines } = bank.get(Accounts);
  const { companyId, contract, repaymentAccount } = lines[0];
  const account = bank.get(Accounts).find(companyId, repaymentAccount);
  // Written out, as a `Company` has no KPP; it has to name the same company as the credit line.
  const owner = { name: 'ООО "Ромашка"', inn: '7709123453', kpp: '770901001', account: account.number };
  // One moment serves the id, the date and the stamp, so that they agree. As it is past, `Serials`
  // counts the id back from 490 000 by minutes.
  const at = daysAgo(11, 14, 20);
  return [
    {
      ...requisites(owner, counterparties.greenhouse, account.id),
      id: bank.get(Serials).id(at),
      companyId,
      docModule: 'qorsaul',
      docType: 'doc_platpor',
      docNumber: bank.get(Serials).orderNumber(owner),
      docDate: isoDay(at),
      createStamp: at.toISOString(),
      status: 'send',
      signStatus: 2,
      corrType: 'UL',
      amount: 240_000,
      description: 'Оплата по договору поставки № 19 за рассаду. НДС не облагается',
      creditContractNum: contract,
    },
  ];
}
