/*
 * Tests how statements are fetched, cached and turned into file addresses, with only the HTTP
 * service replaced by a fake. The fake replies with what `answer` holds at the time of the call
 * and notes the requested ids in `asked`. A test therefore changes the bank's reply by assigning
 * `answer` before it calls the service, and both are set anew before each test.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, throwError } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import {
  AppEnvironment,
  AppType,
  AuthType,
  BuiltInConfig,
  ClientType,
  HistorySettings,
  applySettings,
} from '@/core/settings';
import { AccountModel, CardModel } from '@/products';
import type { ProductBaseModel } from '@/products';
import { ModalService } from '@/ui/dialogs';
import { DateRange } from '@/ui/forms';
import { StatementContent, StatementFormat } from './statement-request';
import { StatementService } from './statement-service';

/**
 * The numbers are "40701" and "40702", so their last four digits, which messages show, tell the
 * accounts apart.
 */
const accounts = ['1', '2'].map(
  (id) => new AccountModel({ id, number: `4070${id}`, currency: 'RUR', info: `Счёт ${id}` }),
);

/** What the bank answers; an `ErrorModel` is a lost connection. */
let answer: object;
/** The products for whose statements the bank was asked. */
let asked: string[];

beforeEach(() => {
  AppEnvironment.init({ appType: AppType.Mobile, clientType: ClientType.Ul, authType: AuthType.Digest });
  applySettings(BuiltInConfig);
  // The service finds an account's record by `head_account_number`, not by its place in the list,
  // so the numbers have to agree with those of `accounts`.
  answer = {
    statementAnswer: accounts.map(({ Id, Number }) => ({ id: `s${Id}`, head_account_number: Number })),
  };
  asked = [];
  const get = (_: string, { params }: { params: { acc_id_list: string } }) => {
    asked.push(params.acc_id_list);
    return answer instanceof ErrorModel ? throwError(() => answer) : of({ Data: answer });
  };
  TestBed.configureTestingModule({ providers: [{ provide: requestService, useValue: { get } }] });
});

const print = (PrintType = StatementFormat.Pdf, Sign = false) =>
  firstValueFrom(
    TestBed.inject(StatementService).printStatements({
      Products: accounts,
      DateRange: new DateRange({ from: '2026-11-01', to: '2026-11-30' }),
      PrintType,
      Sign,
      PrintMode: StatementContent.WithLines,
    }),
  );

it('prints what the bank has made for each account', async () => {
  // The print address carries the ids of statements, parted by commas. The bookkeeping format
  // below skips the question to the bank and carries the accounts' own ids, parted by ";".
  expect(await print()).toMatch(/print\/stm_pdf\?print_mode=with_lines&doc_ids=s1,s2$/);
  expect(await print(StatementFormat.OneCV2)).toMatch(
    /1_02\?acc_id_list=1;2&begin_date=2026-11-01&end_date=2026-11-30$/,
  );
});

it('says which account is missing in the file, and why', async () => {
  const showAttention = vi.spyOn(TestBed.inject(ModalService), 'showAttention').mockReturnValue(null!);
  await print();
  expect(showAttention).not.toHaveBeenCalled();
  // A lone object instead of a list has to work as well. Account 2 has no record in it, so its
  // statement comes without an id.
  answer = {
    statementAnswer: { id: 's1', head_account_number: accounts[0].Number },
    errorText: 'Счет <закрыт>',
  };
  // Printing reloads the statements; otherwise the cache could still give the full answer of the
  // first call.
  expect(await print()).toMatch(/doc_ids=s1$/);
  expect(showAttention).toHaveBeenCalledExactlyOnceWith(
    'В файле не хватает: Счёт 2 *0702. Счет &#60;закрыт&#62;',
  );
});

it('gives a card no second copy of what stands on its account', async () => {
  // The card has another id but the number of the first account, and it is the number by which
  // doubles are dropped.
  const card = new CardModel({ id: '3', number: accounts[0].Number });
  const lines = [{ id: 'line' }];
  answer = { statementAnswer: { id: 's1', head_account_number: card.Number, lines } };
  const service = TestBed.inject(StatementService);
  const range = new DateRange({ from: '2026-11-01', to: '2026-11-30' });
  const read = async (products: ProductBaseModel[]) =>
    (await firstValueFrom(service.getStatementsForProducts(products, range))).flatMap((statement) =>
      statement.Transactions.map(({ Id }) => `${statement.Product.Id} ${Id}`),
    );
  expect(await read([card])).toEqual(['3 line']);
  expect(await read([accounts[0]])).toEqual(['1 line']);
  expect(await read([...accounts, card])).toEqual(['1 line']);
  // The cache key holds the product's id, so card 3 and account 1 are asked for separately. The
  // third read finds account 1 in the cache, drops the card and asks only for "2".
  expect(asked).toEqual(['3', '1', '2']);
});

it("asks for the bank's day while the phone is still in the day before", async () => {
  // 22:30 UTC on the 20th is 01:30 on the 21st in Moscow. A start on the 21st is thus the bank's
  // today and is asked for, while the 22nd is ahead and gives an empty list.
  vi.useFakeTimers({ now: new Date('2026-11-20T22:30Z') });
  onTestFinished(() => void vi.useRealTimers());
  // What is ahead is told from the phone's own midnight.
  const count = async (from: Date) => {
    const range = new DateRange({ from, to: from });
    return (await firstValueFrom(TestBed.inject(StatementService).getStatementsForProducts(accounts, range)))
      .length;
  };
  expect(await count(new Date(2026, 10, 21))).toBe(2);
  expect(await count(new Date(2026, 10, 22))).toBe(0);
});

it('makes whole addresses without a prefix, and none without a path', async () => {
  const missing = vi
    .spyOn(HistorySettings.Instance.EndPoints, 'GetStatementsOnline1CV2', 'get')
    .mockReturnValue('');
  onTestFinished(() => missing.mockRestore());
  // Csv isn't among pdf, docx and xlsx, so it takes the custom path. The request names no
  // `SignFormat`, hence the default BINARY.
  expect(await print(StatementFormat.Csv, true)).toMatch(/corp\/print\/zip\/stm_csv_sign\?.*&format=BINARY$/);
  await expect(print(StatementFormat.OneCV2)).rejects.toMatchObject({
    ErrorText: 'Выписка в этом формате недоступна',
  });
});

// The last two cases differ in who words the failure: an empty answer gets the service's own text,
// while an `errorText` without statements is passed on as it is.
it.each([
  ['the connection is lost', ErrorModel.create('offline'), 'offline'],
  ['the bank refuses', { errorCode: '1', errorText: 'Позже' }, 'Позже'],
  ['there is none', {}, 'Выписка за указанный период отсутствует'],
  ['the bank says why there is none', { errorText: 'Счет закрыт' }, 'Счет закрыт'],
])('prints nothing when %s, and the user learns it', async (_, given, ErrorText) => {
  answer = given;
  await expect(print()).rejects.toMatchObject({ ErrorText });
});
