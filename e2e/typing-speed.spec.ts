import { watchWorkOnSlowPhone } from './tasks.ts';
import { expect, test } from './test.ts';

// A trace takes a picture of the page at every key.
test.use({ trace: 'off' });

test('on a phone four times slower the work for a key fits into two frames', async ({ page }) => {
  await page.goto('/kit/controls');
  const work = await watchWorkOnSlowPhone(page);
  const keys = '123456789012';
  for (const label of ['Сумма', 'Назначение платежа', 'Поле 20']) {
    const field = page.getByLabel(label, { exact: true });
    await field.focus();
    const before = await work();
    await field.pressSequentially(keys, { delay: 50 });
    expect(((await work()) - before) / keys.length, label).toBeLessThan(33);
  }
});
