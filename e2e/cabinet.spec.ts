import { logInOnPhone, onPhone, typePin } from './phone.ts';
import { expect, test } from './test.ts';

test('the cabinet has four tabs, and nothing of it stays when the user has left', async ({ page }) => {
  await page.goto('/?phone=ios');
  await page.getByRole('button', { name: 'Демо-режим' }).click();
  const tab = (name: string) => page.getByRole('tab', { name });
  await expect(tab('Главная')).toHaveAttribute('aria-selected', 'true');
  for (const [name, address] of [
    ['Платежи', 'payments'],
    ['История', 'documents'],
    ['Другое', 'other'],
  ]) {
    await tab(name).click();
    await expect(page).toHaveURL(`/cabinet/${address}`);
    await expect(tab(name)).toHaveAttribute('aria-selected', 'true');
  }

  await onPhone(page, (phone) => phone.pause());
  await onPhone(page, (phone) => phone.resume());
  await expect(page.getByLabel('Логин')).toBeVisible();
  await expect(page.locator('vn-cabinet-layout-page')).toHaveCount(0);
});

test('the notice that opened the app leads to PayControl once the user is in', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Введите код' })).toBeVisible();
  await onPhone(page, (phone) => phone.push({ type: 'PayControl_transaction' }));
  await expect(page).toHaveURL(/\/pincode\/login/);
  await typePin(page, '01234');
  await expect(page).toHaveURL(/\/cabinet\/documents\/pay-control/);
});
