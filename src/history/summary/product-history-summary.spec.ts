/*
 * Checks a product's summary against a history that also holds another product's lines and
 * documents. Statements and unsigned payments are merged first, and the summary is then made for
 * `own` alone.
 */
import { DocumentIdentity, MoneyDocumentModel } from '@/documents';
import { AccountModel } from '@/products';
import { DateRange } from '@/ui/forms';
import { DocumentListModel } from '../merge/document-list-model';
import { DocumentsWithStatements } from '../merge/documents-with-statements';
import { AccountStatement } from '../statements/account-statement';
import { ProductHistorySummary } from './product-history-summary';

it("counts debits as outgoings, and only the product's own lines", () => {
  const [own, other] = ['1', '2'].map((id) => new AccountModel({ id, currency: 'RUR', balance: 7 }));
  // A line is a credit unless "1" is given, and its amount serves as its id, so the amounts must
  // differ.
  const line = (amount: number, line_is_debet = '0') => ({ id: amount, amount, line_is_debet });
  const statements = [
    AccountStatement.fromDto(own, { lines: [line(100), line(50), line(30, '1')] }),
    AccountStatement.fromDto(other, { lines: line(999) }),
  ];
  const january = new DateRange({ from: '2026-01-01', to: '2026-01-31' });
  // Two of the three payments belong to account 1, so 2 are counted, with 40 + 40 = 80. Income is
  // 100 + 50, without the other account's 999.
  const unsigned = ['1', '1', '2'].map((accId, id) => {
    const payment = new MoneyDocumentModel('qorsaul', 'doc_platpor');
    payment.fromDto({ id, accId, amount: 40, status: 'new', signStatus: 0 });
    return payment;
  });
  const lists = [new DocumentListModel(new DocumentIdentity('qorsaul', 'doc_platpor'), january, unsigned)];
  expect(
    new ProductHistorySummary(own, new DocumentsWithStatements(january, { lists, statements })),
  ).toMatchObject({
    Current: { Amount: 7, Currency: 'RUR' },
    Income: { Amount: 150 },
    Outcome: { Amount: -30 },
    DateRange: 'За январь',
    NotSignedCount: 2,
    NotSignedAmount: { Amount: 80 },
  });
});
