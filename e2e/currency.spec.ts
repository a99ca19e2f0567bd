import type { Locator, Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import type { RunningBank } from '../bank/server.ts';
import { Accounts } from '../bank/products/accounts.ts';
import { Templates } from '../bank/templates/templates.ts';
import { choose, press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { open } from './pay.ts';
import { typeCode } from './phone.ts';
import { expect, test } from './test.ts';

const conversion = 'GET rest/corp/conversion';
const closed = new Answer(200, { errorCode: '3024', errorText: 'Биржа закрыта' });

/** Those that the test has made: the bank's first ones have lower ids. */
const documentsOf = (bank: RunningBank, kind: string) =>
  filed(bank).filter(({ docType, id }) => docType === kind && Number(id) > 500_000);

/** The balance of the company's first account in this currency. */
function balance(bank: RunningBank, currency: string): number {
  const accounts = bank.get(Accounts);
  return accounts.balance(accounts.accounts.find((account) => account.currency === currency)!);
}

const sendButton = (page: Page) => page.getByRole('button', { name: 'Подписать и отправить' });

/** A field of money puts the caret at its end when it takes the focus. */
async function retype(field: Locator, text: string): Promise<void> {
  await field.focus();
  await field.fill(text);
}

/** Signs what the form holds, once the dialog has named it. */
async function sign(page: Page, bank: RunningBank, subject: RegExp): Promise<void> {
  await pressAction(page, 'Подписать и отправить');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await expect(page.getByRole('dialog', { name: 'Подтверждение операции' })).toContainText(subject);
  await typeCode(page, bank);
}

async function openInHistory(page: Page, row: RegExp): Promise<void> {
  await openInApp(page, '/cabinet/documents');
  await page.getByRole('button', { name: row }).first().click();
}

async function findBank(page: Page, typed: string, name: string): Promise<void> {
  await page.getByRole('combobox', { name: 'SWIFT-код банка', exact: true }).click();
  const sheet = page.getByRole('dialog', { name: 'SWIFT-код банка' });
  await sheet.getByRole('combobox').fill(typed);
  await sheet.getByRole('option', { name }).click();
  await expect(sheet).toBeHidden();
}

async function fillExchange(page: Page, from: string, to: string): Promise<void> {
  await choose(page, 'Валюта', 'USD');
  await choose(page, 'Счёт списания', from);
  await choose(page, 'Счёт зачисления', to);
  await page.getByLabel('ФИО ответственного лица').fill('Иванова Анна');
  await page.getByLabel('Номер телефона ответственного лица').fill('9161234567');
}

test.beforeEach(async ({ page, bank }) => {
  bank.get(Documents).processing = 0;
  await logIn(page);
});

test('dollars go abroad from an empty form, and the transfer is repeated and edited', async ({
  page,
  bank,
}) => {
  test.slow();
  await open(page, 'Валютный');
  await page.getByLabel('Наименование получателя').fill('NORD SEEDS GMBH');
  await choose(page, 'Страна', 'GERMANY');
  await page.getByLabel('Город').fill('Hamburg');
  await page.getByLabel('Адрес', { exact: true }).fill('Hafenstrasse 4');
  await page.getByLabel('Номер счёта или IBAN').fill('DE89 3704 0044 0532 0130 00');
  await findBank(page, 'HNSADEHHXXX', 'Hansa Handelsbank');
  await choose(page, 'Счёт списания', 'долларах');
  await choose(page, 'Счет списания комиссии за Валютный контроль', '*4821');
  await page.getByLabel('Сумма списания').fill('1200,55');
  await page.getByRole('textbox', { name: 'Назначение платежа' }).fill('INVOICE 7');
  await choose(page, 'Комиссия', 'За счет получателя');
  await page.getByLabel('ФИО ответственного лица').fill('Anna Ivanova');
  await page.getByLabel('Телефон ответственного лица').fill('9161234567');
  await expect(sendButton(page)).toBeEnabled();

  // A prepayment needs its term; a payment for delivered goods doesn't.
  await choose(page, 'Код валютной операции', '11100');
  await expect(sendButton(page)).toBeDisabled();
  await choose(page, 'Код валютной операции', '11200');
  await page.getByLabel('Уникальный номер контракта').fill('261200011481000021');
  await sign(page, bank, /NORD SEEDS GMBH.*1\s200,55\s?\$/);
  await closeMessage(page, 'Платеж отправлен в банк.');
  await expect(page.getByRole('heading', { name: 'Платёж исполнен' })).toBeVisible();
  await expect(page.getByRole('region', { name: 'Операция' })).toContainText(/-\s1\s200,55\s?\$/);
  expect(balance(bank, 'USD')).toBe(17_220);

  await openInHistory(page, /NORD SEEDS GMBH.*1\s200.*Исполнен/);
  await press(page, 'Детали операции');
  await expect(page.getByText('Германия')).toBeVisible();
  await page.locator('accordion-item').getByRole('button', { name: 'Повторить операцию' }).click();
  await retype(page.getByLabel('Сумма списания'), '300');
  await pressAction(page, 'Сохранить');
  await closeMessage(page, 'Платеж сохранен для дальнейшего подписания.');
  await expect(page.getByRole('heading', { name: 'Платёж на подписи' })).toBeVisible();

  await openInHistory(page, /NORD SEEDS GMBH.*300/);
  await page.getByRole('button', { name: /Редактировать|Изменить/ }).click();
  await expect(page.getByLabel('Уникальный номер контракта')).toHaveValue('26120001/1481/0000/2/1');
  await retype(page.getByLabel('Сумма списания'), '310');
  await pressAction(page, 'Сохранить');
  await closeMessage(page, 'Платеж сохранен для дальнейшего подписания.');
  expect(documentsOf(bank, 'doc_platpor_curr')).toMatchObject([
    { payAmount: 310, status: 'new', corrBankSwift: 'HNSADEHH', corrCountryCode: '276' },
    {
      payAmount: 1200.55,
      status: 'end',
      corrAccNumber: 'DE89370400440532013000',
      corrBankSwift: 'HNSADEHH',
    },
  ]);
});

test('an empty purpose says whole what it takes, also in doubled text', async ({ page }) => {
  await open(page, 'Валютный');
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  await page.setViewportSize({ width: 320, height: 700 });
  const purpose = page.getByRole('textbox', { name: 'Назначение платежа' });
  await expect(purpose).toHaveAttribute('placeholder', 'Без русских букв');
  const rest = () => purpose.evaluate((area) => area.scrollHeight - area.clientHeight);
  await expect.poll(rest).toBeLessThanOrEqual(0);
});

test('a template and a deposit fill the form by their addresses', async ({ page, bank }) => {
  const accId = bank.get(Accounts).accounts.find(({ currency }) => currency === 'EUR')!.id;
  const transfer = { docType: 'doc_platpor_curr', accId, payAmount: 75, corrFullname: 'HOLLAND BULBS BV' };
  const id = bank.get(Templates).create('1001', { name: 'Луковицы' }, transfer);
  await openInApp(page, `/cabinet/operations/payment-order-curr/template/${id}`);
  await expect(page.getByLabel('Наименование получателя')).toHaveValue('HOLLAND BULBS BV');
  await expect(page.getByLabel('Сумма списания')).toHaveValue('75,00');

  await openInApp(page, '/cabinet/operations/payment-order-curr?tgtId=4001');
  await expect(page.getByLabel('Номер счёта или IBAN').last()).toHaveValue(/^42103/);
});

test('a bank search that failed says so and can be tried again, and Enter waits for what it finds', async ({
  page,
  bank,
}) => {
  await open(page, 'Валютный');
  await page.getByRole('combobox', { name: 'SWIFT-код банка', exact: true }).click();
  const sheet = page.getByRole('dialog', { name: 'SWIFT-код банка' });
  const mend = bank.disturb('GET public/json', { answer: new Answer(500) });
  await sheet.getByRole('combobox').fill('GUL');
  await expect(sheet).toContainText('справочник не ответил');
  mend();
  await sheet.getByRole('combobox').fill('GULF');
  await sheet.getByRole('combobox').press('Enter');
  await expect(sheet.getByRole('option', { name: 'Gulf Exchange Bank' })).toBeVisible();
  await sheet.getByRole('combobox').press('Enter');
  await expect(sheet).toBeHidden();
  await expect(page.getByText('Gulf Exchange Bank')).toBeVisible();
});

test('currency is bought for the rubles that belong to the amount, however late an answer is', async ({
  page,
  bank,
}) => {
  test.slow();
  await open(page, 'Покупка валюты');
  await fillExchange(page, '*4821', 'долларах');
  const [amount, rubles] = [page.getByLabel('Сумма в валюте'), page.getByLabel('Сумма в рублях')];

  bank.disturb(conversion, { answer: new Answer(500), times: 1 });
  await amount.fill('5');
  await expect(page.getByText('Не удалось получить курс')).toBeVisible();
  await expect(sendButton(page)).toBeDisabled();
  await press(page, 'Повторить');
  await expect(rubles).toHaveValue('462,50');

  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  await page.route(/conversion.*amount=10&/, (route) => held.then(() => route.continue()));
  await retype(amount, '10');
  await expect(rubles).toHaveValue('');
  await expect(sendButton(page)).toBeDisabled();
  await retype(amount, '100');
  await expect(rubles).toHaveValue('9 250,00');
  release();
  await expect(page.getByText(/1,00\s?\$ - 92,50/)).toBeVisible();

  await sign(page, bank, /покупку валюты.*9\s250,00\s?₽/);
  await closeMessage(page, 'Документ отправлен в банк.');
  await expect(page).toHaveURL(/cabinet\/main/);
  expect([balance(bank, 'RUR'), balance(bank, 'USD')]).toEqual([1_275_100.2, 18_520.55]);
  await expect(page.getByText(/1\s275\s100/).first()).toBeVisible();
});

test('after a refusal an exchange has the rate that holds now', async ({ page, bank }) => {
  await open(page, 'Покупка валюты');
  await fillExchange(page, '*4821', 'долларах');
  bank.disturb(conversion, { answer: new Answer(200, { amount: '900.00', rate: '90.0000' }), times: 1 });
  await page.getByLabel('Сумма в валюте').fill('10');
  const rubles = page.getByLabel('Сумма в рублях');
  await expect(rubles).toHaveValue('900,00');
  await pressAction(page, 'Подписать и отправить');
  await closeMessage(page, 'Сумма в рублях не соответствует курсу банка');
  await expect(rubles).toHaveValue('925,00');
  await sign(page, bank, /925,00/);
  await closeMessage(page, 'Документ отправлен в банк.');
});

test('currency is sold though its sending is refused at first, and the order is repeated from the history', async ({
  page,
  bank,
}) => {
  await open(page, 'Продажа валюты');
  await page.getByLabel('Сумма в валюте').fill('200');
  await fillExchange(page, 'долларах', '*4821');
  bank.disturb('PUT rest/corp/document/send', { answer: closed, times: 1 });
  await sign(page, bank, /продажу валюты.*200,00\s?\$/);
  await closeMessage(page, 'Биржа закрыта');
  await pressAction(page, 'Отправить');
  await closeMessage(page, 'Документ отправлен в банк.');
  expect([balance(bank, 'RUR'), balance(bank, 'USD')]).toEqual([1_302_850.2, 18_220.55]);

  await openInHistory(page, /Поручение на продажу валюты/);
  await press(page, 'Детали операции');
  await expect(page.locator('history-item-detail-table')).toContainText(/200,00\s?\$.*18\s500,00\s?₽/);
  await page.getByRole('button', { name: /Повторить/ }).click();
  await expect(page.getByLabel('Сумма в рублях')).toHaveValue('18 500,00');
  await expect(sendButton(page)).toBeEnabled();
});

test('the kit fills in a saved beneficiary and names the hour of the currency', async ({ page }) => {
  await openInApp(page, '/cabinet/kit/currency-transfer');
  await choose(page, 'Наименование получателя', 'HOLLAND BULBS BV');
  await expect(page.getByLabel('Город')).toHaveValue('Lisse');
  await choose(page, 'Счёт списания', 'евро');
  await expect(page.getByText('до 14:30 (МСК)')).toBeVisible();
});
