import { TestBed } from '@angular/core/testing';
import { EMPTY, firstValueFrom, of, throwError } from 'rxjs';
import { requestService } from '@/core/http';
import { logInFor } from '@/testing';
import { UserCredentialsService } from '@/core/session';
import { AppEnvironment, AppType, AuthType, BuiltInConfig, ClientType, applySettings } from '@/core/settings';
import { CacheType, DataService } from '@/user';
import { ProductAvailableActionsService } from './actions/product-available-actions-service';
import { CreditService } from './credits/credit-service';
import { ProductLookupService } from './lookups/product-lookup-service';
import { ProductListModel } from './models/product-list-model';
import { ProductType } from './models/product-type';
import { ProductService } from './product-service';

/** What the bank answers, by the end of the address; an `Error` is a lost connection, `EMPTY` a dropped request. */
let answers: Record<string, unknown>;
const asked: string[] = [];
let products: ProductService;
let login: string;

const request = (url: string, options?: { params?: object }) => {
  const path = url.split('/corp/')[1].split('?')[0];
  const [parameter = ''] = Object.values(options?.params ?? {}).filter((value) => typeof value === 'string');
  asked.push(path + parameter);
  const Data = answers[path + parameter] ?? {};
  if (Data === EMPTY) {
    return EMPTY;
  }
  return Data instanceof Error ? throwError(() => Data) : of({ Data });
};

beforeEach(() => {
  AppEnvironment.init({ appType: AppType.Mobile, clientType: ClientType.Ul, authType: AuthType.Digest });
  applySettings(BuiltInConfig);
  applySettings({ apiEndpoint: '/api/' });
  asked.length = 0;
  answers = {
    account: {
      account: [
        { id: '1', number: '4821', currency: 'RUR' },
        { id: '2', number: '0077' },
      ],
    },
    card: { card: { id: '3', number: '4821', cardNumber: '220070******4417' } },
    credit: { credit: [] },
    deposit: {},
    'velk/credit_line': [],
  };
  login = 'ivanova';
  localStorage.clear();
  const requests = { get: request, post: request, putLocked: request };
  TestBed.configureTestingModule({
    providers: [
      { provide: requestService, useValue: requests },
      { provide: UserCredentialsService, useValue: { get: () => of({ login }) } },
    ],
  });
  logInFor('1001');
  products = TestBed.inject(ProductService);
});

const list = () => firstValueFrom(products.getList());

it('asks for each list once, whoever needs it', async () => {
  const { Accounts, Cards } = await list();
  expect(Accounts[0].Cards).toEqual(Cards);
  expect(Cards[0].AccountId).toBe('1');
  expect(await firstValueFrom(products.getAccountList())).toEqual(Accounts);
  expect(asked).toEqual(['account', 'card', 'credit', 'deposit', 'velk/credit_line']);
});

it.each([
  ['dropped', EMPTY],
  ['lost', new Error('offline')],
  ['refused', { errorCode: '1', errorText: 'Позже' }],
])('shows the others when one list is %s, and asks for that one again', async (_, failure) => {
  const { account } = answers;
  answers['account'] = failure;
  expect(await list()).toMatchObject({ Accounts: [], Cards: [{ Id: '3' }], IsComplete: false });
  answers['account'] = account;
  asked.length = 0;
  expect(await list()).toMatchObject({ Accounts: [{ Id: '1' }, { Id: '2' }], IsComplete: true });
  expect(asked).toEqual(['account']);
});

it('asks anew for what a new name concerns, and for everything when money has moved', async () => {
  await list();
  asked.length = 0;
  await firstValueFrom(products.changeAlias('3', 'Для поездок'));
  await list();
  expect(asked).toEqual(['product/change_alias', 'card']);

  asked.length = 0;
  TestBed.inject(DataService).dataChangeTag(DataService.BALANCE_TAG);
  await list();
  expect(asked).toHaveLength(5);
});

it('fails to rename what the bank refuses or the company lacks', async () => {
  answers['product/change_alias'] = { errorCode: '1', errorText: 'Слишком длинное' };
  await expect(firstValueFrom(products.changeAlias('1', 'x'))).rejects.toMatchObject({
    ErrorText: 'Слишком длинное',
  });
  await expect(firstValueFrom(products.changeAlias('99', 'x'))).rejects.toBeDefined();
});

it('puts on accounts what restricts them, as far as the bank tells', async () => {
  const { Accounts } = await list();
  answers['account/stays4821'] = { stay: { accountNumber: '4821', type: '3' } };
  answers['cardIndex/account1'] = new Error('offline');
  answers['cardIndex/account2'] = { accountId: '2', cardIndexDocument: { amount: '10,5', cardIndexType: 2 } };
  await firstValueFrom(products.checkAccounts(Accounts, true));
  expect(Accounts).toMatchObject([
    { Arrests: true, IsLimited: false },
    { Arrests: false, IsLimited: true },
  ]);
});

it('tells the next payments of those credits whose schedule comes', async () => {
  answers['credit'] = { credit: ['5', '6', '7', '8'].map((id) => ({ id, productCode: '11953' })) };
  answers['payment_schedule5'] = { errorCode: '1' };
  answers['payment_schedule7'] = { planPays: { payDate: '2030-03-05' } };
  answers['payment_schedule8'] = { planPays: { payDate: '2030-03-05', amount: '0.00' } };
  answers['payment_schedule6'] = {
    planPays: [
      { payDate: '2030-03-05', amount: '100.10' },
      { payDate: '2030-04-05', amount: 100 },
    ],
  };
  const { Credits } = await list();
  await firstValueFrom(TestBed.inject(CreditService).loadCreditPayments(Credits));
  expect(Credits).toMatchObject([
    { NextPaymentAmount: undefined, NextPaymentFormattedDate: '' },
    { NextPaymentAmount: 100.1, NextPaymentFormattedDate: '5 марта 2030' },
    { NextPaymentAmount: undefined, NextPaymentFormattedDate: '5 марта 2030' },
    { NextPaymentAmount: 0, NextPaymentFormattedDate: '5 марта 2030' },
  ]);
  expect(await firstValueFrom(products.getProductById('6'))).toBe(Credits[1]);
});

it('asks for the schedule of a credit again when it came as an error, and once money has moved', async () => {
  const credits = TestBed.inject(CreditService);
  answers['payment_schedule5'] = { errorCode: '1' };
  await expect(firstValueFrom(credits.getCreditPaymentSchedule('5'))).rejects.toBeDefined();
  answers['payment_schedule5'] = {};
  await firstValueFrom(credits.getCreditPaymentSchedule('5'));
  await firstValueFrom(credits.getCreditPaymentSchedule('5'));
  expect(asked).toHaveLength(2);
  TestBed.inject(DataService).dataChangeTag(DataService.BALANCE_TAG);
  await firstValueFrom(credits.getCreditPaymentSchedule('5'));
  expect(asked).toHaveLength(3);
});

it('offers those credits for payments from which the company can pay', async () => {
  answers['credit'] = {
    credit: [
      { id: 'loan', productCode: '11953' },
      { id: 'loan with a limit', productCode: '11953', creditCurrentLimit: '400000' },
      { id: 'overdraft', productCode: '920', creditCurrentLimit: '300000' },
      { id: 'tranche', productCode: '30172' },
      { id: 'other', productCode: '12345' },
    ],
  };
  const credits = await firstValueFrom(products.getCreditList({ withoutTransh: true }));
  expect(credits.map(({ Id }) => Id)).toEqual(['loan with a limit', 'other']);
});

it('tells once about a burst of changes', () => {
  vi.useFakeTimers();
  const heard = vi.fn();
  products.onProductChange().subscribe(heard);
  products.updateProduct(ProductType.Card);
  products.updateProduct(ProductType.Account);
  vi.advanceTimersByTime(100);
  expect(heard).toHaveBeenCalledOnce();
  vi.useRealTimers();
});

it('tells a product that the company lacks from one whose list did not come', async () => {
  const find = (type: ProductType, id: string) => firstValueFrom(products.findProduct(type, id));
  const { account } = answers;
  answers['account'] = new Error('offline');
  await expect(find(ProductType.Account, '1')).rejects.toBeDefined();
  expect(await find(ProductType.Card, '3')).toMatchObject({ Id: '3' });
  expect(await find(ProductType.Deposit, '1')).toBeUndefined();
  answers['account'] = account;
  expect(await find(ProductType.Card, '3')).toMatchObject({ AccountId: '1' });
});

it('takes a list that did not come for no empty one, unless the caller can do without', async () => {
  answers['account'] = new Error('offline');
  await expect(firstValueFrom(products.getAccountList())).rejects.toBeDefined();
  await expect(firstValueFrom(products.getProductById('1'))).rejects.toBeDefined();
  expect(await firstValueFrom(products.getAccountList({ catchErrors: true }))).toEqual([]);
  expect(await firstValueFrom(products.getProductById('3'))).toMatchObject({ Id: '3' });
});

it('remembers a hidden product for the user who hid it, until they show it again', async () => {
  const enterAs = async (user: string) => {
    login = user;
    TestBed.inject(DataService).removeType(CacheType.Public);
    TestBed.inject(DataService).removeType(CacheType.Personal);
    return (await list()).Accounts[0];
  };
  const account = await enterAs('ivanova');
  products.toggleVisibility(account, false);
  expect(account.AvaibleActions).toEqual(['rename', 'show', 'product_info']);
  expect((await enterAs('petrov')).IsShow).toBe(true);
  expect((await enterAs('ivanova')).IsShow).toBe(false);
  products.toggleVisibility(account, true);
  expect((await enterAs('ivanova')).AvaibleActions).toContain('hide');
});

it('asks between which products money may move only for those who offer it', async () => {
  const source = vi.fn(() =>
    of({
      AccIdProducts: ProductListModel.fromDto({ accounts: { id: '1' } }),
      CorrAccIdProducts: new ProductListModel(),
    }),
  );
  TestBed.inject(ProductAvailableActionsService).setTransferSource(source);
  await list();
  expect(source).not.toHaveBeenCalled();
  const { AllProducts } = await firstValueFrom(products.getList({ withTransfers: true }));
  expect(AllProducts.map(({ AvaibleActions }) => AvaibleActions[0])).toEqual(['pay', 'rename', 'pay']);
});

it('fills the lists of all kinds from one combined answer', async () => {
  answers['product'] = { accounts: { id: '7', number: '1' }, cards: { id: '8', number: '1' } };
  const { Accounts } = await firstValueFrom(products.getList({ separately: false }));
  expect(Accounts).toMatchObject([{ Id: '7', Cards: [{ Id: '8' }] }]);
  expect(await firstValueFrom(products.getAccountList())).toEqual(Accounts);
  expect(asked).toEqual(['product', 'velk/credit_line']);
});

it('takes no old combined answer for new lists', async () => {
  const readNumbers = async () =>
    (await firstValueFrom(products.getList({ separately: false }))).Accounts.map(({ Number }) => Number);
  answers['product'] = { accounts: { id: '1', number: 'old' } };
  expect(await readNumbers()).toEqual(['old']);
  TestBed.inject(DataService).renewOld();
  answers['product'] = new Error('offline');
  expect(await readNumbers()).toEqual(['4821', '0077']);
});

it('leaves blocked products out on demand', async () => {
  answers['account'] = { account: [{ id: '1', status: 'blocked' }, { id: '2' }] };
  expect(await firstValueFrom(products.getAccountList())).toHaveLength(2);
  expect(await firstValueFrom(products.getAccountList({ withBlocked: false }))).toMatchObject([{ Id: '2' }]);
});

it('reads all lists anew before it tells of them', async () => {
  await list();
  asked.length = 0;
  const heard = firstValueFrom(products.onProductChange());
  await firstValueFrom(products.updateAllProduct());
  await heard;
  await list();
  expect(asked).toHaveLength(5);
});

it('fails a look-up or a letter that the bank refuses, and keeps no card number as a key', async () => {
  const lookups = TestBed.inject(ProductLookupService);
  const runCached = vi.spyOn(TestBed.inject(DataService), 'runCached');
  const number = '2200701234564417';
  answers[`other_corr/card${number}`] = answers['send/transfer_detail/product'] = { errorCode: '1' };
  await expect(firstValueFrom(lookups.getCardUserInfo(number))).rejects.toBeDefined();
  await expect(
    firstValueFrom(lookups.sendRequisitesEmail({ id: '1', email: 'a@b.ru' })),
  ).rejects.toBeDefined();
  expect(JSON.stringify(runCached.mock.calls)).not.toContain(number);
});
