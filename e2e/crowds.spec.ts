import { countDrawn, crowds } from './crowds.ts';
import { logIn } from './log-in.ts';
import { expect, test } from './test.ts';

test('of a thousand operations only those near the screen are drawn, a few in each frame', async ({
  page,
  bank,
}) => {
  const { fill, open, move } = crowds.operations;
  fill(bank);
  await logIn(page);
  const rows = page.locator('vn-history-item');
  await rows.first().waitFor();
  expect(await rows.count()).toBeLessThan(80);

  await open(page);
  const drawn = await countDrawn(page, 'vn-documents-list-page vn-history-item');
  await move(page);
  const { inFrame, atOnce } = await drawn();
  expect(inFrame).toBeGreaterThan(0);
  expect(inFrame).toBeLessThanOrEqual(8);
  expect(atOnce).toBeLessThan(80);
});

test('of two thousand points the map draws only those near the screen', async ({ page, bank }) => {
  const { fill, open, move } = crowds.points;
  fill(bank);
  await logIn(page);
  await open(page);
  const drawn = await countDrawn(page, 'atm-map .leaflet-marker-icon');
  await move(page);
  const { inFrame, atOnce } = await drawn();
  expect(inFrame).toBeGreaterThan(0);
  expect(atOnce).toBeLessThan(200);
});
