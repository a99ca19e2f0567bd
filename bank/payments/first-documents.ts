import type { Bank } from '../bank.ts';
import { counterparties } from '../core/counterparties.ts';
import { daysAgo, isoDay } from '../core/days.ts';
import type { Document } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import type { Party } from '../core/ledger.ts';
import { requisites } from '../core/parties.ts';
import { Accounts } from '../products/accounts.ts';

/** The payment orders behind the last months' movements, and some that wait or were declined. */
export function firstDocuments(bank: Bank): Document[] {
  return [...executed(bank), ...unfinished(bank)];
}

function executed(bank: Bank): Document[] {
  return bank.get(Accounts).accounts.flatMap(({ companyId, id, number }) =>
    bank
      .get(Ledger)
      .lines(number, new Date(0), new Date())
      .filter(({ debit, documentId }) => debit && documentId)
      .map(({ amount, at, docNumber, documentId, payee, payer, purpose }) =>
        order(companyId, documentId!, at, {
          ...requisites(payer, payee, id),
          ...purposeOf(payee),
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
  const pay = (id: string, at: Date, payee: Party, amount: number, more: Partial<Document>) =>
    order('1001', id, at, {
      ...requisites(owner, payee, account.id),
      ...purposeOf(payee),
      amount,
      docNumber: id.slice(-3),
      ...more,
    });
  return [
    pay('490401', daysAgo(0, 9, 20), counterparties.forest, 48_600, {
      description: 'Оплата по счету № 87 за саженцы. В том числе НДС 22%',
    }),
    pay('490402', daysAgo(1, 16, 5), counterparties.transport, 12_350, {
      description: 'Доставка по заявке № 44. НДС не облагается',
    }),
    pay('490403', daysAgo(1, 15, 40), counterparties.telecom, 3_990, {
      description: 'Услуги связи за прошлый месяц. В том числе НДС 22%',
      signStatus: 2,
    }),
    pay('490404', daysAgo(5, 11, 12), counterparties.heating, 1_900_000, {
      description: 'Предоплата за отопительный сезон. В том числе НДС 22%',
      status: 'decline',
      signStatus: 2,
      declineInfo: 'Недостаточно средств на счете',
    }),
  ];
}

/** What kind of payee it is, and what a payment to the tax office needs besides. */
function purposeOf({ account, inn }: Party): object {
  if (account === counterparties.taxOffice.account) {
    const tax = { stat: '01', ground: '0', tax1: '0', tax2: '0', tax3: '0', taxdocnum: '0', taxdocdate: '0' };
    return { ...tax, corrType: 'NALOG', kbk: '18201061201010000510', okato: '45381000', uin: '0' };
  }
  return { corrType: inn?.length === 12 ? 'IP' : 'UL' };
}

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
