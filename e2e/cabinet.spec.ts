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

test('pages take the focus along, and their tabs fit a narrow phone with type twice as large', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 700 });
  await page.goto('/');
  await page.addStyleTag({ content: 'html { font-size: 200% !important }' });
  await page.getByRole('button', { name: 'Демо-режим' }).click();
  const tabs = page.getByRole('tab');
  for (const tab of [tabs.first(), tabs.last()]) {
    await expect(tab).toBeInViewport({ ratio: 1 });
  }

  await page.getByRole('tab', { name: 'Платежи' }).press('Enter');
  await expect(page.getByRole('tab', { name: 'Платежи' })).toBeFocused();
  const payment = page.getByRole('button', { name: 'Рублевый платёж' });
  await payment.click();
  await expect(page.getByRole('heading', { name: 'Рублевый платёж' })).toBeFocused();
  await page.getByRole('button', { name: 'Назад' }).click();
  await expect(payment).toBeFocused();
});
