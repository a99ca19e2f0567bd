import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { personalAccount } from '../bank/salary/first-data.ts';
import type { RunningBank } from '../bank/server.ts';
import { choose, press, pressAction, pressEscape } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { payForest, states } from './pay.ts';
import { codeField, confirmBySms, lastCode, leaveFor, logInOnPhone, typeCode } from './phone.ts';
import { expect, test } from './test.ts';

/** Long enough to leave the page meanwhile. */
const delay = 3000;
const refusal = new Answer(200, { errorCode: '9', errorText: 'Банк отказал' });
const signing = 'POST rest/corp/document/sign';
const isUnsigned = 'Вы закрыли форму, не подписав документ. Он есть в истории.';

/** Does something that sends a request, and resolves while the bank works on it. */
async function begin(page: Page, path: string, act: () => Promise<void>): Promise<void> {
  const request = page.waitForRequest(
    (sent) => sent.method() !== 'GET' && new URL(sent.url()).pathname.includes(path),
  );
  await act();
  await request;
}

async function askForCode(page: Page): Promise<void> {
  await press(page, 'Подписать и отправить');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await expect(codeField(page)).toBeEditable();
}

const typeWrongCode = (page: Page, bank: RunningBank) =>
  codeField(page).fill(lastCode(bank) === '000000' ? '111111' : '000000');

test.beforeEach(() => test.slow());

for (const closesDialog of [false, true]) {
  const way = closesDialog ? 'through its dialog' : 'past its dialog';
  test(`who leaves a payment ${way} while a wrong code is checked finds it unsigned`, async ({
    page,
    bank,
  }) => {
    await logIn(page);
    await payForest(page);
    await askForCode(page);
    bank.disturb(signing, { delay });
    await begin(page, 'document/sign', () => typeWrongCode(page, bank));
    if (closesDialog) {
      await pressEscape(page);
      await expect(page.getByRole('dialog')).toBeHidden();
    }
    await page.goBack();
    await closeMessage(page, isUnsigned);
    expect(states(bank)).toEqual(['new']);
  });
}

test('who logs out while a payment is being signed hears that nobody knows whether it is', async ({
  page,
  bank,
}) => {
  await logInOnPhone(page, bank);
  await payForest(page);
  await askForCode(page);
  bank.disturb(signing, { delay: 10_000 });
  await begin(page, 'document/sign', () => typeCode(page, bank));
  await leaveFor(page, 31);
  await press(page, 'Выйти');
  await closeMessage(page, 'Подписан ли документ, покажет его статус');
});

for (const [end, answer, told] of [
  ['a wrong code', undefined, 'Вы ушли со страницы, поэтому операция не подтверждена.'],
  ['a refusal', refusal, 'Банк отказал'],
] as const) {
  test(`who leaves a regular payment that ends in ${end} reads that it is not set up`, async ({
    page,
    bank,
  }) => {
    await logIn(page);
    await openInApp(page, '/cabinet/template/autopay/create/900002');
    await choose(page, 'План исполнения', 'Ежедневно');
    await press(page, 'Применить');
    await expect(codeField(page)).toBeEditable();
    bank.disturb('POST rest/corp/template/plan/confirm', { delay, answer });
    await begin(page, 'plan/confirm', () => (answer ? typeCode(page, bank) : typeWrongCode(page, bank)));
    await page.goBack();
    await closeMessage(page, `График автоплатежа не сохранен Связь и интернет. ${told}`);
  });
}

test('a letter stays whose file is refused when its user has left', async ({ page, bank }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/mail');
  await press(page, 'Написать в банк');
  await page.getByLabel('Тема').fill('Выписка за год');
  await page.locator('textarea-long-form-control').getByRole('button').click();
  await page.getByRole('dialog').getByRole('textbox').fill('Просим прислать выписку.');
  await press(page, 'Готово');
  const file = { name: 'a.txt', mimeType: 'text/plain', buffer: Buffer.from('a') };
  await page.locator('input[type=file]').setInputFiles(file);
  bank.disturb('POST rest/corp/attachment', { delay, answer: refusal });
  await begin(page, 'corp/attachment', () => pressAction(page, 'Сохранить'));
  await page.goBack();
  await closeMessage(
    page,
    /Письмо "Выписка за год"\. .* сохранён\. Проверьте его файлы в сообщениях\. Банк отказал/,
  );
  expect(filed(bank, 'mail2bank')).toContainEqual(expect.objectContaining({ caption: 'Выписка за год' }));
});

test('who leaves a recall before it can be signed hears of it', async ({ page, bank }) => {
  const documents = bank.get(Documents);
  documents.processing = 300_000;
  documents.sign('1001', '490401');
  documents.send('1001', '490401');
  await logIn(page);
  await openInApp(page, '/cabinet/documents/document-info/qorsaul/doc_platpor/490401');
  await press(page, 'Отменить операцию');
  await page.getByLabel('Причина отзыва').fill('Ошибка в сумме');
  bank.disturb('GET rest/corp/crypto', { delay });
  await press(page, 'Отправить');
  await expect(page.getByRole('heading', { name: 'Подтвердите отмену операции' })).toBeVisible();
  await page.goBack();
  await closeMessage(page, 'Вы закрыли отзыв, не отправив его.');
});

for (const [end, answer, told, left] of [
  ['refuses', refusal, /Не сохранено .*Северный лес.*, 1.250,50.₽\. Банк отказал/, []],
  ['warns of', new Answer(200, { errorCode: '5001', warningText: 'Проверьте сумму' }), isUnsigned, ['new']],
] as const) {
  test(`what the bank ${end} is not taken for the next payment`, async ({ page, bank }) => {
    await logIn(page);
    await payForest(page);
    bank.disturb('POST rest/corp/velk/document/create', { delay, answer, times: 1 });
    await begin(page, 'document/create', () => press(page, 'Подписать и отправить'));
    await page.goBack();
    await openInApp(page, '/cabinet/operations/payment-order-rub');
    await closeMessage(page, told);
    expect(states(bank)).toEqual(left);
  });
}

for (const [what, url, fill, path, button, told] of [
  [
    'change of a template',
    '/cabinet/template/details/900002/edit',
    { 'Сумма перевода': '700' },
    'velk/document/create',
    'Сохранить изменения',
    /Не удалось изменить шаблон .+\. Банк отказал/,
  ],
  [
    'deletion',
    '/cabinet/documents/document-info/qorsaul/doc_platpor/490401',
    {},
    'delete/document',
    'Да, удалить',
    /Документ не удален .+\. Банк отказал/,
  ],
  [
    'employee',
    '/cabinet/salary-project/employees/edit',
    { ФИО: 'Лебедев Петр', 'Номер счета': personalAccount(900) },
    'salary_list',
    'Сохранить',
    /Сотрудник не сохранен Лебедев Петр\. Банк отказал/,
  ],
] as const) {
  test(`a refused ${what} says which one is meant when its user has left`, async ({ page, bank }) => {
    await logIn(page);
    await openInApp(page, url);
    for (const [label, text] of Object.entries(fill)) {
      await page.getByRole('textbox', { name: label }).fill(text);
    }
    if (what === 'deletion') {
      await press(page, 'Удалить');
    }
    bank.disturb(`${what === 'deletion' ? 'DELETE' : 'POST'} rest/corp/${path}`, { delay, answer: refusal });
    await begin(page, path, () => press(page, button));
    await page.goBack();
    await closeMessage(page, told);
  });
}

test('who changes the company while a regular payment is changed hears that nobody knows whether it is', async ({
  page,
  bank,
}) => {
  await logIn(page);
  await openInApp(page, '/cabinet/template/details/900001/edit');
  await page.getByLabel('Сумма перевода').fill('700');
  bank.disturb('POST rest/corp/velk/document/create', { delay: 60_000, afterwards: true });
  await begin(page, 'document/create', () => press(page, 'Сохранить изменения'));
  await page.goBack();
  await page.locator('user-info').getByRole('button').click();
  await page.getByRole('dialog').getByRole('button', { name: 'ИП Иванова' }).click();
  await closeMessage(page, 'Банк не ответил Неизвестно, сохранены ли изменения в шаблоне.');
});

test('who leaves a request while it is sent hears that it was', async ({ page, bank }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/credit/6001/claim/early/1');
  await page.getByLabel('Сумма частичного погашения').fill('150,50');
  bank.disturb('PUT rest/corp/document/send', { delay });
  await press(page, 'Отправить');
  await begin(page, 'document/send', () => confirmBySms(page, bank));
  await page.goBack();
  await closeMessage(page, 'Заявка, форму которой Вы закрыли, отправлена в банк.');
});

test('that a letter stays unread is told only to who still reads it', async ({ page, bank }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/mail');
  const open = () => page.getByRole('listitem').first().click();
  const repair = bank.disturb('PUT rest/corp/mail2client/unread', { answer: refusal });
  await open();
  await closeMessage(page, 'Письмо осталось непрочитанным Банк отказал');
  await page.goBack();
  repair();
  bank.disturb('PUT rest/corp/mail2client/unread', { delay, answer: refusal });
  const isRefused = page.waitForResponse((answer) => answer.request().method() === 'PUT');
  await begin(page, 'mail2client/unread', open);
  await page.goBack();
  await isRefused;
  await page.waitForTimeout(500);
  await expect(page.locator('[data-layer=message]')).toHaveCount(0);
});
