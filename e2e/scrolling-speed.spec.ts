import type { CDPSession } from '@playwright/test';
import { Accounts } from '../bank/products/accounts.ts';
import { Ledger } from '../bank/core/ledger.ts';
import { busyMonth } from '../bank/products/movements.ts';
import { logIn } from './log-in.ts';
import { getTasks, record, scroll } from './tasks.ts';
import { expect, test } from './test.ts';

// A trace takes a picture of the page at every step.
test.use({ trace: 'off' });

// The company has a thousand operations, and the phone is four times slower than this machine.
let browser: CDPSession;

test.beforeEach(async ({ page, bank }) => {
  bank.get(Accounts).closeAll('1001');
  const { number } = bank.get(Accounts).open('1001', 'Оживленный', 5_000_000);
  for (const transfer of busyMonth({ account: number, name: 'ООО "Ромашка"' }, 1000)) {
    bank.get(Ledger).transfer(transfer);
  }
  browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 });
});

test('the first operations show within a second of the answer', async ({ page }) => {
  await page.addInitScript(() => {
    new MutationObserver((_, observer) => {
      if (document.querySelector('vn-history-item')) {
        observer.disconnect();
        performance.mark('operations');
      }
    }).observe(document, { childList: true, subtree: true });
  });
  const events = await record(browser, async () => {
    await logIn(page);
    await page.locator('vn-history-item').first().waitFor();
  });
  const waited = await page.evaluate(() => {
    const answers = performance
      .getEntriesByType('resource')
      .filter(({ name }) => /fordates|ul_get_stmt/.test(name));
    const answered = answers.map((answer) => (answer as PerformanceResourceTiming).responseEnd);
    return performance.getEntriesByName('operations')[0].startTime - Math.max(...answered);
  });
  const shown = events.find(({ name }) => name === 'operations')!;
  // The page's own work in this time: what other programs on the machine take of it doesn't count.
  const work = getTasks(
    events.filter(({ tid, ts }) => tid === shown.tid && ts < shown.ts && ts > shown.ts - waited * 1000),
  );
  expect(work.length).toBeGreaterThan(0);
  expect(work.reduce((sum, task) => sum + task, 0)).toBeLessThan(1000);
});

test('a thousand operations scroll by in short pieces of work', async ({ page }) => {
  await logIn(page);
  await page.getByRole('tab', { name: 'История' }).click();
  const history = page.locator('vn-documents-list-page');
  await history.locator('vn-history-item').first().waitFor();
  await history
    .locator('h3 button[aria-expanded=false]')
    .evaluateAll((days) => days.forEach((day) => (day as HTMLElement).click()));
  await page.mouse.move(200, 500);

  // Other programs on the machine make single tasks longer: a few may be, and a busy moment doesn't count.
  await expect(async () => {
    const tasks = getTasks(await record(browser, () => scroll(page)));
    expect(tasks[3]).toBeLessThan(50);
  }).toPass({ timeout: 60_000 });
  expect(await history.locator('vn-history-item').count()).toBeLessThan(60);
});
