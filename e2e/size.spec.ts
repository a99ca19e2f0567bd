import { gzipSync } from 'node:zlib';
import { expect, test } from './test.ts';

test('the login page needs at most 300 kB of compressed script', async ({ page }) => {
  const sizes: Promise<number>[] = [];
  page.on('response', (response) => {
    if (new URL(response.url()).pathname.endsWith('.js')) {
      sizes.push(response.body().then((script) => gzipSync(script).length));
    }
  });
  await page.goto('/');
  await expect(page.getByLabel('Логин')).toBeEditable();
  const total = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0);
  expect(total).toBeLessThan(300_000);
});
