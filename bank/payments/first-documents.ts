/*
 * Makes the payment orders a bank has at the start. `executed` derives finished orders from the
 * ledger's debit lines, so that these movements have a document under the id they refer to, while
 * `unfinished` writes some by hand for one company that moved no money. Both end in `order`, which
 * fills in the fields they leave out.
 */
import type { Bank } from '../bank.ts';
import { counterparties } from '../core/counterparties.ts';
import { daysAgo, isoDay } from '../core/days.ts';
import type { Document } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import type { Party } from '../core/ledger.ts';
import { requisites } from '../core/parties.ts';
import { Serials } from '../core/serials.ts';
import { Accounts } from '../products/accounts.ts';
import { Templates } from '../templates/templates.ts';

/** The payment orders behind the last months' movements, and some that wait or were declined. */
export function firstDocuments(bank: Bank): Document[] {
  return [...executed(bank), ...unfinished(bank)];
}

function executed(bank: Bank): Document[] {
  // Credits are left out because the payer's side holds the order, and so are lines without a
  // document id, which have nothing to link to. A line with tax fields is marked NALOG whatever
  // its payee's INN.
  return bank.get(Accounts).accounts.flatMap(({ companyId, id, number }) =>
    bank
      .get(Ledger)
      .lines(number, new Date(0), new Date())
      .filter(({ debit, documentId }) => debit && documentId)
      .map(({ amount, at, docNumber, documentId, payee, payer, purpose, tax }) =>
        order(companyId, documentId!, at, {
          ...requisites(payer, payee, id),
          ...tax,
          originTemplateId: templateOf(bank, companyId, payee),
          corrType: tax ? 'NALOG' : typeOf(payee),
          amount,
          docNumber,
          description: purpose,
          status: 'end',
          signStatus: 2,
        }),
      ),
  );
}

function unfinished(bank: Bank): Document[] {
  const account = bank.get(Accounts).find('1001', '40702810600000004821');
  const owner = { name: 'ООО "Ромашка"', inn: '7709123453', kpp: '770901001', account: account.number };
  const serials = bank.get(Serials);
  // `more` is spread last, so it can replace what is set before it, even the id. A document number
  // is drawn with each call, so the list below is kept from the oldest to the newest.
  const pay = (at: Date, payee: Party, amount: number, more: Partial<Document>) =>
    order('1001', serials.id(at), at, {
      ...requisites(owner, payee, account.id),
      corrType: typeOf(payee),
      amount,
      docNumber: serials.orderNumber(owner),
      ...more,
    });
  return [
    pay(daysAgo(5, 11, 12), counterparties.heating, 1_900_000, {
      description: 'Предоплата за отопительный сезон. В том числе НДС 22%',
      status: 'decline',
      signStatus: 2,
      declineInfo: 'Недостаточно средств на счете',
    }),
    pay(daysAgo(1, 15, 40), counterparties.telecom, 3_990, {
      description: 'Услуги связи за прошлый месяц. В том числе НДС 22%',
      signStatus: 2,
    }),
    pay(daysAgo(1, 16, 5), counterparties.transport, 12_350, {
      description: 'Доставка по заявке № 44. НДС не облагается',
    }),
    pay(daysAgo(0, 10, 40), counterparties.forest, 48_600, {
      // The newest of all, under an id that stays the same from start to start.
      id: '490401',
      description: 'Оплата по счету № 87 за саженцы. В том числе НДС 22%',
    }),
  ];
}

/** The rent and the deliveries have always been paid by their templates. */
function templateOf(bank: Bank, companyId: string, { account }: Party): string | undefined {
  // Both conditions must hold: the payee is one of these two, and the company has a template for
  // the same account. Otherwise the order has no template.
  const isRegular = [counterparties.landlord, counterparties.transport].some(
    (one) => one.account === account,
  );
  return bank
    .get(Templates)
    .of(companyId)
    .find(({ document }) => isRegular && document['corrAccNumber'] === account)?.id;
}

/**
 * An INN of 12 digits belongs to a person, such as an entrepreneur, and one of 10 digits to a
 * legal entity. A payee without an INN counts as 'UL'.
 */
function typeOf({ inn }: Party): string {
  return inn?.length === 12 ? 'IP' : 'UL';
}

/**
 * Defaults come first and `more` wins over them. `ndsTypeId` follows the wording of the
 * description: 'В том числе НДС 22%' gives '4081', while 'НДС не облагается' or no description
 * gives '4084'.
 */
function order(companyId: string, id: string, at: Date, more: Partial<Document>): Document {
  return {
    id,
    companyId,
    docModule: 'qorsaul',
    docType: 'doc_platpor',
    docNumber: '',
    docDate: isoDay(at),
    createStamp: at.toISOString(),
    sendtype: '1',
    urgenttype: '5',
    status: 'new',
    signStatus: 0,
    ndsTypeId: `${more['description']}`.includes('НДС 22%') ? '4081' : '4084',
    ...more,
  };
}
