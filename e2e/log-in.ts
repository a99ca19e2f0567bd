import type { Page } from '@playwright/test';
import { setPin, typePin } from './set-pin.ts';

/** Opens the app and logs in with login and password, as every road in the cabinet begins. */
export async function logIn(page: Page, login = 'ivanova', password = 'Vesna2026!'): Promise<void> {
  await page.goto('/');
  if (process.env['PHONE']) {
    await letFormerUserLeave(page);
  }
  await typeLogin(page, login, password);
  if (process.env['PHONE']) {
    await setPin(page, () => fetchLastCode(page));
  }
  await enterCabinet(page);
}

/** A phone asks for the PIN of whom it knows. */
async function letFormerUserLeave(page: Page): Promise<void> {
  const leave = page.getByRole('button', { name: 'Выйти', exact: true });
  await leave.or(page.getByLabel('Логин')).waitFor();
  if (await leave.isVisible()) {
    await leave.click();
  }
}

/** Opens the app anew, in which the user is known already: a phone asks for the PIN. */
export async function logInAgain(page: Page, login: string, password = 'Vesna2026!'): Promise<void> {
  await page.goto('/');
  await (process.env['PHONE'] ? typePin(page, '01234') : typeLogin(page, login, password));
  await enterCabinet(page);
}

/** Where a right login and password lead: a phone asks for a new PIN first. */
export const pageAfterLogin = process.env['PHONE'] ? /\/pincode/ : /\/cabinet/;

/** Ends when the cabinet is drawn: until then it may miss that it is sent to another page. */
export async function enterCabinet(page: Page): Promise<void> {
  await page.waitForURL(/\/cabinet/);
  await page
    .getByRole('tab', { name: 'История', includeHidden: true })
    .first()
    .waitFor({ state: 'attached' });
}

/** Fills the login page and sends it. */
export async function typeLogin(page: Page, login: string, password: string): Promise<void> {
  await page.getByLabel('Логин').fill(login);
  await page.getByLabel('Пароль', { exact: true }).fill(password);
  await page.getByRole('button', { name: 'Войти' }).click();
}

/** Opens a page of the cabinet as the app itself does: a new address would be a new start of the app. */
export async function openInApp(page: Page, url: string): Promise<void> {
  await page.evaluate((address) => {
    history.pushState(null, '', address);
    dispatchEvent(new PopStateEvent('popstate'));
  }, url);
}

async function fetchLastCode(page: Page): Promise<string> {
  const answer = await page.request.get('/bank/messages');
  const [{ text }] = (await answer.json()) as { text: string }[];
  return /\d{6}/.exec(text)![0];
}
