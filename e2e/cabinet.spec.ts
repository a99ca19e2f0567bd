import { onPhone } from './phone.ts';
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
