import { expect, test } from './test.ts';

test('the app starts with the login page', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveURL(/\/account\/login$/);
  await expect(page.getByLabel('Логин')).toBeEditable();
});
