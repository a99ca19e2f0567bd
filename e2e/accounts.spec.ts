import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { Accounts } from '../bank/products/accounts.ts';
import { logIn, openInApp } from './log-in.ts';
import { onPhone, typeCode } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

const failure = { answer: new Answer(500, { errorCode: '1', errorText: 'Сбой' }) };
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const plate = (page: Page, name: string) =>
  page.locator('account-plate-small-item').getByRole('button', { name });

async function chooseInMenu(page: Page, name: string): Promise<void> {
  await button(page, 'Действия').click();
  await button(page, name).click();
}

test('a plate opens its account, which is renamed and passes its requisites on', async ({
  page,
  bank,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const { number } = bank.get(Accounts).find('1001', '2001');
  await logIn(page);
  await plate(page, 'Основной').click();
  const account = page.locator('vn-account-page');
  await expect(account.locator('account-info-badge')).toContainText(
    new RegExp(`1\\s284\\s350,20.*${number}`, 's'),
  );
  await expect(account.locator('vn-alert')).toHaveCount(0);
  await expect(button(page, 'Карты')).toBeHidden();

  await chooseInMenu(page, 'Редактировать');
  await page.getByRole('dialog').getByRole('textbox').fill('Главный');
  await button(page, 'Применить').click();
  await expect(page.getByRole('heading', { name: 'Главный' })).toBeVisible();

  await chooseInMenu(page, 'Скопировать реквизиты');
  await expect(page.getByText('Скопировано в буфер обмена')).toBeVisible();
  const copied = process.env['PHONE']
    ? await onPhone(page, ({ clipboard }) => clipboard)
    : await page.evaluate(() => navigator.clipboard.readText());
  expect(copied).toMatch(
    new RegExp(`Расчетный счет: ${number}\\s+Наименование: .*Ромашка.*\\s+ИНН: 7709123453`),
  );

  await openInApp(page, '/cabinet/account/2001/requisites');
  await expect(page.locator('vn-product-requisites')).toContainText(
    new RegExp(`БИК банка.*${number}.*Ромашка.*7709123453`, 's'),
  );
});

test('an arrested account with a card index tells of both, and why', async ({ page, bank }) => {
  bank.get(Accounts).find('1001', '2002').stays = [{ type: '1', amount: 7000, reason: 'Постановление № 15' }];
  await logIn(page);
  await plate(page, 'Налоговый').click();
  const warnings = page.locator('vn-account-page vn-alert');
  await expect(warnings).toHaveText(['Имеются ограничения', 'Счет арестован']);

  await warnings.last().click();
  await expect(page.locator('account-limitation')).toContainText(
    /56\s900,00.*ожидающих акцепта\s*12\s340,50/s,
  );
  await button(page, /ССП - арест суммы\s*7\s000/).click();
  await expect(page.locator('vn-account-stay-info-page')).toContainText(
    /№ решения\s*15.*Постановление № 15/s,
  );
  await page.goBack();
  await button(page, 'Картотека').click();
  await button(page, 'Пени по единому').click();
  await expect(page).toHaveURL(/account\/2002\/detail\/88001$/);
  await expect(page.locator('vn-card-index-document-page')).toContainText(/12\s340,50.*БИК банка\s*\d{9}/s);
});

test('restrictions that do not come hide no account, and their page asks again', async ({ page, bank }) => {
  const mend = ['GET rest/corp/account/stays', 'GET rest/corp/cardIndex'].map((route) =>
    bank.disturb(route, failure),
  );
  await logIn(page);
  await openInApp(page, '/cabinet/account/2002');
  await expect(page.getByText('Загрузились не все сведения о счете.')).toBeVisible();
  await page.locator('vn-account-page').getByRole('button', { name: 'Имеются ограничения' }).click();
  await expect(page.getByText('Не все ограничения удалось загрузить.')).toBeVisible();
  mend.forEach((end) => end());
  await page.locator('vn-account-stays-page').getByRole('button', { name: 'Повторить' }).click();
  await expect(button(page, 'ИФНС - решение о приостановлении на сумму')).toBeVisible();
  await expect(page.getByText('Не все ограничения удалось загрузить.')).toBeHidden();

  await openInApp(page, '/cabinet/account/999');
  await expect(page.getByText('Счет не найден')).toBeVisible();
});

test('a card account leads to the tapped one of two overdrafts, and to its cards', async ({ page, bank }) => {
  const { credits } = bank.get(Accounts);
  const first = credits.find(({ id }) => id === '5003')!;
  const loan = { amount: 90_000, rate: 20, months: 6, age: 1, dueDay: 10 };
  credits.push({ ...first, id: '5093', info: 'Второй овердрафт', contract: 'ОВ-2', limit: 120_000, loan });
  await logIn(page);
  await plate(page, 'Счет бизнес-карт').click();
  const badge = page.locator('account-info-badge');
  await expect(badge.getByRole('button')).toHaveText([
    /Овердрафт\s*300\s000/,
    /Второй овердрафт\s*120\s000.* до \d+ /s,
  ]);
  await badge.getByRole('button').last().click();
  await button(page, 'О кредите').click();
  await expect(page).toHaveURL(/account\/2006\/overdraft\/5093\/info$/);
  await expect(page.locator('credit-about')).toContainText('ОВ-2');

  await openInApp(page, '/cabinet/account/2006');
  await button(page, /^Карты\s*\d/).click();
  await expect(button(page, 'Для поездок')).toContainText('Временно заблокирована');
  await button(page, '4417').click();
  await expect(page).toHaveURL(/account\/2006\/card\/3001/);
});

test('requisites that lack the payee are not passed on as if they were whole', async ({ page, bank }) => {
  bank.disturb('GET rest/corp/client_info/organization', failure);
  await logIn(page);
  await openInApp(page, '/cabinet/account/2006/overdraft/5003');
  await chooseInMenu(page, 'Скопировать реквизиты');
  await expect(page.getByText('Реквизиты организации не загружены.')).toBeVisible();
});

test('the kit shows a minimum balance and opens an account, also after a failed try', async ({
  page,
  bank,
}) => {
  bank.get(Documents).processing = 0;
  const productEndPoints = { getNsoContracts: 'nso/contracts', getNsoOperations: 'nso/operations' };
  await startWithSettings(page, { product: { productEndPoints } });
  await logIn(page);
  await openInApp(page, '/cabinet/kit/accounts');
  await expect(page.locator('account-info-badge')).toContainText(/Неснижаемый остаток:\s*250\s000/);

  bank.disturb('POST rest/corp/request/process/request_open_acc', { ...failure, times: 1 });
  await button(page, 'Расчетный счет в рублях').click();
  await page.getByRole('button', { name: 'Ок', exact: true }).click();
  await button(page, 'Расчетный счет в рублях').click();
  await typeCode(page, bank);
  await expect(page.getByText('Заявление отправлено в банк.')).toBeVisible();
  expect(bank.get(Accounts).accounts.at(-1)).toMatchObject({
    companyId: '1001',
    info: 'Расчетный счет в рублях',
  });
});
