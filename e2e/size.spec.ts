import type { Page } from '@playwright/test';
import { globSync, readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';
import { logIn } from './log-in.ts';
import { expect, test } from './test.ts';

/** The text of every script that the page asks for from now on. */
function watchScripts(page: Page): string[] {
  const scripts: string[] = [];
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    if (pathname.endsWith('.js')) {
      scripts.push(readFileSync(`dist/test${pathname}`, 'utf8'));
    }
  });
  return scripts;
}

test('the login page needs at most 240 kB of compressed script', { tag: '@browser' }, async ({ page }) => {
  const scripts = watchScripts(page);
  await page.goto('/');
  await expect(page.getByLabel('Логин')).toBeEditable();
  const total = scripts.reduce((sum, script) => sum + gzipSync(script).length, 0);
  expect(total).toBeLessThan(240_000);
});

test('the login page fetches the hash functions for its login, but shows without them', async ({ page }) => {
  let isAsked = false;
  await page.route('**/*.js', (route) => {
    const script = readFileSync(`dist/test${new URL(route.request().url()).pathname}`, 'utf8');
    const isHeldBack = script.includes('Unknown hash algorithm');
    isAsked ||= isHeldBack;
    return isHeldBack ? undefined : route.continue();
  });
  await page.goto('/', { waitUntil: 'commit' });
  await expect(page.getByLabel('Логин')).toBeEditable();
  await expect.poll(() => isAsked).toBe(true);
});

/** The selectors of the components in these files. */
function selectorsIn(files: string): string[] {
  return globSync(files).flatMap(
    (file) => /selector: '([\w-]+)'/.exec(readFileSync(file, 'utf8'))?.[1] ?? [],
  );
}

test(
  "entering the cabinet loads no feature's pages or forms but the main page's",
  { tag: '@browser' },
  async ({ page }) => {
    const scripts = watchScripts(page);
    await logIn(page);
    await expect(page.getByText('1 284 350')).toBeVisible();
    await page.waitForLoadState('networkidle');

    const loaded = scripts.join('').replace(/[\s"'`]/g, '');
    const isLoaded = (selector: string) => loaded.includes(`selectors:[[${selector}]]`);
    const needed = selectorsIn('src/features/{login,main}/**/*.ts');
    const pages = selectorsIn('src/{features,payments,requests}/**/*-{page,form}.ts');
    expect(pages.filter(isLoaded)).toContain('vn-main-page');
    expect(pages.filter((selector) => isLoaded(selector) && !needed.includes(selector))).toEqual([]);
    const later = 'src/{ui/extras,documents,signing,ui/forms/{extras,date,files}}/**/*.ts';
    expect(selectorsIn(later).filter(isLoaded)).toEqual([]);
  },
);
