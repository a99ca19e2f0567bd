/*
 * Rebuilds, from past ledger lines of company 1001, the orders that would have caused them. Lines
 * whose payee is a partner abroad become transfers, and the two lines of a currency purchase
 * become one order. Each order is finished by the complete step of its own kind, and its id is
 * written onto its lines. The accounts, the ledger's past and the document kinds must therefore be
 * in place before this runs.
 */
import type { Bank } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import { counterparties } from '../core/counterparties.ts';
import { isoDay } from '../core/days.ts';
import { Documents } from '../core/documents.ts';
import type { Document, Fields } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import type { Entry } from '../core/ledger.ts';
import { Serials } from '../core/serials.ts';
import { Accounts } from '../products/accounts.ts';
import { abroad } from './beneficiaries.ts';

const companyId = '1001';
const phone = '79161234567';

/** What the first company told currency control with a transfer, by the beneficiary's account. */
const contracts = {
  [counterparties.holland.account]: { uniqueContractNumber: '250800470881000021' },
};

/** The transfers and the purchase behind the first company's past movements in other currencies. */
export function firstOrders(bank: Bank): Document[] {
  const accounts = bank.get(Accounts).accounts.filter((account) => account.companyId === companyId);
  // Reads every account of the company from the epoch until now. An exchange between two of them
  // shows up twice, as a debit line and as a credit line.
  const lines = accounts.flatMap(({ number }) => bank.get(Ledger).lines(number, new Date(0), new Date()));
  // The lines were read from these same accounts, so the lookup finds one.
  const idOf = ({ account }: Entry) => accounts.find(({ number }) => number === account)!.id;
  const rubles = accounts.find(({ currency }) => currency === 'RUR')!;
  const { intName, intAddress } = bank.get(Organizations).get(companyId)!;

  /** An executed order, which its lines of the statement name from now on. */
  const order = (docType: string, booked: Entry[], fields: Fields, stamped: Fields = {}): Document => {
    // The first line gives the date and the number, so an order needs at least one line.
    const [{ at, docNumber }] = booked;
    const id = bank.get(Serials).id(at);
    booked.forEach((line) => (line.documentId = id));
    // Later spreads win. What complete derives overrides the given fields, and stamped comes last
    // because complete would put the current rate on a past purchase.
    return {
      id,
      companyId,
      docModule: 'qorsaul_curr',
      docType,
      docNumber,
      docDate: isoDay(at),
      createStamp: at.toISOString(),
      status: 'end',
      signStatus: 2,
      ...fields,
      ...bank.get(Documents).kindOf(docType).complete?.(fields, companyId),
      ...stamped,
    };
  };

  // A partner without an entry in contracts gets an operation list with no contract number, which
  // the checks of a transfer accept.
  const transfers = abroad.flatMap(({ party, swift, countryCode, place, address }) =>
    lines
      .filter(({ payee }) => payee.account === party.account)
      .map((line) =>
        order('doc_platpor_curr', [line], {
          accId: idOf(line),
          payAmount: line.amount,
          description: line.purpose,
          fullname: intName,
          address: intAddress,
          corrFullname: party.name,
          corrAccNumber: party.account,
          corrBankSwift: swift,
          corrCountryCode: countryCode,
          corrPlace: place,
          corrAddress: address,
          isMultiCurr: false,
          isOurBank: 'false',
          urgenttype: 'NORMAL',
          chargesType: 'BEN',
          chargesCurrControlAccNumber: rubles.number,
          employeeFio: 'Anna Ivanova',
          employeePhone: phone,
          uniqueContractNumberList: [
            { ...contracts[party.account], operList: [{ operCode: '11200', amount: line.amount }] },
          ],
        }),
      ),
  );

  // A purchase is recognised by how its purpose begins, the same words that an executed purchase
  // order writes.
  const bought = lines.filter(({ purpose }) => purpose.startsWith('Покупка валюты'));
  // Picks the debit side first and the credit side second. One past purchase is expected, with a
  // line for each side.
  const [debit, credit] = [true, false].map((isDebit) => bought.find((line) => line.debit === isDebit)!);
  // The stamped number is the run of digits that ends the debit line's purpose, so that text must
  // end in digits. The rate is worked back from the booked sums: 9250 rubles for 100 dollars would
  // give 92.5000.
  const purchase = order(
    'doc_currbuy',
    bought,
    {
      dealType: 'FromBank',
      debitAccId: idOf(debit),
      amountDebit: debit.amount,
      creditAccId: idOf(credit),
      amountCredit: credit.amount,
      employee: 'Иванова Анна Сергеевна',
      employeePhone: phone,
    },
    { docNumber: /\d+$/.exec(debit.purpose)![0], requestRate: (debit.amount / credit.amount).toFixed(4) },
  );
  return [...transfers, purchase];
}
