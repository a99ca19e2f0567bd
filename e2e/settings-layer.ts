import type { Page } from '@playwright/test';

/** Lays these settings over the app's own at every start from now on, so that an option can be tried. */
export async function startWithSettings(page: Page, settings: object): Promise<void> {
  await page.addInitScript((text) => sessionStorage.setItem('settings', text), JSON.stringify(settings));
}
