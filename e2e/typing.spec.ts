import { expect, test } from './test.ts';

test('a key changes little on a page full of fields', async ({ page }) => {
  await page.goto('/kit/controls');
  const changes = await page.evaluateHandle(() => {
    const seen = { count: 0 };
    const everything = { attributes: true, characterData: true, childList: true, subtree: true };
    new MutationObserver((records) => (seen.count += records.length)).observe(document, everything);
    return seen;
  });
  const keys = '123456789012';
  for (const label of ['Сумма', 'Назначение платежа', 'Поле 20']) {
    const field = page.getByLabel(label, { exact: true });
    await field.focus();
    const before = (await changes.jsonValue()).count;
    await field.pressSequentially(keys);
    expect(((await changes.jsonValue()).count - before) / keys.length, label).toBeLessThan(4);
  }
});

test('a double tap takes all of an amount', async ({ page }) => {
  await page.goto('/kit/controls');
  const field = page.getByLabel('Сумма', { exact: true });
  await field.fill('1250,55');
  await field.dblclick({ position: { x: 25, y: 20 } });
  await page.keyboard.type('12400');
  await expect(field).toHaveValue('12 400');
});
