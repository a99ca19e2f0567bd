import { expect, test } from './test.ts';

for (const address of ['/', '/an/old/bookmark']) {
  test(`the app starts with the login page at ${address}`, async ({ page }) => {
    await page.goto(address);
    await expect(page).toHaveURL(/\/account\/login$/);
    await expect(page.getByLabel('Логин')).toBeEditable();
  });
}
