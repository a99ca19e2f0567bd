import type { Page } from '@playwright/test';
import { isoDay } from '../bank/core/days.ts';
import { Documents } from '../bank/core/documents.ts';
import { accountNumber } from '../bank/core/requisites.ts';
import { Ledger } from '../bank/core/ledger.ts';
import { Accounts } from '../bank/products/accounts.ts';
import type { RunningBank } from '../bank/server.ts';
import { Templates } from '../bank/templates/templates.ts';
import { choose, press, shown } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage, switchCompany } from './other.ts';
import { open, payForest, paymentsOf, sent, signBySms } from './pay.ts';
import { logInOnPhone, onPhone, typePin } from './phone.ts';
import { expect, test } from './test.ts';

const day = 24 * 3600_000;

/** The bank has only the present, so the app is opened in the past. */
async function openDaysAgo(page: Page, days: number): Promise<void> {
  await page.clock.install({ time: Date.now() - days * day });
}

/** A customer pays while nobody looks. */
function receive(bank: RunningBank, id = '2001'): void {
  const account = bank.get(Accounts).accounts.find((one) => one.id === id)!;
  bank.get(Ledger).transfer({
    amount: 777_000,
    at: new Date(),
    payer: { account: accountNumber('40702', '810', '7001'), name: 'ООО "Ночной покупатель"' },
    payee: { account: account.number, name: 'ООО "Ромашка"' },
    purpose: 'Оплата по счету 5',
    docNumber: '5',
  });
}

test('after a week the phone shows the money that has come, whatever tab was open, and the history keeps its tab', async ({
  page,
  bank,
}) => {
  await openDaysAgo(page, 9);
  await logInOnPhone(page, bank);
  const main = page.locator('vn-main-page');
  await expect(main).toContainText('1 284 350,20');
  await main.getByRole('button', { name: /^На подпись/ }).click();
  await page.getByRole('tab', { name: 'История' }).click();
  const history = page.locator('vn-documents-list-page');
  await history.getByRole('button', { name: 'Входящие' }).click();
  await expect(history).toContainText('Парковое хозяйство');

  receive(bank);
  await onPhone(page, (phone) => phone.pause());
  await page.clock.fastForward(9 * day);
  await onPhone(page, (phone) => phone.resume());
  await typePin(page, '01234');
  await expect(history).toContainText(/Сегодня.*Ночной покупатель/s);
  await expect(history).not.toContainText('На подписи');
  await page.getByRole('tab', { name: 'Главная' }).click();
  await expect(main).toContainText('2 061 350,20');
  await expect(main).toContainText(/Сегодня.*Ночной покупатель/s);
});

test(
  'a page that stays open in a browser is read anew overnight and after a rest, not after a moment',
  { tag: '@browser' },
  async ({ page, bank }) => {
    await openDaysAgo(page, 1);
    await logIn(page);
    const main = page.locator('vn-main-page');
    await main.getByRole('button', { name: 'Валютные счета' }).click();
    await expect(main).toContainText(/95 000,00\s*CNY/);
    await page.waitForLoadState('networkidle');

    const asked: string[] = [];
    page.on('request', (request) => asked.push(request.url()));
    await page.clock.fastForward(30_000);
    await page.mouse.move(5, 5);
    await page.waitForTimeout(500);
    expect(asked).toEqual([]);

    receive(bank);
    await page.clock.fastForward(day);
    await expect(main).toContainText(/Сегодня.*Ночной покупатель/s);
    await expect(main).toContainText('2 061 350,20');
    await expect(main).toContainText(/95 000,00\s*CNY/); // the opened group stays open

    receive(bank);
    await page.clock.fastForward(3600_000);
    await page.mouse.move(9, 9);
    await expect(main).toContainText('2 838 350,20');
  },
);

test('who keeps working finds the money that has come, and what a colleague wants signed', async ({
  page,
  bank,
}) => {
  await page.clock.install();
  await logIn(page);
  const main = page.locator('vn-main-page');
  const history = page.locator('vn-documents-list-page');
  await expect(main).toContainText('1 284 350,20');
  await page.getByRole('tab', { name: 'История' }).click();
  await expect(history.getByRole('button', { name: 'На подпись 2' })).toBeVisible();
  const afterMinutes = async (amount: number) => {
    const payment = bank.get(Documents).get('1001', '490401');
    bank.get(Documents).save('1001', { ...payment, id: undefined, amount });
    await page.clock.fastForward(3 * 60_000);
  };

  receive(bank);
  await afterMinutes(91_300);
  await page.getByRole('tab', { name: 'Главная' }).click();
  await expect(main).toContainText('2 061 350,20');
  await expect(main).toContainText('91 300,00');

  await page.getByRole('tab', { name: 'История' }).click();
  await afterMinutes(17_800);
  await history.getByRole('button', { name: /^На подпись/ }).click();
  await expect(history).toContainText('17 800,00');
});

test('who keeps working waits for no slow bank, and sees the new money when it comes', async ({
  page,
  bank,
}) => {
  await page.clock.install();
  await logIn(page);
  const main = page.locator('vn-main-page');
  await expect(main).toContainText('1 284 350,20');
  let answer = () => {};
  const answered = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/rest/corp/account?*', async (route) => {
    await answered;
    await route.continue();
  });
  receive(bank);
  await page.clock.fastForward(3 * 60_000);
  const asked = page.waitForRequest('**/rest/corp/account?*');
  await open(page, 'Рублевый платёж');
  await asked;
  await page.goBack();
  await open(page, 'Рублевый платёж');
  await choose(page, 'Откуда списать', '*4821');
  await page.goBack();
  await expect(main).toContainText('1 284 350,20');
  answer();
  await expect(main).toContainText('2 061 350,20');
});

test('a payment that waited for longer than the bank allows goes out today, with all that was typed', async ({
  page,
  bank,
}) => {
  await openDaysAgo(page, 12);
  await logIn(page);
  await payForest(page);
  await page.clock.fastForward(12 * day);
  await signBySms(page, bank);
  await closeMessage(page, sent);
  const [{ docDate, description }] = paymentsOf(bank);
  expect(docDate).toBe(isoDay(new Date()));
  expect(description).toContain('Оплата по счету 17');
});

test('a payment that stays open shows the money that has come, and the account to which its payee has moved', async ({
  page,
  bank,
}) => {
  await openDaysAgo(page, 1);
  await logIn(page);
  await payForest(page);
  const form = page.locator('vn-document-form-frame');
  await expect(form).toContainText('1 284 350,20');

  receive(bank);
  const payee = filed(bank, 'client_corr').find(({ fullname }) => `${fullname}`.includes('Северный лес'))!;
  const accounts = payee['accList'] as { corrAccNumber: string; corrBankBik: string }[];
  const former = accounts[0].corrAccNumber;
  accounts[0].corrAccNumber = accountNumber('40702', '810', '4321', accounts[0].corrBankBik);
  await page.clock.fastForward(day);
  await closeMessage(page, 'Счёт получателя изменили в справочнике');
  await expect(form).toContainText('2 061 350,20');
  await expect(form).not.toContainText(former);
  await expect(page.getByLabel('Сумма перевода')).toHaveValue('1 250,50');
  await signBySms(page, bank);
  await closeMessage(page, sent);
  expect(paymentsOf(bank)).toMatchObject([{ corrAccNumber: accounts[0].corrAccNumber }]);
});

test('a transfer between own accounts that stays open shows the money that has come', async ({
  page,
  bank,
}) => {
  await openDaysAgo(page, 1);
  await logIn(page);
  await openInApp(page, '/cabinet/operations/my-accounts?tgtId=2002');
  const form = page.locator('vn-document-form-frame');
  await expect(form).toContainText('56 900,00');
  receive(bank, '2002');
  await page.clock.fastForward(day);
  await expect(form).toContainText('833 900,00');
});

test('a payment goes by what a colleague has just corrected, in a template or in the list of payees', async ({
  page,
  bank,
}) => {
  await logIn(page);
  await openInApp(page, '/cabinet/template/list');
  const telecom = page.getByRole('button', { name: /^Связь и интернет/ });
  await expect(telecom).toContainText('3 990,00');
  const template = bank
    .get(Templates)
    .of('1001')
    .find(({ name }) => name === 'Связь и интернет')!;
  Object.assign(template.document, { amount: 4_200 });
  await telecom.click();
  await expect(page.getByLabel('Сумма перевода')).toHaveValue('4 200,00');

  const payee = filed(bank, 'client_corr').find(({ fullname }) => `${fullname}`.includes('Городская связь'))!;
  const [account] = payee['accList'] as { corrAccNumber: string; corrBankBik: string }[];
  account.corrAccNumber = accountNumber('40702', '810', '4321', account.corrBankBik);
  await openInApp(page, '/cabinet/main');
  await open(page, 'Рублевый платёж');
  await choose(page, 'Наименование контрагента', 'Городская связь');
  await expect(shown(page, /счёт \*4321/)).toBeVisible();
});

test(
  'a company that is chosen in one window is shown in all, but takes nobody from a payment that they fill in',
  { tag: '@browser' },
  async ({ context, page }) => {
    await logIn(page);
    const other = await context.newPage();
    await logIn(other);
    await openInApp(page, '/cabinet/operations/payment-order-rub');
    await page.getByLabel('Сумма перевода').fill('7300');
    const asked = page.waitForResponse(/rest\/corp\/company/);
    await switchCompany(other, 'ИП Иванова');
    await asked;
    await page.getByLabel('Назначение платежа').fill('Оплата по счету 17');
    await expect(page.getByLabel('Сумма перевода')).toHaveValue(/7\s300/);

    await press(page, 'Назад');
    await closeMessage(page, 'Вы перешли к компании ИП Иванова');
    await expect(page).toHaveURL(/cabinet\/main/);
    await expect(page.locator('user-info')).toHaveText([/ИП Иванова/]);
    await expect(page.getByText('312 480,75').first()).toBeVisible();
    await expect(other.getByRole('dialog')).toBeHidden();
  },
);

test(
  'a company that is chosen elsewhere is shown also to who looks at the settings of a card',
  { tag: '@browser' },
  async ({ context, page }) => {
    await logIn(page);
    const other = await context.newPage();
    await logIn(other);
    await openInApp(page, '/cabinet/account/2006/card/3001/settings');
    await expect(page.getByRole('heading', { name: 'Настройки' })).toBeVisible();
    await expect(page.getByLabel('Загрузка')).toHaveCount(0);
    await switchCompany(other, 'ИП Иванова');
    await closeMessage(page, 'Вы перешли к компании ИП Иванова');
    await expect(page.locator('user-info')).toHaveText([/ИП Иванова/]);
  },
);
