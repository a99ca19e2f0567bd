import { expect } from '@playwright/test';
import type { Page } from '@playwright/test';

export async function typePin(page: Page, pin: string): Promise<void> {
  for (const digit of pin) {
    await page.getByRole('button', { name: digit, exact: true }).last().click();
  }
}

/** Answers what a phone asks after a login with the password: sets a PIN, and wants no finger. */
export async function setPin(
  page: Page,
  lastCode: () => string | Promise<string>,
  pin = '01234',
): Promise<void> {
  await expect(page.getByText('Придумайте код доступа')).toBeVisible();
  await typePin(page, pin);
  await expect(page.getByText('Повторите код')).toBeVisible();
  await typePin(page, pin);
  const field = page.getByLabel('Пароль из SMS');
  await expect(field).toBeEditable();
  await field.fill(await lastCode());
  await page.getByRole('button', { name: 'Нет' }).click();
}
