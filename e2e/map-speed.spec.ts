import { Points } from '../bank/offices/points.ts';
import { logIn, openInApp } from './log-in.ts';
import { getTasks, record } from './tasks.ts';
import { expect, test } from './test.ts';

// A trace takes a picture of the page at every step.
test.use({ trace: 'off' });

test('two thousand points are panned and zoomed in short pieces of work', async ({ page, bank }) => {
  bank.get(Points).spread(3200);
  await logIn(page);
  await openInApp(page, '/cabinet/offices');
  await page.getByRole('button', { name: 'Банкоматы' }).click();
  await page
    .getByRole('button', { name: /^Точек рядом/ })
    .first()
    .waitFor();
  const browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setCPUThrottlingRate', { rate: 4 });

  const move = async () => {
    for (const step of [-120, -120, 120, 120]) {
      await page.mouse.move(200, 400);
      await page.mouse.down();
      await page.mouse.move(200 + step, 400 + step, { steps: 8 });
      await page.mouse.up();
      await page.mouse.wheel(0, step);
      await page.waitForTimeout(500);
    }
  };
  // Other programs on the machine make single tasks longer: a few may be, and a busy moment doesn't count.
  await expect(async () => {
    expect(getTasks(await record(browser, move))[1]).toBeLessThan(100);
  }).toPass({ timeout: 60_000 });
});
