import { defineConfig } from '@playwright/test';
import { launchOptions } from './tools/browser.ts';

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  forbidOnly: !!process.env['CI'],
  // A busy machine is no fault of the app: it gets time, and a second try that the list then names as flaky.
  timeout: 120_000,
  expect: { timeout: 15_000 },
  retries: 1,
  reporter: 'list',
  workers: process.env['CI'] ? 4 : undefined,
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'ru-RU',
    timezoneId: 'Europe/Moscow',
    trace: 'on-first-retry',
    launchOptions,
  },
});
