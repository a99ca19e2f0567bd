import { expect } from '@playwright/test';
import type { Locator, Page } from '@playwright/test';

/** A text on the page in sight: the pages under it keep theirs. */
export function shown(page: Page, text: string | RegExp): Locator {
  return page.getByText(text).filter({ visible: true });
}

export async function press(page: Page, name: string): Promise<void> {
  const button = page.getByRole('button', { name, exact: true });
  // While one page slides over another, both have their buttons.
  await expect.poll(() => button.count()).toBeLessThan(2);
  await button.click();
}

/** Presses a button of a document's form as a person would after another one: taps within a second count as one. */
export async function pressAction(page: Page, name: string): Promise<void> {
  await page.waitForTimeout(1000);
  await page.getByRole('button', { name, exact: true }).click();
}

/** Chooses what a list offers, or types what it doesn't have. */
export async function choose(page: Page, label: string, text: string): Promise<void> {
  const dialog = page.getByRole('dialog', { name: label });
  // A click goes astray when the page just then begins to scroll to the field that was filled before.
  await expect(async () => {
    if (!(await dialog.isVisible())) {
      await page.getByRole('combobox', { name: label, exact: true }).click({ timeout: 10_000 });
    }
    await expect(dialog).toBeVisible({ timeout: 5000 });
  }).toPass();
  const field = dialog.getByRole('combobox');
  if (await field.isVisible()) {
    await expect(field).toBeFocused();
    await field.fill(text);
  }
  const option = dialog.getByRole('option', { name: text });
  const apply = dialog.getByRole('button', { name: 'Применить' });
  await expect(option.or(apply).first()).toBeVisible();
  // The sheet changes under the finger when a search answers meanwhile.
  await expect(async () => {
    if (await dialog.isVisible()) {
      await ((await option.count()) ? option.first() : apply).click({ timeout: 10_000 });
    }
  }).toPass();
  await expect(dialog).toBeHidden();
}

/** From here on time passes only in `page.clock.runFor`. The page needs `page.clock.install()` before it opens. */
export async function stopClock(page: Page): Promise<void> {
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
}

/** Taps where the button is, as a finger does that was meant for something else: it doesn't wait until it works. */
export async function tapBlindly(button: Locator): Promise<void> {
  await button.click({ force: true });
}

/** Presses Escape on a sheet that is in sight. In its first 300 ms a sheet takes no order to close. */
export async function pressEscape(page: Page): Promise<void> {
  await page.waitForTimeout(350);
  await page.keyboard.press('Escape');
}
