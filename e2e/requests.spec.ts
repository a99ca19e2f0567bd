/*
 * Checks how the app talks to the bank when answers are slow, connections drop or scripts are
 * gone. Faults come from two sides: `bank.disturb` spoils single answers of the server, while
 * `page.route` cuts off the scripts and the start page in the browser. The order matters
 * throughout: a test lets the page load what it needs, brings in the fault, and takes it away
 * again before the step that should succeed.
 */
import type { Page } from '@playwright/test';
import type { Bank } from '../bank/bank.ts';
import { press } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp, typeLogin } from './log-in.ts';
import { closeMessage } from './other.ts';
import { Walk } from './pages.ts';
import { expect, test } from './test.ts';

test('each authorised request is two exchanges: a challenge, and the request with its proof', async ({
  page,
}) => {
  const exchanges: string[] = [];
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (pathname.startsWith('/api/rest/corp/')) {
      // The proof travels in the `authorization` header as `response=`; a request without it only
      // fetches the challenge. The prefix has 15 characters, so `/api/rest/corp/ping` is noted as
      // `ping`.
      const isProven = request.headers()['authorization']?.includes('response=');
      exchanges.push(`${request.method()} ${pathname.slice(15)} ${isProven ? 'proven' : 'asks'}`);
    }
  });
  await page.goto('/');
  await page.getByRole('button', { name: 'Демо-режим' }).click();
  await expect(page).toHaveURL(/cabinet/);
  // The login itself, and then the check of the password's age.
  expect(exchanges.slice(0, 4)).toEqual([
    'GET ping asks',
    'GET ping proven',
    'GET ping asks',
    'POST ping proven',
  ]);
});

test('an answer that does not come holds up no other request', async ({ page, bank }) => {
  await logIn(page);
  await expect(page.getByText('1 284 350')).toBeVisible();
  // The disturbance below hits one request only. If the main page were still loading, one of its
  // requests could use it up.
  await page.waitForLoadState('networkidle');
  // All of them begin with the same question.
  bank.disturb('GET rest/corp/ping', { delay: 60_000, times: 1 });
  // The wait is set up before the page is opened, or the request could pass unnoticed. Once it is
  // seen, the held answer is known to belong to the first page.
  const asked = page.waitForRequest(/ping$/);
  await openInApp(page, '/cabinet/contragents');
  await asked;
  await openInApp(page, '/cabinet/mail');
  await expect(page.getByText('Режим работы в праздничные дни')).toBeVisible();
});

test('a request that lost the connection goes on when the user tries again', async ({ page, bank }) => {
  await page.goto('/?phone=android');
  const reconnect = bank.disturb('GET rest/corp/ping', { drop: true });
  await page.getByRole('button', { name: 'Демо-режим' }).click();
  const retry = page.getByRole('button', { name: 'Повторить попытку' });
  await expect(page.getByText('Отсутствует подключение к интернету.')).toBeVisible();

  await retry.click();
  // The first retry must have failed and left the button usable before the connection returns; the
  // next tap is the one that should succeed.
  await expect(retry).toBeEnabled();
  reconnect();
  await retry.click();
  await expect(page).toHaveURL(/cabinet/);
  await expect(retry).toBeHidden();
});

test('a page that could not be loaded opens once the connection is back', async ({ page, bank }) => {
  await openLoginPage(page, bank);
  const demo = page.getByRole('button', { name: 'Демо-режим' });
  await page.route('**/*.js', (route) => route.abort());
  // This matches addresses that end in a slash, such as the start page. With it and the scripts
  // cut off, the app has to blame the connection.
  await page.route(/\/$/, (route) => route.abort());
  await demo.click();
  await closeMessage(page, 'Проверьте подключение');

  // Now the start page answers but the scripts still fail, so the app offers an update instead.
  await page.unroute(/\/$/);
  await demo.click();
  await expect(page.getByText('Обновите приложение')).toBeVisible();
  // Updating loads the page anew, so the scripts have to be available before the button is
  // pressed.
  await page.unroute('**/*.js');
  await press(page, 'Обновить');
  await demo.click();
  await expect(page).toHaveURL(/cabinet/);
});

/** Ends when it has all that a login needs. */
async function openLoginPage(page: Page, bank: Bank): Promise<void> {
  const walk = new Walk(page, bank);
  await page.goto('/');
  await walk.rest();
}

/** The server has only the scripts of the newest release. */
async function replaceRelease(page: Page): Promise<void> {
  // A 404 is an answer, unlike an aborted request, which looks like a lost connection.
  await page.route('**/*.js', (route) => route.fulfill({ status: 404 }));
}

test(
  'a page that a new release has replaced offers the new one, and keeps what is typed until then',
  { tag: '@browser' },
  async ({ page }) => {
    await logIn(page);
    await openInApp(page, '/cabinet/operations/payment-order-rub');
    await page.getByLabel('Сумма перевода').fill('1250');

    await replaceRelease(page);
    await openInApp(page, '/cabinet/mail');
    await press(page, 'Не сейчас');
    // The field groups the digits, so 1250 reads `1 250`. Finding it shows that declining the
    // update left the form alone.
    await expect(page.getByLabel('Сумма перевода')).toHaveValue('1 250');

    await openInApp(page, '/cabinet/mail');
    await expect(page.getByText('Обновите приложение')).toBeVisible();
    await page.unrouteAll();
    await press(page, 'Обновить');
    await expect(page.getByLabel('Логин')).toBeEditable();
  },
);

test(
  'a login page that was open before offers the new release, too',
  { tag: '@browser' },
  async ({ page, bank }) => {
    await openLoginPage(page, bank);
    await replaceRelease(page);
    await typeLogin(page, 'ivanova', 'Vesna2026!');
    await expect(page.getByText('Обновите приложение')).toBeVisible();
  },
);

test('a page that cannot be drawn says so, and the user can go on', async ({ page, bank }) => {
  await logIn(page);
  await page.evaluate(() => {
    // Before iOS 17.4 there is no such function.
    Reflect.deleteProperty(Element.prototype, 'checkVisibility');
    // The native function is kept before it is replaced, or the replacement would call itself. It
    // needs `bind` because it throws when called without its document.
    const create = document.createElement.bind(document);
    document.createElement = (name: string) => {
      if (name === 'vn-history-item-details') {
        throw new TypeError("Cannot read properties of undefined (reading 'id')");
      }
      return create(name);
    };
  });
  const [{ id }] = filed(bank, 'doc_platpor_curr');
  await openInApp(page, `/cabinet/operations/payment-order-curr/info/${id}`);
  await closeMessage(page, 'Не удалось показать страницу');
  await press(page, 'Готово');
  await expect(page.getByRole('heading', { name: 'Платежи и переводы' })).toBeVisible();
});
