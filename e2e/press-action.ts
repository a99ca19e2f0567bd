import type { Page } from '@playwright/test';

/** Presses a button of a document's form as a person would after another one: taps within a second count as one. */
export async function pressAction(page: Page, name: string): Promise<void> {
  await page.waitForTimeout(1000);
  await page.getByRole('button', { name, exact: true }).click();
}
