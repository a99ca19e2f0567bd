import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { inDays, isoDay } from '../bank/core/days.ts';
import { Documents } from '../bank/core/documents.ts';
import { programs } from '../bank/deposits/programs.ts';
import { Accounts } from '../bank/products/accounts.ts';
import { choose, press, pressAction, shown } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { confirmBySms } from './phone.ts';
import { expect, test } from './test.ts';

/** An amount as the app writes it, whatever blanks stand in it. */
const written = (amount: number) => new RegExp([...amount.toFixed(2).replace('.', ',')].join('\\s*'));

/** A deposit that was just opened shows only when the products have been reloaded. */
async function openFromMainPage(page: Page, name: string): Promise<void> {
  const plate = page.locator('deposit-plate-small-item', { hasText: name });
  await expect(async () => {
    if (page.url().includes('/deposit/')) {
      return;
    }
    if (!(await plate.isVisible())) {
      await page.getByRole('button', { name: /^Депозиты/ }).click({ timeout: 3000 });
    }
    await plate.click({ timeout: 3000 });
  }).toPass();
}

/** The account that pays for the deposit and gets it back, and the one for its interest. */
async function chooseAccounts(page: Page, account: string, interest = account): Promise<void> {
  await choose(page, 'Откуда списать', account);
  for (const [name, ending] of [
    ['Выплата средств', account],
    ['Выплата процентов', interest],
  ]) {
    await page.getByRole('group', { name }).getByRole('combobox').click();
    await page.getByRole('dialog').getByRole('option', { name: ending }).click();
    await expect(page.getByRole('dialog')).toBeHidden();
  }
}

test.beforeEach(async ({ page, bank }) => {
  bank.get(Documents).processing = 0;
  await logIn(page);
});

test('a deposit is chosen by its income, opened for the term that the bank corrected, and stands on the main page', async ({
  page,
  bank,
}) => {
  const toSaturday = 111 - new Date().getDay();
  const days = toSaturday + 2;
  const products = bank.get(Accounts);
  const [account, taxes] = ['4821', '0077'].map((ending) =>
    products.accounts.find(({ number }) => number.endsWith(ending))!,
  );
  const before = products.balance(account);

  await openInApp(page, '/cabinet/deposit');
  await press(page, 'Фильтр');
  const amount = page.getByLabel('Хочу разместить');
  // The field moves its caret when it gets the focus, which may undo the selection that `fill` makes.
  await expect(async () => {
    await amount.fill('1000000');
    await expect(amount).toHaveValue(/^1\s000\s000(,00)?$/, { timeout: 500 });
  }).toPass();
  await page.getByLabel('На срок, в днях').fill(`${toSaturday}`);
  await press(page, 'Применить');
  await expect(shown(page, 'Депозиты, не подходящие под условия выбора')).toBeVisible();
  const offer = page.locator('deposit-list-item', { hasText: 'Срочный' });
  await expect(offer).toContainText('15,75%');
  await offer.getByRole('button', { name: 'Открыть' }).click();

  const form = page.locator('vn-deposit-create-page');
  await expect(form).toContainText('Обратите внимание, что срок депозита был изменен');
  await expect(form).toContainText(written((1_000_000 * days * 15.75) / 36_500));
  await chooseAccounts(page, '4821', '0077');
  await form.getByRole('button', { name: 'Открыть', exact: true }).dblclick();
  await expect(page.getByRole('dialog')).toContainText(written(1_000_000));
  await confirmBySms(page, bank);

  await expect(shown(page, 'Заявка создана')).toBeVisible();
  await expect(page.locator('history-order-success')).toContainText('Депозит «Срочный»');
  expect(filed(bank, 'request_open_contr')).toMatchObject([
    {
      progContrId: '14',
      amount: 1_000_000,
      progValidDay: `${days}`,
      endDate: isoDay(inDays(days)),
      endAccId: account.id,
      percentAccId: taxes.id,
    },
  ]);
  await press(page, 'На главную');
  await expect(page).not.toHaveURL(/deposit/);
  await openFromMainPage(page, 'Срочный');
  await expect(page.locator('deposit-info-badge')).toContainText(written(1_000_000));
  expect(products.balance(account)).toBeCloseTo(before - 1_000_000);
});

test('who sends a deposit reads that it is sent, though no script comes any more', async ({ page, bank }) => {
  let isSent = false;
  page.on('request', (request) => (isSent ||= request.url().includes('document/send')));
  await page.route('**/*.js', (route) => (isSent ? route.abort() : route.continue()));
  await openInApp(page, '/cabinet/deposit/create/31');
  await chooseAccounts(page, '4821');
  await press(page, 'Открыть');
  await confirmBySms(page, bank);
  await expect(shown(page, 'Заявка создана')).toBeVisible();
});

test('a deposit waits for the check of its last day only when it is to go out, and then for its reader', async ({
  page,
  bank,
}) => {
  const toSaturday = 111 - new Date().getDay();
  let answer = () => {};
  const isAnswered = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/check_tranche_date?*', (route) => isAnswered.then(() => route.continue()));
  await openInApp(page, '/cabinet/deposit');
  await press(page, 'Фильтр');
  await page.getByLabel('На срок, в днях').fill(`${toSaturday}`);
  await press(page, 'Применить');
  await page.getByRole('button', { name: 'Открыть', exact: true }).first().click();
  const form = page.locator('vn-deposit-create-page');
  await chooseAccounts(page, '4821');
  await expect(form).not.toContainText('срок депозита был изменен');
  await form.getByRole('button', { name: 'Открыть', exact: true }).click();
  answer();
  await closeMessage(page, 'Заявка не отправлена: банк изменил срок депозита.');
  await expect(form).toContainText('срок депозита был изменен');
  expect(filed(bank, 'request_open_contr')).toEqual([]);
  await pressAction(page, 'Открыть');
  await confirmBySms(page, bank);
  await expect(shown(page, 'Заявка создана')).toBeVisible();
});

test('a deposit is opened at the rate that shows: that of its amount, and as the bank gives it now', async ({
  page,
  bank,
}) => {
  await openInApp(page, '/cabinet/deposit/create/13');
  const form = page.locator('vn-deposit-create-page');
  await expect(form).toContainText('15,25%');
  const amount = form.getByLabel('Хочу разместить');
  await amount.focus();
  await amount.fill('1000000');
  await expect(form).toContainText('15,75%');
  await chooseAccounts(page, '4821');

  const lowered = programs.map((one) => (one.id === '14' ? { ...one, percentValue: '14' } : one));
  bank.disturb('GET public/json?service=prog_contr_ul', { answer: new Answer(200, lowered) });
  await pressAction(page, 'Открыть');
  await closeMessage(page, 'Сейчас ставка 14%.');
  await expect(form).toContainText('14%');
  expect(filed(bank, 'request_open_contr')).toEqual([]);
  await pressAction(page, 'Открыть');
  await confirmBySms(page, bank);
  await expect(shown(page, 'Заявка создана')).toBeVisible();
  expect(filed(bank, 'request_open_contr')).toMatchObject([{ progContrId: '14', amount: 1_000_000 }]);
});

test('whoever has set the filter of deposits and left a form goes back past both', async ({ page }) => {
  await openInApp(page, '/cabinet/deposit');
  await press(page, 'Фильтр');
  await press(page, 'Применить');
  await expect(page).toHaveURL(/deposit\/list$/);
  await page.getByRole('button', { name: 'Открыть' }).first().click();
  await press(page, 'Отмена');
  await expect(page).toHaveURL(/deposit\/list$/);
  await press(page, 'Назад');
  await expect(page).toHaveURL(/\/main/);
});

test('a held deposit shows its interest, its terms and its requisites', async ({ page }) => {
  await openFromMainPage(page, 'Удобный');
  await expect(shown(page, 'Сумма открытия')).toBeVisible();
  await press(page, 'О депозите');
  await press(page, 'Договор');
  await expect(shown(page, 'ДП-4001')).toBeVisible();
  await openInApp(page, '/cabinet/deposit/4001/requisites');
  await expect(shown(page, 'Юридический адрес компании')).toBeVisible();
  await openInApp(page, '/cabinet/deposit/9');
  await expect(shown(page, 'Депозит не найден')).toBeVisible();
});

test('deposits are asked for and closed without a form', async ({ page, bank }) => {
  await openInApp(page, '/cabinet/kit/deposits');
  await expect(page.locator('deposit-progress-bar')).toContainText('Осталось: 106 дней');
  await press(page, 'Открыть депозит');
  await expect(shown(page, 'Заявка сохранена')).toBeVisible();
  expect(filed(bank, 'request_open_contr')).toMatchObject([{ progContrId: '11', amount: 50_000 }]);
  await press(page, 'Закрыть депозит');
  await expect.poll(() => filed(bank, 'request_close_contr')).toHaveLength(1);
});
