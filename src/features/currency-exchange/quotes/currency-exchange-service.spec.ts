/*
 * Checks how the exchange service turns the bank's answers into rates, quotes and terms, and what
 * it makes of refusals. No real server is asked: a test puts a value in the shared answer, calls
 * the service and compares the first value its stream delivers. The recorded requests show what
 * was sent. Settings, requests and service are set up anew before each test, but the answer isn't,
 * so each test sets its own before it asks for anything.
 */
import { TestBed } from '@angular/core/testing';
import { differenceInCalendarDays } from 'date-fns';
import { firstValueFrom as read } from 'rxjs';
import { TestRequests, logInFor } from '@/testing';
import { CurrencyExchangeService } from './currency-exchange-service';
import { CurrencyExchangeSettings } from './currency-exchange-settings';

const refusal = { errorCode: '5204', errorText: 'Нет' };

let answer: unknown;
let requests: TestRequests;
let service: CurrencyExchangeService;

beforeEach(() => {
  // The settings are one shared instance, so a path that one test switches off would stay off in
  // the next.
  CurrencyExchangeSettings.Instance.resetOptions();
  // The function reads the variable at the time of the request, so a test can change the answer
  // between two calls.
  requests = new TestRequests(() => answer);
  TestBed.configureTestingModule({ providers: requests.providers });
  logInFor('1');
  service = TestBed.inject(CurrencyExchangeService);
});

it('asks nothing where the path is switched off, and puts the prefix before the others', async () => {
  CurrencyExchangeSettings.setOptions({ endpoints: { getCurrRate: '', prefix: 'fx' } });
  answer = { result: 'true' };
  const off = [
    service.getCurrRate({}),
    service.getCurrPair(),
    service.getCurrPairPrime(),
    service.getCurrRatePrime({}),
  ];
  expect(await Promise.all(off.map((stream) => read<unknown>(stream)))).toEqual([null, null, null, null]);
  expect(await read(service.getRateValidity({}))).toBe(true);
  // Five calls leave one request: the four rate operations all hang on the path of getCurrRate,
  // which is empty here.
  expect(requests.sent.map(({ url }) => url)).toEqual([expect.stringMatching(/[a-z]\/fx\/rate_validity$/)]);
});

it('finds the selling rate in the pair with the ruble, not in a cross pair', async () => {
  // The cross pair 840 to 978 stands first on purpose: a search by base 840 alone would take its
  // 0.92 for the selling rate instead of 91.9. Both 810 and 643 have to count as the ruble, and
  // 156 has no reverse pair, so its selling rate is zero.
  answer = {
    currencyPairList: [
      { curBase: '840', curValue: '978', course: '0.92' },
      { curBase: '810', curValue: '840', course: '93,1' },
      { curBase: '840', curValue: '643', course: '91.9' },
      { curBase: '643', curValue: '156', course: 12.8 },
    ],
  };
  expect(await read(service.getCurrPair())).toEqual([
    { CurrencyCode: '840', CourseBuy: '93.1000', CourseSell: '91.9000' },
    { CurrencyCode: '156', CourseBuy: '12.8000', CourseSell: '0.0000' },
  ]);
});

it.each([
  [
    { success: 'true', direction: 'DIRECT', price: '92,5' },
    { IsError: false, IsDirect: true, Rate: 92.5 },
  ],
  [
    { success: 'false', userMessage: 'Мало' },
    { IsError: true, Message: 'Мало' },
  ],
  [{ success: true, direction: 'NO_VALUE' }, { IsError: true }],
  [refusal, { IsError: true, Message: expect.stringContaining('Ошибка при получении курса') }],
])('reads the quote %j', async (sent, quote) => {
  answer = sent;
  expect(await read(service.getCurrRatePrime({}))).toMatchObject(quote);
});

it('takes no refusal for an answer', async () => {
  answer = refusal;
  // Here the refusal reaches the caller as an error; the three calls below turn it into false or
  // null.
  await expect(read(service.getCurrPairPrime())).rejects.toMatchObject({ ErrorText: 'Нет' });
  expect(await read(service.checkPreferredRate({}))).toBe(false);
  expect(await read(service.getDealDate({}))).toBeNull();
  expect(await read(service.getCommissionPrime({}))).toBeNull();
});

it('reads the terms of a deal', async () => {
  // One answer serves three operations, since each model picks out only the fields it knows.
  answer = { code: '0', date: '2030-03-05T10:00:00', commissionAmountNatCurr: '92.50', valueDate: 'SPOT' };
  expect(await read(service.getDealDate({}))).toMatchObject({ Time: '10:00', SettlementDate: '05.03.2030' });
  expect(await read(service.getCommissionPrime({}))).toMatchObject({
    ShowCommissionAmount: false,
    ShowCommissionAmountNatCurr: true,
  });
  const policy = await read(service.getRateFromPolicy('7'));
  // SPOT stands for two days, and counting calendar days leaves the time of day out of the
  // comparison.
  expect(differenceInCalendarDays(policy!.OrderValidity!, new Date())).toBe(2);
});

it('keeps the settings for one company, and no failure', async () => {
  answer = refusal;
  expect(await read(service.getSettings())).toEqual([]);
  answer = { docSettings: { name: 'A' } };
  await read(service.getSettings());
  // The new answer must not show up for company 1, whose settings 'A' are already kept; company 2
  // has nothing kept and gets 'B'.
  answer = { docSettings: { name: 'B' } };
  expect(await read(service.getSettings())).toEqual([{ name: 'A' }]);
  logInFor('2');
  expect(await read(service.getSettings())).toEqual([{ name: 'B' }]);
});
