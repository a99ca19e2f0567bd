import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { dottedDay, inDays, isoDay } from '../bank/core/days.ts';
import { Documents } from '../bank/core/documents.ts';
import type { RunningBank } from '../bank/server.ts';
import { choose, press, shown } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, logInAgain, openInApp } from './log-in.ts';
import { loseAnswer } from './lose-answer.ts';
import { closeMessage } from './other.ts';
import { confirmBySms } from './phone.ts';
import { expect, test } from './test.ts';

async function sign(page: Page, bank: RunningBank, button: string): Promise<void> {
  await press(page, button);
  await confirmBySms(page, bank);
}

test.beforeEach(async ({ page, bank }) => {
  bank.get(Documents).processing = 0;
  await logIn(page);
});

test('an overdue credit says so on its page and in its schedule', async ({ page }) => {
  await openInApp(page, '/cabinet/credit/5002');
  await expect(shown(page, 'Имеются просроченные платежи')).toBeVisible();
  await expect(page.locator('vn-credit-next-payment')).toContainText('до 3 ');
  await press(page, 'График платежей');
  const overdue = page.locator('.is-outstanding');
  await overdue.getByText('Просрочен платеж').click();
  await expect(overdue.getByText('Основной долг')).toBeVisible();
});

test('a line whose free limit the bank keeps back tells no sum to borrow', async ({ page, bank }) => {
  await openInApp(page, '/cabinet/credit/details-line/6001');
  await expect(shown(page, 'Доступно')).toBeVisible();
  const line = { id: '6001', unusedLimit: '1900000', amountDebt: '1100000' };
  bank.disturb('GET rest/corp/velk/credit_line', { answer: new Answer(200, line) });
  await logInAgain(page, 'ivanova');
  await openInApp(page, '/cabinet/credit/details-line/6001');
  await expect(shown(page, 'Осталось выплатить')).toBeVisible();
  await expect(shown(page, 'Доступно')).toHaveCount(0);
});

test('a tranche is claimed on the day that the bank offers, arrives, and is repeated', async ({
  page,
  bank,
}) => {
  const kind = 'request_credit_tranche_velk';
  const toSaturday = 13 - new Date().getDay();
  const monday = inDays(toSaturday + 2);
  await openInApp(page, '/cabinet/credit/details-line/6001');
  await press(page, 'Действия');
  await press(page, 'Подать заявку на транш');
  await page.getByLabel('Запрашиваемая сумма').fill('240000');
  const date = page.getByRole('textbox', { name: 'Дата предоставления транша' });
  await date.fill(dottedDay(inDays(toSaturday)));
  await date.blur();
  await expect(date).toHaveValue(dottedDay(monday));
  await choose(page, 'Расчетный счет для зачисления денежных средств', '4821');
  await page.getByRole('combobox', { name: 'Цель кредита' }).click();
  await page.getByRole('option', { name: 'Уплата налогов' }).click();
  // A sheet that is still opening doesn't close.
  await expect(async () => {
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog', { name: 'Цель кредита' })).toBeHidden({ timeout: 2000 });
  }).toPass();
  await page.getByText('Выбрать платёжные поручения из списка').click();
  await page.getByText('Выбрать всё').click();
  await loseAnswer(page, bank, 'velk/request/credit_tranche', () => press(page, 'Отправить'));
  await confirmBySms(page, bank);

  await expect(page).toHaveURL(/details-line\/6001$/);
  await closeMessage(page, 'Заявка отправлена в банк.');
  await press(page, 'Транши');
  await expect(shown(page, 'КЛ-2025/77-2')).toBeVisible();
  const [first] = filed(bank, kind);
  const claim = {
    amount: '240000',
    providingDate: isoDay(monday),
    tranchePurpose: 'TAXES',
    payDocs: [{ payDocId: expect.any(String) }],
    status: 'end',
  };
  expect(first).toMatchObject(claim);

  await openInApp(page, `/cabinet/credit/claim/tranche/repeat/${first.id}`);
  await press(page, 'Сохранить');
  await expect(page.getByRole('button', { name: 'SMS-подпись' })).toBeVisible();
  await expect(async () => {
    await page.getByRole('button', { name: 'Закрыть', exact: true }).click();
    await expect(page.getByRole('dialog')).toBeHidden({ timeout: 2000 });
  }).toPass();
  await expect.poll(() => filed(bank, kind)).toHaveLength(1);
  // The copy is gone with the signing that was broken off; the next try must not write into it.
  await expect(async () => {
    await press(page, 'Сохранить');
    await expect(page.getByRole('button', { name: 'SMS-подпись' })).toBeVisible({ timeout: 2000 });
  }).toPass();
  await confirmBySms(page, bank);
  await expect(page).toHaveURL(/cabinet\/claims/);
  expect(filed(bank, kind)).toMatchObject([claim, claim]);
});

test('a credit is requested', async ({ page, bank }) => {
  await openInApp(page, '/cabinet/credit/create');
  await page.locator('vn-credit-program-terms', { hasText: 'Оборотный' }).getByRole('button').click();
  await page.getByLabel('Хочу взять').fill('500000');
  await page.getByLabel('Количество месяцев').fill('2ы1');
  await page.getByLabel('Номер телефона').fill('912');
  await page.getByLabel('Номер телефона').blur();
  await expect(page.getByText('Телефон должен состоять из 11 цифр и начинаться с 7')).toBeVisible();
  await page.getByLabel('Номер телефона').fill('9121234589');
  await page.getByText('Согласен на запрос кредитной истории').click();
  await sign(page, bank, 'Отправить заявку');
  const result = page.locator('history-order-success');
  await expect(result).toContainText('Заявка на обратный звонок создана');
  await expect(result).toContainText('В ближайшее время с вами свяжется');
  await expect(result).toContainText('Оборотный');
  await expect(result).toContainText('21 месяц');
  expect(filed(bank, 'request_open_credit_velk')).toMatchObject([
    { amount: 500_000, other: '79121234589', creditProductType: 'WORKING', status: 'end' },
    { creditProductType: 'INVEST' }, // the bank had it from the start
  ]);

  // The program leaves the catalogue.
  const address = new URL(page.url()).pathname;
  filed(bank, 'request_open_credit_velk')[0]['creditProductType'] = 'GONE';
  await openInApp(page, '/cabinet/main');
  await expect(result).toHaveCount(0);
  await openInApp(page, address);
  await expect(result).toContainText('21 месяц');
  await expect(shown(page, 'Нет данных')).toHaveCount(0);
});

test('a line is repaid early through its own tranche', async ({ page, bank }) => {
  await openInApp(page, '/cabinet/credit/6001/claim/early/1');
  await expect(shown(page, /Транш 1\*\d{7}/)).toBeVisible();
  await page.getByLabel('Сумма частичного погашения').fill('150,50');
  await sign(page, bank, 'Отправить');
  await expect(shown(page, 'Заявка создана')).toBeVisible();
  expect(filed(bank, 'request_close_cred_velk')).toMatchObject([
    { contractNum: 'КЛ-2025/77', payType: '1', payAmount: 150.5, creditType: '1', status: 'end' },
  ]);
});

test('the kit shows an overdue credit as a plate, and the groups of programs', async ({ page }) => {
  await openInApp(page, '/cabinet/kit/credits');
  await expect(shown(page, 'На развитие')).toBeVisible();
  await expect(page.locator('vn-credit-indicator')).toContainText('Выплачено');
  await press(page, 'Неоплаченные задолженности');
  await expect(shown(page, 'У вас есть пени')).toBeVisible();
});
