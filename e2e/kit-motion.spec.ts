import type { Locator, Page } from '@playwright/test';
import { expect, test } from './test.ts';

interface PageFrame extends Element {
  scrollToPoint(x: number, y: number): Promise<void>;
}

/** Presses in the middle of the element's top, moves by so many px and lets go. */
async function drag(page: Page, element: Locator, x: number, y: number): Promise<void> {
  await element.hover();
  const box = (await element.boundingBox())!;
  const [startX, startY] = [box.x + box.width / 2, box.y + 10];
  await page.mouse.move(startX, startY);
  await page.mouse.down();
  await page.mouse.move(startX + x, startY + y, { steps: 10 });
  await page.mouse.up();
}

test.use({ reducedMotion: 'reduce' });

test('the endless strip follows a drag and the arrow keys, and a pulled page refreshes', async ({ page }) => {
  await page.goto('/kit/gestures');
  const strip = page.locator('.swipe-menu__window');
  const chosen = page.locator('vn-swipe-menu').getByRole('button', { pressed: true });
  await drag(page, strip, 120, 0);
  await expect(chosen).toHaveAccessibleName('Резервный');
  await expect(page.getByText('Резервный счёт')).toBeInViewport();
  await strip.press('ArrowRight');
  await expect(chosen).toHaveAccessibleName('Основной');

  // The page begins to listen a moment after it is drawn.
  await expect(async () => {
    await drag(page, page.locator('.small-screen'), 0, 260);
    await expect(page.getByText('Обновлений: 0')).toBeHidden({ timeout: 1000 });
  }).toPass();
  await expect(page.locator('vn-pull-refresher .is-active')).toHaveCount(0);
});

test("what follows the scrolling follows the page's content, not the window", async ({ page }) => {
  await page.goto('/kit/scrolling');
  const scroll = (within: Locator, top: number) =>
    within.evaluate((element, top) => element.closest<PageFrame>('ion-content')!.scrollToPoint(0, top), top);

  const bar = page.locator('vn-navbar');
  await scroll(bar, 90);
  await expect(page.getByText('90 px')).toBeVisible();
  await expect(bar).not.toContainClass('on-scroll');
  await scroll(bar, 91);
  await expect(bar).toContainClass('on-scroll');

  const month = page.getByText('Май', { exact: true });
  await expect(month).not.toContainClass('has-arrived');
  await scroll(month, 200);
  await expect(month).toContainClass('has-arrived');

  const link = page.getByRole('link', { name: 'К полосе' });
  await link.click();
  await expect(page.locator('#thin-bar')).toBeInViewport({ ratio: 0.9 });
  await page.locator('#thin-bar .track').click();
  await expect(page.locator('#thin-bar').getByText('Платёж № 15')).toBeInViewport();
  await page.getByRole('button', { name: 'Наверх' }).click();
  await expect(link).toBeInViewport();
});

test('a block shows only the items that fit, until all are asked for', async ({ page }) => {
  await page.goto('/kit/folding');
  const all = page.getByRole('button', { name: 'Все виды' });
  await expect(all).toBeVisible();
  await expect(page.getByText('Налоги')).toBeVisible();
  await expect(page.getByText('Заявки')).toBeHidden();
  await all.click();
  await expect(page.getByText('Заявки')).toBeVisible();
});
