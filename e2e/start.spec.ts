import { logIn, typeLogin } from './log-in.ts';
import { expect, test } from './test.ts';

for (const address of ['/', '/an/old/bookmark']) {
  test(`the app starts with the login page at ${address}`, async ({ page }) => {
    await page.goto(address);
    await expect(page).toHaveURL(/\/account\/login$/);
    await expect(page.getByLabel('Логин')).toBeEditable();
  });
}

test('a development build opens after the login where it was sent', { tag: '@browser' }, async ({ page }) => {
  await page.goto('/cabinet/kit');
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await expect(page).toHaveURL(/\/cabinet\/kit$/);
});

test('a page that the browser has frozen starts anew when it is shown again', async ({ page }) => {
  await page.goto('/');
  await page.getByLabel('Логин').fill('ivanova');
  await page.evaluate(() => {
    document.title = 'Frozen';
    dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }));
  });
  await expect(page).not.toHaveTitle('Frozen');
  await expect(page.getByLabel('Логин')).toHaveValue('');
});

test('the app runs under the policy that a server may send along', async ({ page }) => {
  const refused: string[] = [];
  page.on('console', (message) => {
    if (message.text().includes('Content Security Policy')) {
      refused.push(message.text());
    }
  });
  await page.route(/\/$/, async (route) => {
    const response = await route.fetch();
    const policy = "default-src 'self'; style-src 'self' 'unsafe-inline'; img-src 'self' data:";
    await route.fulfill({
      response,
      headers: { ...response.headers(), 'Content-Security-Policy': policy },
    });
  });
  await logIn(page);
  expect(refused).toEqual([]);
});

test('neither injected markup nor a translator gets at the page', async ({ page }) => {
  await page.goto('/');
  const title = await page.evaluate(async () => {
    const injected = document.createElement('div');
    injected.innerHTML = '<img src="data:," onerror="document.title = \'Injected\'">';
    await new Promise((failed) => injected.firstChild!.addEventListener('error', failed));
    return document.title;
  });
  expect(title).toBe('Vornet');
  expect(await page.evaluate(() => document.body.translate)).toBe(false);
});
