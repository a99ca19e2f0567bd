import type { Page } from '@playwright/test';
import { expect, test } from './test.ts';

const pressBack = (page: Page) =>
  page.evaluate(() => (window as unknown as { phone: { back(): void } }).phone.back());

test('back asks before it closes the app, and only once', async ({ page }) => {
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

test('back on the login page closes the app without a question', async ({ page }) => {
  await page.goto('/account/login?phone=android');
  await expect(page.getByLabel('Логин')).toBeVisible();
  await pressBack(page);
  await expect(page).toHaveURL('about:blank');
});
