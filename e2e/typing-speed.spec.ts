import { expect, test } from './test.ts';

// A trace takes a picture of the page at every key.
test.use({ trace: 'off' });

test('on a phone four times slower the work for a key fits into two frames', async ({ page }) => {
  await page.goto('/kit/controls');
  const browser = await page.context().newCDPSession(page);
  // Counts only the time in which the page itself worked, so that other programs don't make it slow.
  await browser.send('Performance.enable', { timeDomain: 'threadTicks' });
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  /** Milliseconds spent so far on scripts, styles and layout. */
  const work = async () => {
    const { metrics } = await browser.send('Performance.getMetrics');
    const counted = ['ScriptDuration', 'RecalcStyleDuration', 'LayoutDuration'];
    return metrics.reduce((sum, { name, value }) => sum + (counted.includes(name) ? value * 1000 : 0), 0);
  };
  const keys = '123456789012';
  for (const label of ['Сумма', 'Назначение платежа', 'Поле 20']) {
    const field = page.getByLabel(label, { exact: true });
    await field.focus();
    const before = await work();
    await field.pressSequentially(keys, { delay: 50 });
    expect(((await work()) - before) / keys.length, label).toBeLessThan(33);
  }
});
