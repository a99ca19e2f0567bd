import type { Page } from '@playwright/test';
import { pressEscape, stopClock, tapBlindly } from './controls.ts';
import { expect, test } from './test.ts';

/** Walks on with the Tab key and names the buttons on the way. */
async function walk(page: Page, steps: number): Promise<Set<string>> {
  const names = new Set<string>();
  for (let step = 0; step < steps; step++) {
    await page.keyboard.press('Tab');
    names.add(
      await page.evaluate(() => document.activeElement?.closest('button')?.textContent?.trim() ?? ''),
    );
  }
  return names;
}

test('dialogs lie over each other, and each gives the focus back to what opened it', async ({ page }) => {
  await page.goto('/kit/dialogs');
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const dialog = (name: string) => page.getByRole('dialog', { name });

  await button('Снизу').click();
  await expect(dialog('Диалог страницы')).toBeFocused();
  await button('Спросить').click();
  await expect(dialog('Выйти без сохранения?')).toBeFocused();
  expect(await walk(page, 8)).toEqual(new Set(['Да', 'Нет', '']));

  await pressEscape(page);
  await expect(button('Спросить')).toBeFocused();
  await button('Ошибка').last().click();
  await expect(dialog('Операция не удалась')).toHaveAccessibleDescription('Счёт закрыт.');
  await button('Ок').click();
  await expect(button('Ошибка').last()).toBeFocused();
  await page
    .locator('.modalOverlay')
    .first()
    .click({ position: { x: 200, y: 40 } });
  await expect(button('Снизу')).toBeFocused();
});

test('the second tap of a slow double tap answers no question', async ({ page }) => {
  await page.clock.install();
  await page.goto('/kit/dialogs');
  const answer = page.getByRole('dialog').getByRole('button', { name: 'Удалить' });
  await page.getByRole('button', { name: 'Удалить черновик' }).waitFor();
  await stopClock(page);
  await page.getByRole('button', { name: 'Удалить черновик' }).click();
  await page.clock.runFor(600);
  await tapBlindly(answer);
  await answer.press('Enter');
  await page.clock.runFor(200);
  await expect(page.getByText('Черновик: Удалён')).toBeHidden();
  await answer.click();
  await page.clock.runFor(400);
  await expect(page.getByText('Черновик: Удалён')).toBeVisible();
});

test('the second tap of a slow double tap on "Ок" or an answer presses nothing below', async ({ page }) => {
  await page.clock.install();
  await page.goto('/kit/dialogs');
  const opener = page.getByRole('button', { name: 'Успех' });
  const below = page.getByRole('button', { name: 'Удалить черновик' });
  const ok = page.getByRole('button', { name: 'Ок', exact: true });
  const question = page.getByRole('dialog', { name: 'Удалить черновик платежа?' });
  const { x, y } = (await below.boundingBox())!;
  // "Ок" stands at the bottom, in this window just over the button.
  await page.setViewportSize({ width: 390, height: Math.round(y) + 70 });
  const tap = async () => {
    await page.touchscreen.tap(x + 20, y + 20);
    await page.clock.runFor(600);
  };
  await stopClock(page);
  await opener.click();
  await page.clock.runFor(1000);
  // The sheet itself moves by no clock of ours.
  await ok.click({ trial: true });
  await tap();
  await tap();
  await expect(ok).toHaveCount(0);
  await expect(question).toBeHidden();
  await tap();
  await page.clock.runFor(200);
  await question.getByRole('button', { name: 'Удалить' }).click({ trial: true });
  await tap();
  await tap();
  await expect(page.getByText('Черновик: Удалён')).toBeVisible();
  await expect(question).toBeHidden();
});

test('after "Ок" a tap elsewhere works at once', async ({ page }) => {
  await page.clock.install();
  await page.goto('/kit/dialogs');
  await page.getByRole('button', { name: 'Успех' }).waitFor();
  await stopClock(page);
  await page.getByRole('button', { name: 'Успех' }).click();
  await page.clock.runFor(1000);
  await page.getByRole('button', { name: 'Ок', exact: true }).click();
  await page.clock.runFor(100);
  await page.getByRole('button', { name: 'Ошибка' }).click();
  await page.clock.runFor(100);
  await expect(page.getByRole('dialog', { name: 'Операция не удалась' })).toBeVisible();
});

test('nothing but the lock can be reached while it is shown', async ({ page }) => {
  await page.goto('/kit/dialogs');
  await page.getByRole('button', { name: 'Замок' }).click();
  await page.keyboard.press('Escape');
  expect(await walk(page, 5)).toEqual(new Set(['Открыть замок', '']));
  await page.getByRole('button', { name: 'Открыть замок' }).click();
  await expect(page.getByRole('button', { name: 'Замок' })).toBeFocused();
});

/** Pulls the sheet down and lets it go; tells where it was then. */
async function pull(page: Page, distance: number): Promise<number> {
  const sheet = page.getByRole('dialog');
  // A sheet that still moves isn't where it seems to be.
  await sheet.evaluate(async (element) => {
    await Promise.all(element.getAnimations().map(({ finished }) => finished));
  });
  const { x, y } = (await sheet.boundingBox())!;
  await page.mouse.move(x + 195, y + 10);
  await page.mouse.down();
  await page.mouse.move(x + 195, y + 10 + distance, { steps: 3 });
  await page.mouse.up();
  return y + distance;
}

test('a sheet closes when it is pulled down far enough', async ({ page }) => {
  await page.goto('/kit/dialogs');
  await page.getByRole('button', { name: 'Снизу' }).click();
  await pull(page, 40);
  await expect(page.getByRole('dialog')).toBeVisible();
  await pull(page, 120);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a sheet slides out from where it was let go, and can be used no more meanwhile', async ({ page }) => {
  await page.goto('/kit/dialogs');
  await page.evaluate(() => {
    const style = new CSSStyleSheet();
    style.replaceSync(
      '.modalContainer_leaving, .modalContainer_leaving * { animation-duration: 2s !important }',
    );
    document.adoptedStyleSheets = [style];
  });
  await page.getByRole('button', { name: 'Список' }).click();
  const letGoAt = await pull(page, 120);
  await expect(page.locator('.modalContainer_leaving')).toHaveAttribute('inert');
  const sheet = page.locator('.modal');
  expect((await sheet.boundingBox())!.y).toBeGreaterThanOrEqual(letGoAt);
  await expect(sheet).toHaveCount(0);
});
