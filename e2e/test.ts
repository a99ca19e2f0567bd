import { test as base } from '@playwright/test';
import type { BrowserContext, Page } from '@playwright/test';
import { startBank } from '../bank/server.ts';
import type { RunningBank } from '../bank/server.ts';
import { advanceClock, lead } from './day.ts';

export { expect } from '@playwright/test';

/** Runs in each page before the app: with `PHONE=android` or `PHONE=ios` every test has that phone. */
function startOnPhone(phone: string): void {
  if (location.protocol.startsWith('http')) {
    sessionStorage.setItem('phone', phone);
    history.replaceState(history.state, '', location.href.replace(/\bphone=\w+/, `phone=${phone}`));
  }
}

/** While a sheet slides out, its texts are there for a moment longer, and a test would find them twice. */
function hurrySheets(): void {
  const style = new CSSStyleSheet();
  style.replaceSync('.modalContainer_leaving { animation: none !important }');
  document.adoptedStyleSheets = [style];
}

async function prepare(context: BrowserContext): Promise<void> {
  await context.addInitScript(advanceClock, lead);
  await context.addInitScript(hurrySheets);
  const phone = process.env['PHONE'];
  if (phone) {
    await context.addInitScript(startOnPhone, phone);
  }
}

/**
 * Every test has a bank of its own, which also serves the app: `bank` reads its memory and disturbs it. `colleague` is
 * somebody else's browser.
 */
export const test = base.extend<{ bank: RunningBank; colleague: Page }>({
  bank: async ({}, use) => {
    const bank = await startBank({ app: 'dist/test' });
    await use(bank);
    await bank.close();
  },
  baseURL: async ({ bank }, use) => use(bank.url),
  context: async ({ context }, use) => {
    await prepare(context);
    await use(context);
  },
  colleague: async ({ browser }, use) => {
    const context = await browser.newContext();
    await prepare(context);
    await use(await context.newPage());
    await context.close();
  },
});
