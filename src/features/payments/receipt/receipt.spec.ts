import { MoneyDocumentModel } from '@/documents';
import { StatementLine } from '@/history';
import { toReceipt } from './receipt';

const cells = ['18201061201010000510', '45382000', 'ТП', 'МС.03.2026', '17', '05.03.2026', ''];

it('has the budget cells of a document in the order of the form', () => {
  const order = new MoneyDocumentModel();
  const [kbk, okato, ground] = cells;
  const period = { tax1: 'МС', tax2: '03', tax3: '2026' };
  order.fromDto({ kbk, okato, ground, ...period, taxdocnum: '17', taxdocdate: '2026-03-05', stat: '01' });
  expect(toReceipt(order)).toMatchObject({ Tax: cells, PayerStatus: '01' });
});

it('has those of a line of a statement as well', () => {
  const [CbcCode, OktmoCode, PayGrndParam, TaxPeriodParam, DocNumParam] = cells;
  const Tax = { Stat: '01', CbcCode, OktmoCode, PayGrndParam, TaxPeriodParam, DocNumParam };
  const line = Object.assign(new StatementLine({}), {
    Tax: { ...Tax, DocDateParam: '2026-03-05', PayTypeParam: '' },
  });
  expect(toReceipt(line)).toMatchObject({ Tax: cells, PayerStatus: '01' });
});
