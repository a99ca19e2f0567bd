import { defineConfig } from '@playwright/test';
import './e2e/day.ts';
import { launchOptions, region } from './tools/browser.ts';

process.env['TZ'] = region.timezoneId;

/** What only a browser has, or only a phone with a back button: marked tests are left out elsewhere. */
const foreign: Record<string, RegExp> = { android: /@browser/, ios: /@browser|@android/ };

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  grepInvert: foreign[process.env['PHONE'] ?? ''],
  forbidOnly: !!process.env['CI'],
  // A busy machine is no fault of the app: it gets time, and a second try that the list then names as flaky.
  timeout: 120_000,
  expect: { timeout: 15_000 },
  retries: 1,
  reporter: 'list',
  workers: '100%',
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    ...region,
    trace: 'on-first-retry',
    launchOptions,
  },
});
