import type { Page } from '@playwright/test';
import { press, pressAction, pressEscape } from './controls.ts';
import { typeLogin } from './log-in.ts';
import { open, payForest } from './pay.ts';
import { expect, test } from './test.ts';

const pressBack = (page: Page) =>
  page.evaluate(() => (window as unknown as { phone: { back(): void } }).phone.back());

test('back asks before it closes the app, and only once', { tag: '@android' }, async ({ page }) => {
  await page.goto('/kit?phone=android');
  await expect(page.getByRole('heading').first()).toBeVisible();
  const question = page.getByRole('dialog', { name: 'Вы уверены, что хотите закрыть приложение?' });

  await pressBack(page);
  await expect(question).toBeVisible();
  // A sheet that is still coming takes no press: it was meant for what lay there before.
  await expect(async () => {
    await pressBack(page);
    await expect(question).toBeHidden({ timeout: 500 });
  }).toPass();

  await pressBack(page);
  await question.getByRole('button', { name: 'Да' }).click();
  await expect(page).toHaveURL('about:blank');
});

test('back on the login page closes the app without a question', { tag: '@android' }, async ({ page }) => {
  await page.goto('/account/login?phone=android');
  await expect(page.getByLabel('Логин')).toBeVisible();
  await pressBack(page);
  await expect(page).toHaveURL('about:blank');
});

test(
  'the browser’s back button leaves the cabinet for no login page, and takes an open dialog along',
  { tag: '@browser' },
  async ({ page }) => {
    await page.goto('/');
    await page.getByRole('button', { name: 'Забыли пароль?' }).click();
    await page.getByRole('button', { name: 'Отмена' }).click();
    await expect(page.getByLabel('Логин')).toHaveCount(1);
    await typeLogin(page, 'ivanova', 'Vesna2026!');
    await payForest(page);
    const signing = page.getByRole('dialog', { name: 'Подтверждение операции' });
    await pressAction(page, 'Подписать и отправить');
    await signing.getByRole('button', { name: 'SMS-подпись' }).waitFor();
    await pressEscape(page);
    await expect(signing).toBeHidden();
    await pressAction(page, 'Подписать и отправить');
    await signing.getByRole('button', { name: 'SMS-подпись' }).waitFor();
    await page.goBack();
    await expect(signing).toBeHidden();
    await expect(page).toHaveURL(/\/main/);
    await page.goBack();
    await expect(page).toHaveURL(/\/cabinet\/main/);
  },
);

test(
  'back closes the list that is open, and leaves the form beneath as it is',
  { tag: '@android' },
  async ({ page }) => {
    await page.goto('/?phone=android');
    await press(page, 'Демо-режим');
    await open(page, 'Рублевый платёж');
    await page.getByLabel('Сумма перевода').fill('1250,50');
    await page.getByRole('combobox', { name: 'Откуда списать' }).click();
    const list = page.getByRole('listbox');
    await expect(list).toBeVisible();
    await expect(async () => {
      await pressBack(page);
      await expect(list).toBeHidden({ timeout: 500 });
    }).toPass();
    await expect(page.getByLabel('Сумма перевода')).toHaveValue(/1.250,50/);
  },
);
