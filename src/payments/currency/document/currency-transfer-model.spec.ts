import { CurrPaymentViewModel } from './curr-payment-view-model';
import { CurrencyTransferModel } from './currency-transfer-model';

function read(record: object): CurrencyTransferModel {
  const transfer = new CurrencyTransferModel();
  transfer.fromDto({ accCurr: '840', accCurrIso: 'USD', ...record });
  return transfer;
}

it.each([
  [{ payAmount: '500', isMultiCurr: 'false' }, -500, 'USD', { payAmount: 500 }],
  [
    { payAmount: '541.62', isMultiCurr: 'true', amount: '500', currCode: '978' },
    -500,
    'EUR',
    { amount: 500, currCode: '978' },
  ],
])('shows %j as outgoing, and sends one amount only', (record, Amount, Currency, sums) => {
  const transfer = read(record);
  const { amount, payAmount, currCode, accCurr } = transfer.toDto();
  expect(transfer.createSummary().amount).toMatchObject({ Amount, Currency });
  expect({ amount, payAmount, currCode, accCurr }).toEqual(sums);
});

it('gives each contract one operation over the whole amount', () => {
  const operList = [{ operCode: '80150', amount: '1' }, { operCode: '11100' }];
  const contract = { uniqueContractNumber: '261200011481000021', repatriationEstimate: '2030-03-05' };
  const transfer = read({ payAmount: 500, uniqueContractNumberList: { ...contract, operList } });
  expect(transfer.toDto()['uniqueContractNumberList']).toEqual([
    { ...contract, operList: [{ amount: 500, currCode: '840', operCode: '80150' }] },
  ]);
});

it.each([
  ['EUR', '978', 'EUR'],
  ['RUR', '643', 'RUB'],
])('knows from the letters %s alone in which currency it is sent', (currCodeIso, currCode, Currency) => {
  for (const accCurr of [undefined, '840']) {
    const transfer = read({ accCurr, isMultiCurr: true, amount: 500, currCodeIso });
    expect(transfer.createSummary().amount).toMatchObject({ Amount: -500, Currency });
    expect(transfer.toDto()).toMatchObject({ amount: 500, currCode });
  }
});

it("writes the code of the account's currency when the bank names that by letters alone", () => {
  const operList = [{ operCode: '80150' }];
  const transfer = read({ accCurr: undefined, payAmount: 500, uniqueContractNumberList: [{ operList }] });
  expect(transfer.toDto()['uniqueContractNumberList']).toEqual([
    { operList: [{ operCode: '80150', currCode: '840', amount: 500 }] },
  ]);
});

it.each([
  ['new', '0', ['PRINT', 'delete', 'create_template'], 'на подписи', 'print,save,delete'],
  ['new', '2', ['send'], 'Подписан', 'save'],
  ['for_send', '2', ['print', 'request_cancel'], 'Слово банка', 'print,save,request_cancel'],
  ['decline', '2', ['print'], 'Слово банка', 'print,save'],
])(
  'tells the state of a transfer that is %s with signature %s',
  (status, signStatus, actions, caption, codes) => {
    const view = new CurrPaymentViewModel(
      read({ status, signStatus, actions, statusCaption: 'Слово банка' }),
    );
    expect([view.StatusCaption, view.Actions.map(({ Action }) => Action).join()]).toEqual([caption, codes]);
  },
);
