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

test('the hash functions are loaded with the first login, not before', async ({ page }) => {
  const scripts = watchScripts(page);
  const areLoaded = () => scripts.join('').includes('Unknown hash algorithm');
  await page.goto('/');
  await expect(page.getByLabel('Логин')).toBeEditable();
  expect(areLoaded()).toBe(false);
  await page.getByLabel('Логин').fill('ivanova');
  await page.getByLabel('Пароль', { exact: true }).fill('wrong');
  await page.getByRole('button', { name: 'Войти', exact: true }).click();
  await expect.poll(areLoaded).toBe(true);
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
