import { expect } from '@playwright/test';
import type { Locator, Page } from '@playwright/test';
import type { Bank } from '../bank/bank.ts';
import { enterCabinet, typeLogin } from './log-in.ts';
import { setPin } from './set-pin.ts';

export { typePin } from './set-pin.ts';

/** `window.phone` of the simulated phone. */
interface PhoneControls {
  pause(): void;
  resume(): void;
  back(): void;
  push(notice: object): void;
  plugToken(isPlugged: boolean): void;
  slowToken(delay: number): void;
  readonly isTokenWaking: boolean;
  permitsNotices: boolean;
  screenLock: boolean;
  keepsSecrets: boolean;
  position: { latitude: number; longitude: number } | null;
  cache: string[];
  readonly secrets: { name: string; isInBackup: boolean }[];
  clipboard: string;
  readonly splashScreen: 'coming' | 'up' | 'gone';
  biometrics: 'finger' | 'face' | 'weak face' | null;
  answerBiometrics(isAccepted: boolean | 'weak face'): Promise<void>;
}

/** Does something with the simulated phone, as a person holding it would. */
export async function onPhone<T>(page: Page, act: (phone: PhoneControls) => T): Promise<Awaited<T>> {
  // After a reload it comes with the app's start.
  await page.waitForFunction(() => 'phone' in window);
  return page.evaluate<Awaited<T>>(`(${act})(window.phone)`);
}

/** The user goes to another app; the phone stops all timers until they come back. */
export async function leaveFor(page: Page, seconds: number): Promise<void> {
  const leftAt = await onPhone(page, (phone) => {
    phone.pause();
    return Date.now();
  });
  await page.clock.setFixedTime(leftAt + seconds * 1000);
  await onPhone(page, (phone) => phone.resume());
  await page.clock.setSystemTime(leftAt + seconds * 1000);
}

/** Opens the app on a new phone, logs in and sets a PIN; ends in the cabinet. */
export async function logInOnPhone(page: Page, bank: Bank, pin = '01234'): Promise<void> {
  await page.goto('/?phone=android');
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await setPin(page, () => lastCode(bank), pin);
  await enterCabinet(page);
}

/** The same, and the phone has its PayControl key. */
export async function logInWithKey(page: Page, bank: Bank): Promise<void> {
  const registered = page.waitForResponse(/pay-control\/register/);
  await logInOnPhone(page, bank);
  await registered;
}

/** A phone asks what to do with a file before it is fetched. */
export async function agreeToOpen(page: Page): Promise<void> {
  if (process.env['PHONE']) {
    await page.getByRole('dialog').getByRole('button', { name: 'Открыть' }).click();
  }
}

export function codeField(page: Page): Locator {
  return page.getByLabel('Пароль из SMS');
}

/**
 * Chooses SMS among the ways to sign, and types its code. Whatever is signed, the dialog names it, and the same sum as
 * the SMS.
 */
export async function confirmBySms(page: Page, bank: Bank): Promise<void> {
  const subject = page.locator('cm-signing vn-operation-subject p').first();
  await expect(subject).toHaveText(/\p{L}{3}/u);
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await expect(codeField(page)).toBeEditable();
  const sums = [...(bank.messages[0]?.text ?? '').matchAll(/Сумма: ([\d\s]+,\d\d)/g)];
  if (sums.length === 1) {
    await expect(page.locator('cm-signing vn-operation-subject')).toContainText(sums[0][1]);
  }
  await typeCode(page, bank);
}

/** Types the code from the last SMS. */
export async function typeCode(page: Page, bank: Bank): Promise<void> {
  const field = codeField(page);
  await expect(field).toBeEditable();
  // As copied from the message
  await field.fill(`Пароль: ${lastCode(bank)}`);
}

export function lastCode(bank: Bank): string {
  return /\d{6}/.exec(bank.messages[0]?.text ?? '')?.[0] ?? '';
}
