/*
 * Turns a fixed table of three partners abroad into finished beneficiary documents of company
 * 1001. The table is exported as well, because the first transfers are matched to statement lines
 * by the same party accounts.
 */
import type { Bank } from '../bank.ts';
import { counterparties } from '../core/counterparties.ts';
import { daysAgo, isoDay } from '../core/days.ts';
import type { Document } from '../core/documents.ts';
import { Serials } from '../core/serials.ts';

/** The first company's partners abroad, each with its bank and its address. */
export const abroad = (
  [
    [counterparties.holland, 'TULPNL2A', '528', 'Lisse', 'Heereweg 120'],
    [counterparties.shenzhen, 'SZTBCNBS', '156', 'Shenzhen', '88 Binhai Road'],
    [counterparties.emirates, 'GULFAEAD', '784', 'Dubai', 'Jebel Ali Free Zone, 14'],
  ] as const
).map(([party, swift, countryCode, place, address]) => ({ party, swift, countryCode, place, address }));

/** The company has kept their requisites since last year. */
export function firstBeneficiaries(bank: Bank): Document[] {
  // One moment serves the id, the date and the stamp of each document, so they agree with one
  // another.
  const at = daysAgo(400);
  // The number comes from the place in the table, from '1' on, so reordering the rows renumbers
  // the documents.
  return abroad.map(({ party: { name, account }, swift: bankSwift, countryCode, place, address }, index) => ({
    id: bank.get(Serials).id(at),
    companyId: '1001',
    docModule: 'qorsafl',
    docType: 'beneficiary',
    docNumber: `${index + 1}`,
    docDate: isoDay(at),
    createStamp: at.toISOString(),
    status: 'end',
    signStatus: 2,
    fullname: name,
    iban: account,
    bankSwift,
    countryCode,
    place,
    address,
  }));
}
