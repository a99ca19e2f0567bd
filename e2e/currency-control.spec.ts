import type { Locator, Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { Ledger } from '../bank/core/ledger.ts';
import { transitAccount } from '../bank/currency-control/transit.ts';
import { Attachments } from '../bank/documents/attachments.ts';
import type { RunningBank } from '../bank/server.ts';
import { choose, press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { loseAnswer, saveAgain } from './lose-answer.ts';
import { confirmBySms } from './phone.ts';
import { expect, test } from './test.ts';

const section = '/cabinet/currency-control';
const contract = '250400120881000011';
const file = { name: 'contract.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') };

const form = (page: Page) => page.locator('vn-document-form-frame');
const group = (page: Page, name: string) => page.getByRole('group', { name, exact: true });
const tick = (page: Page, name: string) => form(page).getByText(name, { exact: true }).click();

async function type(within: Page | Locator, values: Record<string, string>): Promise<void> {
  for (const [name, value] of Object.entries(values)) {
    await within.getByRole('textbox', { name, exact: true }).fill(value);
  }
}

/** Without the bank's first documents, whose ids are lower. */
function madeNow(bank: RunningBank, kind: string) {
  return filed(bank, kind).filter(({ id }) => Number(id) > 500_000);
}

async function signAndSend(page: Page, bank: RunningBank): Promise<void> {
  await pressAction(page, 'Отправить заявку');
  await confirmBySms(page, bank);
}

async function leaveForm(page: Page, text: RegExp): Promise<void> {
  await expect(page.getByText(text)).toBeVisible();
  await expect(page).toHaveURL(/currency-control\/documents$/);
  await page.getByRole('dialog').getByRole('button').last().click();
  await expect(form(page)).toHaveCount(0);
}

async function fillRegistration(page: Page, of: string, currency: string): Promise<void> {
  await type(page, { Наименование: 'ALMATY FLORA LLP' });
  await choose(page, 'Страна', 'Казахстан');
  await type(page, { 'Дата завершения обязательств': '31.12.2030', [`Дата подписания ${of}`]: '02.03.2024' });
  await choose(page, currency, 'EUR');
  await type(page, { 'Сумма обязательств': '125000,50' });
  await form(page).locator('input[type=file]').setInputFiles(file);
  await choose(page, 'ФИО ответственного лица', 'Соколова Мария Петровна');
}

async function fillTransitRest(page: Page): Promise<void> {
  await choose(page, 'Контракты', 'GREEN FIELDS');
  await type(page, {
    'ФИО ответственного лица': 'Иванова Анна',
    'Номер телефона ответственного лица': '9161234567',
  });
}

interface Application {
  kind: string;
  entry: string;
  path: string;
  fill(page: Page): Promise<void>;
  /** Some of what the bank gets. */
  body: Record<string, unknown>;
  /** Its row in the list, and something that its details tell. */
  row: string;
  detail: string;
}

const applications: Application[] = [
  {
    kind: 'dealpass_contr_181',
    entry: 'Заявление о постановке контракта на учет',
    path: 'create/debit',
    fill: async (page) => {
      await tick(page, 'Без номера');
      await fillRegistration(page, 'контракта', 'Валюта контракта');
    },
    body: {
      conNumber: 'БН',
      isConNumber: true,
      conCurrenceCode: '978',
      conAmount: 125000.5,
      phone: '74956401208',
    },
    row: 'Заявление на постановку контракта на учет',
    detail: 'ALMATY FLORA LLP',
  },
  {
    kind: 'dealpass_cred_181',
    entry: 'Заявление о постановке кредитного договора на учет',
    path: 'create/credit',
    fill: async (page) => {
      await fillRegistration(page, 'кредитного договора', 'Код валюты');
      await type(page, {
        'Номер кредитного договора': 'L-7',
        'Дата (основной долг)': '01.06.2029',
        'Сумма (основной долг)': '125000',
      });
    },
    body: { contrNumber: 'L-7', paymentReturnList: [{ payDebtDate: '2029-06-01', payDebtAmount: 125000 }] },
    row: 'Заявление на постановку кредитного договора на учет',
    detail: 'L-7',
  },
  {
    kind: 'dealpass_renew_181',
    entry: 'Заявление о внесении изменений в контракт',
    path: 'renew',
    fill: async (page) => {
      await type(page, {
        'Уникальный номер контракта': contract,
        'Дата постановки контракта на учет': '10.04.2025',
      });
      await choose(page, 'Раздел ведомости', 'Учетная информация');
      await choose(page, 'Пункт раздела ведомости', 'Общие сведения');
      await type(page, {
        'Текущее значение': '250000',
        'Новое значение': '300000',
        'Основание для внесения изменений': 'Соглашение 2',
        'Дата документа': '01.10.2025',
      });
      await press(page, 'Добавить документ');
      await type(page.getByRole('group', { name: /^Документ-основание.* 2/ }), {
        'Дата документа': '02.10.2025',
      });
    },
    body: {
      dpType: '1',
      docsGroundReissue: [{ documentDate: '2025-10-01' }, { documentDate: '2025-10-02' }],
    },
    row: 'Заявление на изменение контракта',
    detail: contract,
  },
  {
    kind: 'dealpass_close_181',
    entry: 'Заявление о снятии контракта с учета',
    path: 'close',
    fill: async (page) => {
      await type(page, {
        'Уникальный номер контракта': contract,
        'Дата постановки контракта на учет': '10.04.2025',
      });
      await form(page).getByText('6.1.3 - ').click();
      await type(page, { 'ИНН резидента': '770' });
      await form(page).getByText('6.1.2 - ').click();
    },
    body: { groundCode: '6.1.2', dealPassList: { dpNum: contract, dpDate: '2025-04-10' } },
    row: 'о снятии с учета',
    detail: 'При исполнении сторонами',
  },
  {
    kind: 'inq_curr_181',
    entry: 'Сведения о валютных операциях',
    path: 'curr',
    fill: async (page) => {
      await choose(page, 'Страна банка нерезидента', 'Казахстан');
      await type(page, {
        '№ документа': '9',
        'Дата операции': '01.10.2025',
        'Дата уведомления': '02.10.2025',
      });
      await choose(page, 'Признак платежа', 'Зачисление');
      await choose(page, 'Код валютной операции', '10200');
      await choose(page, 'Валюта операции', 'USD');
      await choose(page, 'Контракты', 'GREEN FIELDS');
      await type(page, { 'Сумма операции': '8400', 'Ожидаемый срок': '01.10.2030' });
    },
    body: {
      bankCountryCode: '398',
      deal: { payCurrCode: '840', payDirection: '1', dealMode: '1', psNumber: contract },
    },
    row: 'Сведения о валютной операции',
    detail: 'Количество валютных операций',
  },
  {
    kind: 'inq_conf_181',
    entry: 'Справка о подтверждающих документах',
    path: 'conf',
    fill: async (page) => {
      await type(page, { 'Уникальный номер контракта': contract, '№ документа': 'A-15' });
      await choose(page, 'Код вида документа', '04_3');
      await choose(page, 'Валюта документа', 'USD');
      await type(page, { 'Сумма в валюте документа': '700' });
    },
    body: {
      psnumber: contract,
      confDoc: { num: '1', docCode: '04_3', currCode1: '840', amountCurrency1: 700 },
    },
    row: 'Справка о подтверждающих документах',
    detail: 'Лебедева',
  },
  {
    kind: 'doc_transit_pay_doc',
    entry: 'Распоряжение на списание средств с транзитного счета',
    path: 'transit',
    fill: async (page) => {
      await type(page, {
        'Номер уведомления о зачислении средств': '70',
        'Дата уведомления о зачислении средств': '01.10.2025',
        'Сумма уведомления': '500',
      });
      await choose(page, 'Счет списания', 'Транзитный');
      await tick(page, 'В другой банк');
      await type(page, { 'Номер счета, куда будут зачислены средства в валюте': 'KZ86125KZT5004100100' });
      await choose(page, 'SWIFT-код банка', 'CBALKZKA');
      await fillTransitRest(page);
    },
    body: { amountCredit: '500', amountSellCurr: '0', recvCurrSwift: 'CBALKZKA', accCreditSelfBnk: false },
    row: 'Распоряжение на списание средств',
    detail: 'KZ86125KZT5004100100',
  },
];

test.beforeEach(async ({ page, bank }) => {
  bank.get(Documents).processing = 0;
  await logIn(page);
  await openInApp(page, section);
  await expect(page.getByRole('heading', { name: 'Документы в банк' })).toBeVisible();
});

for (const { kind, entry, path, fill, body, row, detail } of applications) {
  test(`"${entry}" is saved, opened again as it was, sent, and stands in the list`, async ({
    page,
    bank,
  }) => {
    test.slow();
    await press(page, 'Действия');
    await press(page, entry);
    await fill(page);
    const save = () =>
      page
        .getByRole('button', { name: /^Сохранить без подпис/ })
        .first()
        .click();
    await loseAnswer(page, bank, 'curr', save);
    await leaveForm(page, /сохранен[оаы]\.$/);
    const saved = structuredClone(filed(bank, kind)[0]);
    expect(saved).toMatchObject(body);

    await openInApp(page, `${section}/${path}/update/${saved.id}`);
    await signAndSend(page, bank);
    await leaveForm(page, /отправлен[оаы] в банк\.$/);
    expect(madeNow(bank, kind)).toHaveLength(1);
    const { status, signStatus, signedBy, sentAt, ...content } = saved;
    expect([status, signStatus, signedBy, sentAt]).toEqual(['new', 0, undefined, undefined]);
    expect(filed(bank, kind)[0]).toMatchObject({ ...content, status: 'end' });

    const name = new RegExp(`^№ ${saved.docNumber} .*${row}`);
    await page.locator('vn-simple-corporate-history-list').getByRole('button', { name }).click();
    await page.getByRole('button', { name: 'Детали операции' }).click();
    await expect(page.getByText(detail).last()).toBeVisible();
  });
}

test('an overdue notice leads to its order, which sells a part and credits the rest', async ({
  page,
  bank,
}) => {
  const before = bank.get(Ledger).balance(transitAccount.number);
  await openInApp(page, '/cabinet/kit/currency-control');
  await page
    .locator('vn-sample', { hasText: '№ 57' })
    .getByRole('button', { name: 'Распоряжение на списание' })
    .click();
  await expect(page.getByText('Нарушены сроки предоставления документов')).toBeVisible();
  await tick(page, 'Часть продать/Часть зачислить');
  for (const [part, account, amount] of [
    ['Продать', '*4821', '150'],
    ['Зачислить', 'долларах', '3000'],
  ]) {
    await group(page, part).getByRole('combobox').click();
    await page.getByRole('option', { name: account }).click();
    await type(group(page, part), { 'Сумма обязательств': amount });
  }
  await fillTransitRest(page);
  await signAndSend(page, bank);
  await leaveForm(page, /отправлено в банк\.$/);
  expect(bank.get(Ledger).balance(transitAccount.number)).toBe(before - 3150);
});

test('a long form leads to its first fault', async ({ page }) => {
  await openInApp(page, `${section}/create/credit`);
  await type(page, { Наименование: 'ALMATY FLORA LLP' });
  // Far below the fault, and only once the page has come to rest.
  await tick(page, 'Оценочные данные');
  await page.getByRole('button', { name: 'Отправить заявку' }).click({ force: true });
  await expect(page.getByRole('combobox', { name: 'Страна', exact: true })).toBeFocused();
});

test('a notice that can’t be read is a failure, and an unregistered contract leads back to the list', async ({
  page,
  bank,
}) => {
  const mend = bank.disturb('GET rest/corp/document/fordates', { answer: new Answer(500, {}) });
  await openInApp(page, `${section}/curr/new?receiptId=${filed(bank, 'receipt_non_residents')[0].id}`);
  const retry = form(page).getByRole('button', { name: 'Повторить' });
  await expect(retry).toBeVisible();
  mend();
  await retry.click();
  await expect(page.getByRole('combobox', { name: 'Валюта операции' })).toContainText('RUB');

  await openInApp(page, `${section}/conf/new?contractId=8103`);
  await expect(page).toHaveURL(/currency-control\/documents$/);
});

test('a form whose dictionaries didn’t come fails, and doesn’t open with nothing to choose', async ({
  page,
  bank,
}) => {
  const mend = bank.disturb('GET public/json', { answer: new Answer(500, {}) });
  await openInApp(page, `${section}/create/credit`);
  const retry = form(page).getByRole('button', { name: 'Повторить' });
  await expect(retry).toBeVisible();
  mend();
  await retry.click();
  await choose(page, 'Страна', 'Казахстан');
});

test('a save whose answer is lost makes one certificate, and its attachment can be removed later', async ({
  page,
  bank,
}) => {
  const { kind, entry, fill } = applications.find(({ path }) => path === 'conf')!;
  await press(page, 'Действия');
  await press(page, entry);
  await fill(page);
  await form(page).locator('input[type=file]').setInputFiles(file);
  bank.disturb('POST rest/corp/curr/conf_181', { afterwards: true, answer: new Answer(504), times: 1 });
  const save = () => press(page, 'Сохранить без подписи');
  await save();
  await saveAgain(page, save);
  await leaveForm(page, /сохранена\.$/);
  expect(madeNow(bank, kind)).toHaveLength(1);

  const [{ id }] = filed(bank, kind);
  await openInApp(page, `${section}/conf/update/${id}`);
  await press(page, 'Удалить contract.pdf');
  await expect(page.getByText('Приложенные документы')).toBeHidden();
  expect(bank.get(Attachments).of(id)).toEqual([]);
});
