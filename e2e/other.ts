import { expect } from '@playwright/test';
import type { Page } from '@playwright/test';

export async function openOther(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Другое' }).click();
  await expect(page.getByText('Версия:')).toBeVisible();
}

/** From the main page; ends when the other company is the active one. */
export async function switchCompany(page: Page, name: string): Promise<void> {
  await page.locator('user-info').getByRole('button').click();
  await page.getByRole('dialog').getByRole('button', { name }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.locator('user-info')).toContainText(name);
}

/** Waits for the message with this text and puts it away. */
export async function closeMessage(page: Page, text: string | RegExp): Promise<void> {
  const message = page.locator('[data-layer=message]').getByRole('dialog').filter({ hasText: text });
  await message.getByRole('button', { name: 'Ок', exact: true }).click();
  await expect(message).toBeHidden();
}
