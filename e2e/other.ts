import { expect } from '@playwright/test';
import type { Page } from '@playwright/test';
import { Users } from '../bank/core/users.ts';
import type { RunningBank } from '../bank/server.ts';
import { press } from './controls.ts';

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

/** Tries to save a form while the user acts for another company in another window. Afterwards they are back there. */
export async function saveForOtherCompany(page: Page, bank: RunningBank): Promise<void> {
  const user = bank.get(Users).byLogin('ivanova')!;
  user.activeCompanyId = '1002';
  const asked = page.waitForResponse(/rest\/corp\/company/);
  await page.evaluate(() => new BroadcastChannel('company').postMessage('1002'));
  await asked;
  await press(page, 'Сохранить');
  await closeMessage(page, 'поэтому ничего не сохранено');
  user.activeCompanyId = '1001';
}
