import type { Page } from '@playwright/test';
import { PayControl } from '../bank/pay-control.ts';
import { Users } from '../bank/users.ts';
import type { RunningBank } from '../bank/server.ts';
import { logInOnPhone } from './phone.ts';
import { expect, test } from './test.ts';

/** The bank asks the user for a word about something; tells what the user decided. */
function ask(bank: RunningBank, title: string): { decision(): string } {
  const user = bank.get(Users).byLogin('ivanova')!;
  const payControl = bank.get(PayControl);
  const { id } = payControl.ask(user, [`${title}\nПолучатель: ООО «Северный лес»\nВремя: 12:30`], () => {});
  return { decision: () => payControl.statusOf(user, id) };
}

async function logInWithKey(page: Page, bank: RunningBank): Promise<void> {
  const registered = page.waitForResponse(/pay-control\/register/);
  await logInOnPhone(page, bank);
  await registered;
}

test('a notice leads to what waits in PayControl, and back when it is decided', async ({ page, bank }) => {
  await logInWithKey(page, bank);
  const payment = ask(bank, 'Платёж № 7');
  await expect(page.getByRole('heading', { name: 'Подтверждение операции' })).toBeVisible();
  await expect(page.getByText('12:30')).toBeVisible();
  await page.screenshot({ path: '/tmp/sh-transaction.png' });
  await page.getByRole('button', { name: 'Подтвердить' }).click();
  await expect(page).toHaveURL(/\/cabinet\/main/);
  expect(payment.decision()).toBe('SUCCEEDED');
});
