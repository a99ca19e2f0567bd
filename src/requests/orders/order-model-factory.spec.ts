/*
 * Tests the order models through `OrderModelFactory`, the way a record passes through them: made
 * by kind, filled by `fromDto`, then shown or written. The `read` helper does the first two steps
 * and `show` flattens a row to text, so most cases are rows of plain data. The groups check titles
 * and details, the actions on offer, the written body and the masking of secret words.
 */
import { maskSecrets } from '@/core/http';
import { DocumentDetailRow, DocumentType, MoneyBody } from '@/documents';
import { OrderModelFactory } from './order-model-factory';

/**
 * Returns a model already filled. Without a record it has just its kind, which is enough for the
 * cases about defaults.
 */
function read(docType: DocumentType, record: object = {}) {
  const order = new OrderModelFactory().createModel(docType);
  order.fromDto({ docType, ...record });
  return order;
}

/** "title: value", with the rows of a block in brackets and a look-up as its name and id. */
function show({ Title, Body, LoadExtraOptions }: DocumentDetailRow): string {
  // Comes first because a look-up row is given an id and no body. `{ accNumberById: '5' }` shows
  // as 'accNumberById 5'.
  if (LoadExtraOptions) {
    return `${Title}: ${Object.entries(LoadExtraOptions).flat().join(' ')}`;
  }
  // The body of a block is a list of rows, so the function calls itself for them.
  if (Array.isArray(Body)) {
    return `${Title} [${Body.map(show).join('; ')}]`;
  }
  // A body that is neither a list nor a string is taken as money, and its amount is shown
  // unformatted: 10.5 gives '10.5 ₽'.
  return `${Title}: ${typeof Body === 'string' ? Body : `${(Body as MoneyBody).amount} ₽`}`;
}

/**
 * The same `accId` of 5 shows as an account in some kinds and as a card in others, so the look-up
 * name in the text matters.
 */
const account = 'Номер расчетного счета: accNumberById 5';
const card = 'Номер карты: cardNumberById 5';
/**
 * The two ids differ so that a case can tell which package a row names: the old one when switching
 * off, the new one when switching on, both when changing.
 */
const packages = { accId: 5, servicePackageIdOld: 1, servicePackageIdNew: 2 };
const employee = { surname: 'Орлов', name: 'Иван', patronymicName: 'Ильич', cardType: 'МИР' };

// A case gives the kind, the record, the title and the text inside the data block. An empty last
// string means no table at all. Codes come as numbers in some records and as strings in others,
// and both must be understood. The `blockReason` of 9 has no caption, so that case expects the
// card row alone.
it.each<[DocumentType, object, string, string]>([
  [
    'partial_deposit_return',
    { amount: '10.5', accNumber: '421' },
    'Заявление о частичном возврате депозита',
    'Сумма: 10.5 ₽; Депозитный счёт: 421',
  ],
  [
    'request_nso',
    { accId: 5, dateStart: '2024-01-10', dateEnd: '2024-04-09', rate: '7.5' },
    'Заявка на неснижаемый остаток',
    `${account}; Срок в днях: 90; Процентная ставка: 7,50%`,
  ],
  [
    'directive_credit_tranche',
    { issueDate: '2025-03-05', creditDocNumber: 'КЛ-1' },
    'Заявка на транш',
    'Дата выдачи транша: 05.03.2025; Кредитная линия: КЛ-1',
  ],
  [
    'service_package_request',
    { ...packages, actionChoice: 0 },
    'Заявка на отключение пакета услуг',
    `${account}; Наименование пакета: rkoNameByPackageId 1`,
  ],
  [
    'service_package_request',
    { ...packages, actionChoice: '1' },
    'Заявка на подключение пакета услуг',
    `${account}; Наименование пакета: rkoNameByPackageId 2`,
  ],
  [
    'service_package_request',
    { ...packages, actionChoice: '2' },
    'Заявка на изменение пакета услуг',
    `${account}; Наименование пакета: rkoNameByPackageId 1; Изменить на: rkoNameByPackageId 2`,
  ],
  ['request_kontur_focus_on', { accId: 5 }, 'Заявление на подключение услуги «Проверка контрагентов»', ''],
  [
    'salary_employee_card_req',
    { employees: employee },
    'Заявка на выпуск карт сотрудникам',
    'Сотрудник: Орлов Иван Ильич (МИР)',
  ],
  [
    'salary_employee_card_req',
    { employees: [employee, { surname: 'Ким' }] },
    'Заявка на выпуск карт сотрудникам',
    'Сотрудник 1: Орлов Иван Ильич (МИР); Сотрудник 2: Ким',
  ],
  [
    'open_acc_card_request',
    { businessCardAcc: 'новый', cardType: 'Classic' },
    'Заявление на открытие карточного счета',
    'Счет для зачисления средств с использованием бизнес-карты: Новый',
  ],
  [
    'card_block_request',
    { accId: 5, blockAction: 0, blockReason: 2 },
    'Заявление на блокировку карты',
    `${card}; Причина блокировки: Блокировка карты при утере`,
  ],
  [
    'card_block_request',
    { accId: 5, blockAction: '1', blockReason: 9 },
    'Заявление на разблокировку карты',
    card,
  ],
  ['card_expense_limit', { limitAction: 2 }, 'Заявление на восстановление лимитов по карте', ''],
  [
    'reopen_card_request',
    { reason: '4', isNewPin: false },
    'Заявление на перевыпуск карты',
    'Причина перевыпуска: Смена/утрата PIN; С новым PIN: Нет',
  ],
  [
    'card_auto_reissue_request',
    { isAutoReissue: 'true' },
    'Заявление на изменение автоматического перевыпуска карты',
    'Действие: Отключить',
  ],
  [
    'close_acc_card_request',
    { accId: 5 },
    'Заявка на закрытие карточного счета',
    'Карточный счет: accNumberById 5',
  ],
  [
    'cash_order',
    { amount: 500, issueDate: '2025-03-05', officeCode: '0123' },
    'Заявка на получение наличных средств',
    'Сумма: 500 ₽; Дата получения: 05.03.2025; Офис получения: branchByAbsCode 0123',
  ],
  ['acquiring_contract', {}, 'Заявка', ''],
])('%s %j has its title and details', (kind, record, title, rows) => {
  const order = read(kind, record);
  expect([order.IsOrder, order.Title]).toEqual([true, title]);
  // When there are rows, an empty signature block follows the data block; without rows the base
  // table is empty too.
  expect(order.createDetailsTable().map(show)).toEqual(rows ? [`Данные [${rows}]`, 'Подпись []'] : []);
});

// The second card has an amount of 0, which must leave out its sum row, while '1 000,5' must be
// read as 1000.5.
it('the cards that get money stand between the account and the signatures, the last one first', () => {
  const cards = [1, 2].map((id) => ({
    cardId: id,
    cardVerifyDigits: `*${id}`,
    amount: id === 1 ? '1 000,5' : 0,
  }));
  const order = read('corp_card_acc_repl', { accNumber: '407', cards });
  expect(order.createDetailsTable().map(show)).toEqual([
    'Данные [Счет списания: 407]',
    'Корпоративная карта [Номер карты: *2]',
    'Корпоративная карта [Номер карты: *1; Сумма зачисления: 1000.5 ₽]',
    'Подпись []',
  ]);
  // The digits are gone from the written cards. `toEqual` ignores undefined members, so the second
  // card passes whether its amount is missing or undefined.
  expect(order.toDto()['cards']).toEqual([{ cardId: '1', amount: '1000.5' }, { cardId: '2' }]);
});

// The second value lists the actions left over from the four that `read` is given, in the order
// they were sent. An empty string means that none is left.
it.each<[DocumentType, string]>([
  ['early_deposit_return', 'create update print request_cancel'],
  ['request_nso', 'print request_cancel'],
  ['directive_credit_tranche', 'request_cancel'],
  ['open_acc_card_request', 'print'],
  ['open_card_request', ''],
  ['card_close_request', ''],
  ['cash_order', 'create print request_cancel'],
])('%s offers "%s"', (kind, offered) => {
  const actions = ['create', 'update', 'print', 'request_cancel'];
  expect(read(kind, { actions }).Actions.join(' ')).toBe(offered);
});

describe('the body of an order', () => {
  // Some bodies carry today's date, so the clock is fixed at 1 January 2025; months count from 0.
  // The real clock comes back after each test.
  beforeEach(() => void vi.useFakeTimers({ now: new Date(2025, 0, 1) }));
  afterEach(() => vi.useRealTimers());
  // Sent for an owner who isn't a resident. The cases below expect a missing `ownerIsResident` to
  // be written as 'false' with these fields kept, and a true one to drop them.
  const migrant = { ownerMigrCardNum: '4617', ownerMigrCardEndDate: '2026-01-01' };

  // A case gives the kind, the record, the members that the body must have and the keys that it
  // must not have. `toMatchObject` lets other members pass, so the last list is what catches
  // unwanted ones.
  it.each<[DocumentType, object, object, string[]]>([
    [
      'early_deposit_return',
      { accNumber: '421' },
      { accNumber: '421' },
      ['amount', 'endAccId', 'ignoreWarnings'],
    ],
    [
      'request_nso',
      { dateStart: '2024-01-10', dateEnd: '2024-04-09', rate: 12 },
      { dateStart: '2025-01-01', dateEnd: '2025-04-01', rate: '12' },
      [],
    ],
    ['service_package_request', { actionChoice: '0' }, { actionChoice: 0 }, ['accId']],
    [
      'salary_package_req',
      { wageFund: '300.50', docDate: '2020-02-02', accOfficeCode: '01' },
      { wageFund: '300.5', docDate: '2025-01-01', accOfficeCode: '01' },
      ['phone'],
    ],
    [
      'salary_employee_card_req',
      { employees: { factAddrZip: '109004', docdate: '2010-05-14' } },
      { employees: [{ factAddrZip: '109004', docdate: '2010-05-14' }] },
      [],
    ],
    [
      'open_card_request',
      { ...migrant, docDate: '2020-02-02' },
      { ...migrant, ownerIsResident: 'false' },
      ['docModule', 'docType', 'docDate'],
    ],
    [
      'open_card_request',
      { ...migrant, ownerIsResident: true },
      { ownerIsResident: 'true' },
      Object.keys(migrant),
    ],
    ['close_acc_card_request', { accId: 77 }, { accId: '77' }, ['closeDate', 'isNewPin']],
    ['card_block_request', { blockAction: 0, cardSumDay: 5 }, { blockAction: '0' }, ['cardSumDay']],
    [
      'card_expense_limit',
      { cardSumDay: 0, totalOperationMonth: '9', description: '' },
      { cardSumDay: '0', totalOperationMonth: '9' },
      ['description', 'accSumDay'],
    ],
    ['cash_order', { officeCode: '0123' }, { officeCode: '0123', issueDate: '' }, []],
  ])('%s %j', (kind, record, written, absent) => {
    const order = read(kind, record);
    // A second body says no more than the first.
    order.toDto();
    // Going through JSON removes undefined members, so the check sees the keys that would really
    // be sent.
    const body = JSON.parse(JSON.stringify(order.toDto())) as object;
    expect(body).toMatchObject(written);
    // Comparing the leftover keys with an empty list makes a failure name them.
    expect(absent.filter((key) => key in body)).toEqual([]);
  });

  it('keeps its code words out of the log', () => {
    const bodies = [
      read('open_card_request', { ownerSecretWord: 'ландыш' }),
      read('card_secret_word_request', { secretWord: 'ландыш' }),
      read('salary_employee_card_req', { employees: { secretWord: 'ландыш' } }),
    ].map((order) => order.toDto());
    // Makes sure that the word is in each of the three bodies first; otherwise the masking check
    // below could pass with nothing to mask.
    expect(JSON.stringify(bodies).match(/ландыш/g)).toHaveLength(3);
    expect(JSON.stringify(maskSecrets(bodies))).not.toContain('ландыш');
  });
});
