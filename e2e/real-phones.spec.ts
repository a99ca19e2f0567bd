/*
 * Puts the app under conditions that a desktop browser lacks: screen insets, a chosen platform,
 * and a web view without `inert`. Each test sets its condition through DevTools, the address or an
 * init script, and then checks what the user would see or touch. `roomBelow` does the measuring
 * for the first test.
 */
import type { Locator, Page } from '@playwright/test';
import { press } from './controls.ts';
import { logIn, openInApp } from './log-in.ts';
import { payForest } from './pay.ts';
import { onPhone } from './phone.ts';
import { expect, test } from './test.ts';

/** An Android with three buttons has them over the end of the page. */
const bars = { top: 24, bottom: 48 };

/** Scrolls to an element and tells how much room is between it and the phone's buttons. */
async function roomBelow(page: Page, element: Locator): Promise<number> {
  await element.scrollIntoViewIfNeeded();
  const { y, height } = (await element.boundingBox())!;
  // Zero means that the element just touches the buttons, and a negative number is the overlap: in
  // a viewport 800 high, an element 52 high at 700 leaves 800 - 48 - 700 - 52 = 0.
  return page.viewportSize()!.height - bars.bottom - y - height;
}

test("the phone's own buttons cover neither the last row of a sheet nor the end of a page", async ({
  page,
}) => {
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets: bars });
  await logIn(page);

  await openInApp(page, '/cabinet/operations/payment-order-rub');
  await page.getByRole('combobox', { name: 'НДС' }).click();
  const sheet = page.getByRole('dialog', { name: 'НДС' });
  await expect.poll(() => roomBelow(page, sheet.getByRole('option').last())).toBeGreaterThanOrEqual(0);
  await press(page, 'Закрыть');

  await openInApp(page, '/cabinet/offices/map');
  expect(await roomBelow(page, page.getByRole('button', { name: 'Где я' }))).toBeGreaterThanOrEqual(0);
});

// The login page is drawn before the splash screen is up.
for (const address of ['/account/login', '/account/restore']) {
  test(`the splash screen goes when an iPhone loads ${address} anew`, async ({ page }) => {
    await page.goto(`${address}?phone=ios`);
    await expect.poll(() => onPhone(page, (phone) => phone.splashScreen)).toBe('gone');
  });
}

test('in a web view that knows no "inert", too, a payment stays as it is while it is being saved', async ({
  page,
  bank,
}) => {
  // An init script only affects documents loaded after it is added, so it comes before the login.
  await page.addInitScript(() => Reflect.deleteProperty(HTMLElement.prototype, 'inert'));
  await logIn(page);
  await payForest(page);
  bank.disturb('POST rest/corp/velk/document/create', { delay: 5000 });
  const amount = page.getByLabel('Сумма перевода');
  const typed = await amount.inputValue();
  await press(page, 'Сохранить');
  // `force` skips Playwright's wait for a field that can be clicked, so the tap falls while the
  // answer is still held back.
  await amount.click({ force: true });
  await page.keyboard.type('99');
  await expect(amount).toHaveValue(typed);
});
