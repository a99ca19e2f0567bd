import type { Page } from '@playwright/test';
import { Logins } from '../bank/core/logins.ts';
import { expect, test } from './test.ts';

async function run(page: Page, step: string, outcome = 'готово'): Promise<void> {
  await page.getByRole('button', { name: step }).click();
  await expect(page.getByText(`${step}: ${outcome}`)).toBeVisible();
}

test.beforeEach(({ page }) => page.goto('/kit/logins'));

test('a session is opened in either way, serves requests and is closed', async ({ page, bank }) => {
  for (const login of ['Войти с Basic', 'Войти с HDigest']) {
    await run(page, login);
    await run(page, 'Запрос в сессии', 'компаний 3');
    await run(page, 'Закрыть сессию');
    expect(bank.get(Logins).sessions.size).toBe(0);
    await run(page, 'Запрос в сессии', 'отказ');
  }
});

test('tokens come by each grant, are renewed when they expire and can be revoked', async ({ page, bank }) => {
  const { tokens } = bank.get(Logins);
  await run(page, 'Войти с HDigest');
  for (const grant of ['Токен по паролю', 'Токен по логину сессии', 'Токен от имени банка']) {
    await run(page, grant);
    tokens.forEach((token) => (token.expiresAt = 0));
    await run(page, 'Запрос с токеном', 'компаний 3');
    await run(page, 'Отозвать токен');
    expect(tokens.size).toBe(0);
  }
  await run(page, 'Запрос с токеном', 'Не удалось получить access_token');
});
