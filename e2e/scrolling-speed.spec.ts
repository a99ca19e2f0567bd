import { Accounts } from '../bank/accounts.ts';
import { Documents } from '../bank/documents.ts';
import { Ledger } from '../bank/ledger.ts';
import { busyMonth } from '../bank/movements.ts';
import { logIn } from './log-in.ts';
import { expect, test } from './test.ts';

// A trace takes a picture of the page at every step.
test.use({ trace: 'off' });

test('on a phone four times slower a thousand operations scroll by in short pieces of work', async ({
  page,
  bank,
}) => {
  // The first documents need the first accounts.
  bank.get(Documents);
  bank.get(Accounts).closeAll('1001');
  const { number } = bank.get(Accounts).open('1001', 'Оживленный', 5_000_000);
  for (const transfer of busyMonth({ account: number, name: 'ООО "Ромашка"' }, 1000)) {
    bank.get(Ledger).transfer(transfer);
  }
  await logIn(page);
  await page.getByRole('tab', { name: 'История' }).click();
  const history = page.locator('vn-documents-list-page');
  await history.locator('history-item').first().waitFor();
  await history
    .locator('h3 button[aria-expanded=false]')
    .evaluateAll((days) => days.forEach((day) => (day as HTMLElement).click()));

  const browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  /** What each task of the page cost, in ms of the processor. */
  const tasks: number[] = [];
  browser.on('Tracing.dataCollected', ({ value }) => {
    for (const { name, tdur } of value as unknown as { name: string; tdur?: number }[]) {
      if (name.endsWith('RunTask') && tdur) tasks.push(tdur / 1000);
    }
  });
  const traceConfig = { includedCategories: ['toplevel'] };
  await browser.send('Tracing.start', { transferMode: 'ReportEvents', traceConfig });
  await page.mouse.move(200, 500);
  for (let step = 0; step < 80; step++) {
    await page.mouse.wheel(0, 300);
    await page.waitForTimeout(50);
  }
  const end = new Promise<void>((resolve) => browser.once('Tracing.tracingComplete', () => resolve()));
  await browser.send('Tracing.end');
  await end;

  // Other programs on the machine make single tasks longer, so a few may be.
  expect(tasks.sort((a, b) => b - a)[20]).toBeLessThan(50);
  expect(await history.locator('history-item').count()).toBeLessThan(60);
});
