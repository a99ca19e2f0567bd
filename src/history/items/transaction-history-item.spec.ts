import { BuiltInConfig, applySettings } from '@/core/settings';
import { AmountValue } from '@/core/utilities';
import { DocumentModelBase, MoneyDocumentModel, OrderDocumentModel } from '@/documents';
import { AccountModel, ProductBaseModel, ProductDepositModel } from '@/products';
import { HistoryMergeItem } from '../merge/history-merge-item';
import { StatementLine } from '../statements/statement-line';
import { getCurrDetails, getMainActions, getPlatporDetails } from './overview';
import { TransactionHistoryItem } from './transaction-history-item';

const account = new AccountModel({ id: '1', number: '407028101234', currency: 'RUR', info: 'Расчетный' });

beforeEach(() => applySettings(BuiltInConfig));

function ofLine(record: object, product: ProductBaseModel = account): TransactionHistoryItem {
  return new TransactionHistoryItem(
    new HistoryMergeItem(
      undefined,
      new StatementLine({ id: '9', amount: 1500, ...record }, product),
      product,
    ),
  );
}

function ofDocument(
  record: object,
  model: DocumentModelBase = Object.assign(new MoneyDocumentModel('qorsaul', 'doc_platpor'), {
    formPage: 'operations/payment-order-rub',
  }),
) {
  model.fromDto({ id: '7', amount: 500, ...record });
  return new TransactionHistoryItem(new HistoryMergeItem(model, undefined, account));
}

const codes = ({ Actions }: TransactionHistoryItem) => Actions.map(({ Action }) => Action).join();

const incoming = {
  line_is_debet: '0',
  line_value_date: '2026-11-05',
  fullname: 'ООО "Сад"',
  inn: '77',
  acc_number: '40555',
  corr_fullname: 'ООО "Ромашка"',
  corr_inn: '78',
  corr_acc_number: account.Number,
};

it('tells of received money who sent it, and where it arrived', () => {
  expect(ofLine(incoming)).toMatchObject({
    Title: 'ООО "Сад"',
    ContragentName: 'ООО "Сад"',
    ContragentInn: '77',
    Amount: 1500,
    DebitAccNumber: '40555',
    CreditAccNumber: account.Number,
    FromAccount: 'На счёт Расчетный *1234',
    FromAccountShort: 'На счёт *1234',
    StatusCaption: 'Исполнен',
  });
});

it('tells of paid money who got it, and where it came from', () => {
  const paid = {
    line_is_debet: '1',
    fullname: 'ООО "Ромашка"',
    corr_fullname: 'АО "Дом"',
    corr_acc_number: '40555',
  };
  expect(ofLine(paid)).toMatchObject({
    Title: 'АО "Дом"',
    Amount: -1500,
    DebitAccNumber: account.Number,
    CreditAccNumber: '40555',
    FromAccountShort: 'Со счёта *1234',
  });
});

it.each([
  [
    'completes a line that leaves out what its payment tells',
    { line_is_debet: '1', corr_acc_number: '40555' },
    '7801',
  ],
  ['leaves a fee for the payment as it is', { line_is_debet: '1', corr_acc_number: '70601' }, ''],
  ['leaves money that came back as it is', { line_is_debet: '0', acc_number: '30232' }, ''],
])('%s', (_, line, kpp) => {
  const payment = new MoneyDocumentModel('qorsaul', 'doc_platpor');
  payment.fromDto({ id: '7', corrAccNumber: '40555', corrKpp: '7801', corrBankCorrAccount: '30101' });
  const item = new HistoryMergeItem(payment, new StatementLine(line, account), account);
  expect(new TransactionHistoryItem(item)).toMatchObject({
    ContragentKpp: kpp,
    CorrBankCorrAccount: kpp && '30101',
  });
});

const deposit = new ProductDepositModel({ id: '4', number: '421', currency: 'RUR' });
const dollars = new AccountModel({ id: '5', number: '408', currency: 'USD' });
const rubles = new AccountModel({ id: '6', number: '409', currency: 'RUB' });

it.each([
  ['received rubles', incoming, account, 'create_opposite,print'],
  ['received rubles by their other name', incoming, rubles, 'create_opposite,print'],
  ['received dollars', incoming, dollars, 'print'],
  ['money that a deposit received', incoming, deposit, 'print'],
  ['a payment', { line_is_debet: '1', line_operation_kind: '01' }, account, 'create_without_doc,print'],
  ['a payment in dollars', { line_is_debet: '1', line_operation_kind: '01' }, dollars, 'print'],
  ['a fee', { line_is_debet: '1', line_operation_kind: '17' }, account, 'print'],
])('offers for a statement line with %s what makes sense', (_, record, product, expected) => {
  expect(codes(ofLine(record, product))).toBe(expected);
});

it.each([
  ['what the settings know', { actions: ['print', 'unheard_of', 'send', 'view'] }, 'print,send'],
  ['signing as sending', { actions: ['sign_on_client'] }, 'sign_and_send'],
  ['no template of what came from one', { actions: ['create_template'], originTemplateId: '3' }, ''],
  [
    'nothing that no page can do',
    { actions: ['create_template_without_doc', 'print', 'show_receipt', 'delete_sign'] },
    'print',
  ],
])('offers for a document %s', (_, record, expected) => {
  expect(codes(ofDocument(record))).toBe(expected);
});

it('offers neither to repeat nor to change a document that has no form here', () => {
  const notice = new DocumentModelBase('qorsaul_curr', 'transfer_to_transit');
  expect(codes(ofDocument({ actions: ['create', 'update', 'print'] }, notice))).toBe('print');
});

it.each([
  ['a payment', undefined, { amount: 500 }, -500],
  ['a payment that the bank writes with its sign', undefined, { amount: -500 }, -500],
  [
    'a request to be paid',
    new MoneyDocumentModel('qorsaul', 'doc_payment_request_outgoing'),
    { amount: 500 },
    500,
  ],
  ['a request to the bank', new OrderDocumentModel('client_request'), { amount: 0 }, undefined],
])('shows the amount of %s with its direction', (_, model, record, amount) => {
  expect(ofDocument(record, model).Amount).toBe(amount);
});

it.each([
  ['new', 0, 'На подписи', true, false],
  ['new', 1, 'Частично', true, false],
  ['new', 2, 'Подписан', false, false],
  ['for_send', 2, 'Статус', false, false],
  ['decline', 2, 'Статус', false, true],
  ['rejected', 2, 'Статус', false, true],
])(
  'a document that is "%s" with %i signatures reads "%s"',
  (status, signStatus, caption, forSign, refused) => {
    const captions = { statusCaption: 'статус', signStatusCaption: 'частично', declineInfo: 'Нет денег' };
    expect(ofDocument({ status, signStatus, ...captions })).toMatchObject({
      StatusCaption: caption,
      ForSign: forSign,
      DeclineVisible: refused,
    });
  },
);

it.each([
  ['new', 0, 'sign_and_send,update'],
  ['new', 2, 'create,request_cancel'],
  ['for_send', 2, 'create,request_cancel'],
  ['end', 2, 'create,create_template'],
  ['cancel', 2, ''],
])('puts first for a document that is "%s" with %i signatures: %s', (status, signStatus, expected) => {
  const actions = ['print', 'update', 'request_cancel', 'create_template', 'create', 'sign_on_client'];
  const main = getMainActions(ofDocument({ status, signStatus, actions }));
  expect(main.map(({ Action }) => Action).join()).toBe(expected);
});

it('tells a payment as one table, without empty rows', () => {
  const item = ofDocument({ corrInn: '77', revenueTypeCode: '1', execDocAmount: 30 });
  item.setSigns([]);
  expect(getPlatporDetails(item)).toMatchObject([
    {
      Title: 'Реквизиты',
      Body: [
        { Title: 'ИНН' },
        { Title: 'Назначение платежа (кодовое)', Body: '1' },
        { Body: { amount: 30 } },
      ],
    },
    { Title: 'Подпись', Body: 'Отсутствует' },
  ]);
});

it('tells a currency transfer as one table, with its country by name', () => {
  const item = ofDocument({ corrFullname: 'Garden Ltd', corrAccNumber: 'DE89', description: 'Invoice 4' });
  expect(getCurrDetails(item, { CorrCountryCode: '276', CorrBankSwift: 'GARDDEFF' })).toMatchObject([
    { Title: 'За что', Body: 'Invoice 4' },
    { Body: [{ Body: 'Garden Ltd' }, { Body: 'DE89' }, { LoadExtraOptions: { countryNameByCode: '276' } }] },
    { Body: [{ Body: 'GARDDEFF' }] },
    { Title: 'Подпись' },
  ]);
});

it.each([
  [true, '1', 'Со счёта Расчетный *1234 на счёт резервный *5678'],
  [true, '0', 'На счёт Расчетный *1234 со счёта резервный *5678'],
  [false, '1', 'Со счёта Расчетный *1234'],
])('names the other own account only for a kind that asks for it (%s, debit %s)', (asks, debit, expected) => {
  const transfer = new MoneyDocumentModel('qorsaul', 'doc_platpor');
  transfer.createSummary = () => ({ showProductCorrInfo: asks });
  const other = new AccountModel({
    id: '2',
    number: '407028105678',
    currency: 'RUR',
    info: 'Счет резервный',
  });
  const line = new StatementLine({ amount: 5, line_is_debet: debit }, account);
  const item = new TransactionHistoryItem(new HistoryMergeItem(transfer, line, account, other));
  expect(item.FromAccount).toBe(expected);
});

it.each([
  ['Расчетный счет', 'Со счёта *4404'],
  ['Счёт', 'Со счёта *4404'],
  ['Зарплатный счет', 'Со счёта Зарплатный *4404'],
])('says once that "%s" is an account', (info, expected) => {
  const own = new AccountModel({ id: '1', number: '407028104404', info });
  expect(ofLine({ line_is_debet: '1' }, own).FromAccount).toBe(expected);
});

it('calls a request by its own title, whomever it names, and keeps it out of selections', () => {
  const request = ofDocument({ corrFullname: 'ООО "Сад"' }, new OrderDocumentModel('client_request'));
  expect([request.Title, request.IsSelectable]).toEqual(['Заявка', false]);
});

it('lets a kind of documents tell its own title and amount', () => {
  class Purchase extends MoneyDocumentModel {
    override createSummary() {
      return { title: 'Покупка валюты', amount: new AmountValue(-9000, 'EUR') };
    }
  }
  expect(ofDocument({ corrFullname: 'Банк' }, new Purchase())).toMatchObject({
    Title: 'Покупка валюты',
    MoneyAmount: { Amount: -9000, Currency: 'EUR' },
  });
});
