/*
 * Checks the rules of minimum balances, account opening, SMS informing and restrictions against
 * answers made up in each test. Tests that send requests call setUp first, which puts the answers,
 * settings and document dialogs in place and logs in. The list of sent requests then shows what
 * was asked and how often. The other tests build models directly from records.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY, Observable, firstValueFrom, of, toArray } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { applySettings } from '@/core/settings';
import { AbstractConfirmationManager, DocumentDetailRow, DocumentService } from '@/documents';
import { AccountModel, AccountStayModel } from '@/products';
import { TestRequests, logInFor } from '@/testing';
import { AccountOperationGroups } from './minimum-balance/account-operation-groups';
import { NsoAgreementModel } from './minimum-balance/nso-agreement-model';
import { NsoOperationModel } from './minimum-balance/nso-operation-model';
import { NsoService } from './minimum-balance/nso-service';
import { NsoSummaryModel } from './minimum-balance/nso-summary-model';
import { AccountProductsService } from './opening/account-products-service';
import { AccountProgramItem, DepositProgramModel, groupPrograms } from './opening/account-programs';
import { stayAmount } from './restrictions/stay-amount';
import { SmsInformApplicationModel } from './sms-informing/sms-inform-application-model';
import { SmsInformAction, SmsInformFrequency } from './sms-informing/sms-inform-choices';
import { SmsInformService } from './sms-informing/sms-inform-service';
import { SmsInformSubscriptionModel } from './sms-informing/sms-inform-subscription-model';

/**
 * The consent is EMPTY by default, which completes without a value and so stands for a user who
 * didn't agree. A test that wants the request sent passes a stream with one value.
 */
function setUp(answer: TestRequests['answer'], consent: Observable<void> = EMPTY): TestRequests {
  const requests = new TestRequests(answer);
  // Only these two addresses are set, and the tests rely on that: a service that needs another
  // one, such as the one for contracts, has to manage without it.
  const productEndPoints = { getNsoOperations: 'nso', getSmsInformAccounts: 'sms' };
  applySettings({ apiEndpoint: '/api/', product: { productEndPoints } });
  TestBed.configureTestingModule({
    providers: [
      requests.providers,
      { provide: AbstractConfirmationManager, useValue: { showOnlySubmitConfirmation: () => consent } },
      { provide: DocumentService, useValue: { documentConfirmation: () => of({}) } },
    ],
  });
  logInFor('1');
  return requests;
}

// Spaces and a decimal comma are read as part of a number, and '0' counts as an amount. Text that
// isn't a number, or none at all, gives way to the amount of 900.
it.each([
  ['1 200,50', 1200.5],
  ['0', 0],
  ['1, 2 очередность', 900],
  ['', 900],
])('a restriction with the urgent payments "%s" shows %d', (availablePaymentUrgents, amount) => {
  expect(stayAmount(new AccountStayModel({ availablePaymentUrgents, amount: '900' }))).toBe(amount);
});

describe('the minimum balance', () => {
  // In the first row a missing balance adds nothing: 700 + 300 = 1000, and 1000 of 3000 is 33.3%,
  // which leaves 66.7%. The part is held at 100% when 500 is bound of 100 or of 0, and with
  // nothing bound it is 0% even for a balance of 0.
  it.each([
    [3000, [700, undefined, 300], '33.3%', '66.7%'],
    [0, [500], '100%', '0%'],
    [100, [500], '100%', '0%'],
    [0, [], '0%', '100%'],
  ])('of a balance of %d binds %j as %s', (planBalance, balances, AmountWidth, DiffAmountWidth) => {
    const agreements = balances.map((balance) => new NsoAgreementModel({ balance }));
    const { CssStyles } = new NsoSummaryModel(agreements, new AccountModel({ planBalance }));
    expect(CssStyles).toMatchObject({ AmountWidth, DiffAmountWidth });
  });

  it('is written back in texts, without its number and without what it lacks', () => {
    // The 0 has to come out as '0' and not be dropped as empty, while the missing end date becomes
    // ''.
    const record = { id: 4, number: '407', minimumAmount: 0, nsoIsMove: '1', openDate: '2026-03-05' };
    const dto = new NsoAgreementModel(record).toDto();
    expect(dto).toMatchObject({
      id: '4',
      minimumAmount: '0',
      nsoIsMove: 'false',
      openDate: '2026-03-05',
      endDate: '',
    });
    // toMatchObject ignores keys it isn't told of, so the absence of these three needs its own
    // check.
    expect(Object.keys(dto).filter((key) => ['number', 'balance', 'contractNumber'].includes(key))).toEqual(
      [],
    );
  });

  it('lists its operations by day and by the chosen kind', () => {
    const operations = [
      { amount: 1, operationDate: '2026-03-05T09:00:00', operationType: '1' },
      { amount: 2, operationDate: '2026-03-06T09:00:00', operationType: '3' },
      { amount: 3, operationDate: '2026-03-05T17:30:00', operationType: 'Выплата процентов' },
    ].map((record) => new NsoOperationModel(record));
    const groups = new AccountOperationGroups(operations, 'RUR');
    const amounts = () =>
      groups.OperationGroups.map(({ Operations }) => Operations.map(({ Amount }) => Amount));
    // The 6th of March comes before the 5th, and within the 5th the operations keep the order in
    // which they were given.
    expect(amounts()).toEqual([[2], [1, 3]]);
    // Kind 3 matches the operation with the code '3' and also the one that carries the title
    // 'Выплата процентов'; only the operation of kind '1' goes.
    groups.FilterModel.fromModel({ OperationType: 3 });
    expect(amounts()).toEqual([[2], [3]]);
    groups.FilterModel.resetFilter();
    expect(amounts()).toEqual([[2], [1, 3]]);
  });

  it('is asked once for each account and company, and not at all without an address', async () => {
    // The amount repeats the account number of the request, so each result tells which account it
    // was fetched for.
    const { sent } = setUp(({ params }) => ({ opearations: { amount: params['accountNumber'] } }));
    const service = TestBed.inject(NsoService);
    const amountOf = async (number: string) =>
      (await firstValueFrom(service.getNsoOperations(number)))[0].Amount;
    expect([await amountOf('1'), await amountOf('2'), await amountOf('1')]).toEqual(['1', '2', '1']);
    expect(await firstValueFrom(service.getNsoContracts())).toEqual([]);
    // Three questions about two accounts made two requests, and the contracts, which have no
    // address, made none.
    expect(sent).toHaveLength(2);
    // A change of company makes the kept answers useless: account '1' is asked for again.
    logInFor('2');
    await amountOf('1');
    expect(sent).toHaveLength(3);
  });
});

describe('opening an account', () => {
  it('offers metals apart from currencies, and takes no currency for a metal', () => {
    const programs = ['A98', 'AUD', 'RUB', 'AED', 'ag'].map(
      (currIsoCode) => new DepositProgramModel({ currIsoCode }),
    );
    // 'AUD' and 'AED' start like metal codes but land in neither group. 'ag' counts as a metal
    // although isMetalCode doesn't match it.
    expect(
      groupPrograms(programs).map(({ Title, Items }) => [Title, ...Items.map((item) => item.Currency)]),
    ).toEqual([
      ['Валютный', 'RUB'],
      ['Металлический', 'A98', 'ag'],
    ]);
  });

  // The first request has an empty body and goes out in both cases. Only the consent brings the
  // second, with the program's id 5 written as '5'.
  it.each([
    ['saves nothing without', EMPTY, [{}], 0],
    ['sends the request after', of(undefined), [{}, { progContrId: '5' }], 1],
  ])('without a code %s the consent', async (_, consent, bodies, successes) => {
    const { sent } = setUp(() => ({ id: 9, docSettings: { name: 'REQUEST_KEY', value: '0' } }), consent);
    const program = new AccountProgramItem(new DepositProgramModel({ id: 5 }));
    const opening = TestBed.inject(AccountProductsService).createDocument(program, true);
    // toArray turns a stream without values into an empty list; firstValueFrom alone would reject
    // there.
    expect(await firstValueFrom(opening.pipe(toArray()))).toHaveLength(successes);
    expect(sent.map(({ body }) => body)).toEqual(bodies);
    // Holds in both cases, so the button is released also when the user doesn't agree.
    expect(program.Loading()).toBe(false);
  });
});

describe('SMS informing', () => {
  it('changes a subscription by the id of its account, and lists only what changes', () => {
    const record = { accNumber: '407', phone: '79120000000', informType: '1', operationType: '0' };
    const accounts = [new AccountModel({ id: 7, number: '407' })];
    // The record knows its account only by the number '407'; the accounts are needed to find the
    // id 7.
    const application = new SmsInformSubscriptionModel(record).toOrderRequisites(accounts);
    application.Action = SmsInformAction.Change;
    // Phone and operation type are set to their old values, so the frequency is the only
    // difference and the table below has just one 'Изменить на' row.
    application.NewPhone = application.OldPhone;
    application.NewOperationType = application.OldOperationType;
    application.NewInformType = SmsInformFrequency.Hour;
    const dto = application.toDto();
    expect(dto).toMatchObject({ accId: '7', commissionAccId: '7', oldInformType: '1', newInformType: '2' });

    const stored = new SmsInformApplicationModel();
    stored.fromDto({ ...dto, actions: ['create', 'update', 'delete'] });
    const rows = stored.createDetailsTable()[0].Body as DocumentDetailRow[];
    expect(rows.map(({ Title, Body }) => [Title, Body])).toEqual([
      ['Счет SMS-информирования', undefined],
      ['Вид информирования', 'Один раз в день'],
      ['Изменить на', 'Один раз в час'],
    ]);
    // Of the three actions that came with the document only deleting is left.
    expect(stored.Actions).toEqual(['delete']);

    // A new subscription has nothing to replace, so no key with an old value may be written.
    stored.Action = SmsInformAction.On;
    expect(Object.keys(stored.toDto()).filter((key) => key.startsWith('old'))).toEqual([]);
  });

  it('has no subscriptions where the bank lacks the address, and fails on other errors', async () => {
    // The answer reads this variable at each request, so changing it changes the next failure. The
    // second question has to reach the answer again, which also shows that the empty list after a
    // 404 isn't kept.
    let StatusCode = 404;
    setUp(() => {
      throw Object.assign(ErrorModel.create('Сбой'), { StatusCode });
    });
    const ask = () => firstValueFrom(TestBed.inject(SmsInformService).getSmsInformAccounts());
    expect(await ask()).toEqual([]);
    StatusCode = 500;
    await expect(ask()).rejects.toMatchObject({ StatusCode: 500 });
  });
});
