/*
 * Builds the applications one company has on file from the start. `application` and `line` fill in
 * ids, owner and module themselves, because these documents are put together directly and don't
 * pass through `complete`. The contracts, the customs declaration and the receipt are read from
 * the register and the transit account, so the papers agree with the books they refer to.
 */
import { asSent } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { daysAgo, isoDay } from '../core/days.ts';
import type { Document, Fields } from '../core/documents.ts';
import { Serials } from '../core/serials.ts';
import { Accounts } from '../products/accounts.ts';
import { officersMarks } from './applications.ts';
import { Register } from './register.ts';
import { proceeds, transitAccount } from './transit.ts';

const { companyId } = transitAccount;
const specialist = { employee: 'Соколова Мария Петровна', phone: '74956401208' };

/** What the first company has written to currency control about its contracts: accepted, declined and unsigned. */
export function firstApplications(bank: Bank): Document[] {
  const serials = bank.get(Serials);
  const register = bank.get(Register);
  // Relies on the order in which the Register's constructor adds the contracts; one put in between
  // there would shift these names.
  const [exported, imported, small] = register.of(companyId);
  const [declaration] = register.customsDocuments;
  // The newest receipt, 8400 dollars from three days ago. It has to stay last in `proceeds`.
  const receipt = proceeds.at(-1)!;
  // The company must have a dollar account, or reading `dollars.id` below would throw.
  const dollars = bank
    .get(Accounts)
    .accounts.find((account) => account.companyId === companyId && account.currency === 'USD')!;

  // The id doubles as `ownerId`, the same as for lines that are saved later.
  const line = (age: number, fields: Fields) => {
    const id = serials.id(daysAgo(age));
    return asSent([{ id, ownerId: id, ...fields }]);
  };
  // Without a status of its own an application counts as finished and gets the officer's marks.
  // `fields` is spread last, so a declined or unsigned one overrides the defaults, and it goes
  // without the marks.
  const application = (docType: string, age: number, fields: Partial<Document>): Document => {
    const id = serials.id(daysAgo(age));
    return {
      id,
      ownerId: id,
      companyId,
      docModule: 'qorsaul_curr',
      docType,
      docNumber: serials.documentNumber(companyId, docType),
      docDate: isoDay(daysAgo(age)),
      createStamp: daysAgo(age).toISOString(),
      status: 'end',
      signStatus: 2,
      ...(!fields.status && officersMarks(id)),
      ...fields,
    };
  };

  // From oldest to newest. The first names its contract by number and date, in mode 2, because the
  // small contract has no unique number. The last credits the whole receipt of 8400 and sells 0;
  // it is new and unsigned.
  return [
    application('inq_curr_181', 18, {
      ...specialist,
      accId: dollars.id,
      deal: line(18, {
        docNumber: '2',
        operDate: isoDay(daysAgo(19)),
        transDate: isoDay(daysAgo(19)),
        payDirection: '2',
        operCode: '11200',
        payCurrCode: small.contractIso,
        amount: '4180.00',
        dealMode: '2',
        contrNumber: small.contrNum,
        contrDate: small.contrDate,
      }),
    }),
    application('inq_conf_181', 14, {
      ...specialist,
      psnumber: exported.dpnum,
      confDoc: line(14, {
        num: '1',
        docCode: declaration['docCode'],
        docNumber: declaration['docNumber'],
        docDate: declaration['docDate'],
        fdelivery: declaration['fdelivery'],
        expectDate: declaration['expectDate'],
        currCode1: declaration['currIsoCode'],
        amountCurrency1: declaration['amount'],
        countryCode: exported.corrCountryCode,
      }),
    }),
    application('dealpass_renew_181', 6, {
      status: 'decline',
      declineInfo: 'Не приложено дополнительное соглашение',
      dpType: '1',
      dealpassNumbers: asSent([
        {
          dpNum: imported.dpnum,
          dpDate: imported.dpdate,
          contrNum: imported.contrNum,
          contrDate: imported.contrDate,
        },
      ]),
      dpContrInfoChanges: line(6, {
        section: '1',
        sectionItem: '13',
        currentValue: '84 000 EUR',
        newValue: '96 000 EUR',
        docInfo: 'Увеличена сумма контракта',
      }),
      docsGroundReissue: line(6, {
        documentType: 'Дополнительное соглашение',
        documentDate: isoDay(daysAgo(9)),
      }),
    }),
    application('doc_transit_pay_doc', 2, {
      ...specialist,
      status: 'new',
      signStatus: 0,
      noticeNumber: receipt.docNumber,
      noticeDate: isoDay(daysAgo(receipt.age)),
      transAccId: transitAccount.id,
      transAmountTotal: `${receipt.amount}`,
      amountSellCurr: '0',
      amountCredit: `${receipt.amount}`,
      accCreditId: dollars.id,
      accCreditSelfBnk: true,
      operCode: '10200',
      dpNum: exported.dpnum,
      dpDate: exported.dpdate,
      contrNum: exported.contrNum,
      contrDate: exported.contrDate,
    }),
  ];
}
