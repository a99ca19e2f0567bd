import { test as base } from '@playwright/test';
import { startBank } from '../bank/server.ts';
import type { RunningBank } from '../bank/server.ts';

export { expect } from '@playwright/test';

/** Every test has a bank of its own, which also serves the app: `bank` reads its memory and disturbs it. */
export const test = base.extend<{ bank: RunningBank }>({
  bank: async ({}, use) => {
    const bank = await startBank({ app: 'dist/test' });
    await use(bank);
    await bank.close();
  },
  baseURL: async ({ bank }, use) => use(bank.url),
});
