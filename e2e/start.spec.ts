import { expect, test } from './test.ts';

test('the app starts', async ({ page }) => {
  await page.goto('/');
  await expect(page).toHaveTitle('Vornet');
  await expect(page.getByText('Vornet')).toBeVisible();
});
