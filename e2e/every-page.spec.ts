import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { AppSettings } from '../bank/app-settings/app-settings.ts';
import { Answer } from '../bank/bank.ts';
import type { Bank, Disturbance } from '../bank/bank.ts';
import { Users } from '../bank/core/users.ts';
import { PayControl } from '../bank/signing/pay-control.ts';
import { press } from './controls.ts';
import { logIn, typeLogin } from './log-in.ts';
import { openOther, switchCompany } from './other.ts';
import { Walk, places, placesAtDoor, placesOnPhone } from './pages.ts';
import type { Place } from './pages.ts';
import { logInOnPhone, typePin } from './phone.ts';
import { expect, test } from './test.ts';

/** The name, the tax number, and some accounts, cards, contracts, payees, templates and people of the first company. */
const firstCompany =
  /Ромашка|7709123453|4821|5090|4417|КД-2025|КЛ-2025|Удобный»\s+500|Теплый дом|Связь и интернет|Белова|Запрос об уточнении/;

test.use({ viewport: { width: 320, height: 700 }, contextOptions: { reducedMotion: 'reduce' } });
test.describe.configure({ timeout: 400_000 });

let scriptErrors: string[];

test.beforeEach(({ page }) => {
  scriptErrors = [];
  page.on('pageerror', ({ message }) => scriptErrors.push(message));
  page.on('console', (line) => line.text().startsWith('ERROR') && scriptErrors.push(line.text()));
});

test.afterEach(() => expect(scriptErrors).toEqual([]));

/** What must hold of the page that is open. */
async function inspect(page: Page, walk: Walk, { title, asksAgain }: Pick<Place, 'title' | 'asksAgain'>) {
  const at = new URL(page.url()).pathname;
  await expect(page.getByRole('heading', { name: title, exact: true }).first(), at).toBeVisible();
  await walk.rest();
  const unknown = (await walk.answers()).filter(({ status = 200 }) => status >= 400);
  expect.soft(unknown, `${at}: requests that the bank doesn't take`).toEqual([]);
  expect.soft(asksAgain ? [] : await walk.repeated(), `${at}: requests sent twice`).toEqual([]);
  expect.soft(await page.evaluate(findBlank), `${at}: named, and nothing to see`).toEqual([]);
  expect.soft(await page.evaluate(findCutOff), `${at}: beyond the screen in doubled text`).toEqual([]);

  const { violations } = await new AxeBuilder({ page })
    .withTags(['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'])
    .setLegacyMode()
    .analyze();
  const faults = violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
  expect.soft(faults, `${at}: accessibility`).toEqual([]);
}

/** Runs in the browser: the parts that have a name and should be in sight, but no size. */
function findBlank(): string[] {
  return [...document.querySelectorAll('[aria-label]')]
    .filter((element) => element.checkVisibility() && !element.closest('[inert], [hidden]'))
    .filter((element) => !(element.getBoundingClientRect().height && element.getBoundingClientRect().width))
    .map((element) => element.outerHTML.slice(0, 200));
}

/** Runs in the browser: the texts that reach over the right edge, other than in a strip that scrolls or shortens them. */
function findCutOff(): string[] {
  const isInStrip = (element: Element | null): boolean =>
    !!element &&
    !element.matches('ion-content, .ion-page') &&
    (['auto', 'hidden'].includes(getComputedStyle(element).overflowX) && !element.matches('.card')
      ? true
      : isInStrip(element.parentElement));
  document.documentElement.style.fontSize = '200%';
  const cutOff: string[] = [];
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  for (let text = texts.nextNode(); text; text = texts.nextNode()) {
    const range = document.createRange();
    range.selectNode(text);
    const isOver = range.getBoundingClientRect().right > innerWidth + 1;
    if (isOver && !isInStrip(text.parentElement)) {
      cutOff.push(text.textContent ?? '');
    }
  }
  document.documentElement.style.fontSize = '';
  return cutOff;
}

/** All that a page says, what stands in its fields included. */
function readAll(page: Page): Promise<string> {
  return page.evaluate(() => {
    const fields = [...document.querySelectorAll<HTMLInputElement>('input, textarea')];
    return [document.body.textContent, ...fields.map(({ value }) => value)].join(' ');
  });
}

/** Disturbs all that the bank is asked, but not the files of the app, until the returned function is called. */
function disturbAll(bank: Bank, disturbance: Disturbance): () => void {
  const ends = ['GET rest', 'POST rest', 'PUT rest', 'GET public'].map((route) =>
    bank.disturb(route, disturbance),
  );
  return () => ends.forEach((end) => end());
}

async function closeDialogs(page: Page): Promise<void> {
  await expect(async () => {
    if (await page.getByRole('dialog').count()) {
      await page.keyboard.press('Escape');
    }
    await expect(page.getByRole('dialog')).toHaveCount(0, { timeout: 500 });
  }).toPass();
}

for (const [name, group] of Object.entries(places)) {
  test(`the pages of ${name} are sound, and keep nothing of a company that was left`, async ({
    page,
    bank,
  }) => {
    const walk = new Walk(page, bank);
    await logIn(page);
    // On a phone the data come after the page's script.
    const hurry = disturbAll(bank, { delay: 500 });
    await walk.rest();
    for (const place of group) {
      await walk.open(place);
      await inspect(page, walk, place);
      await walk.goHome();
    }
    hurry();

    await switchCompany(page, 'ИП Иванова');
    for (const place of group.filter(({ tap, isPersonal }) => !tap && !isPersonal)) {
      await walk.go(walk.urlOf(place));
      expect.soft(await readAll(page), walk.urlOf(place)).not.toMatch(firstCompany);
      await closeDialogs(page);
      await walk.goHome();
    }

    await switchCompany(page, 'Ромашка');
    await walk.open(group[1]);
    await walk.goHome();
    await openOther(page);
    await press(page, 'Сменить пользователя');
    await expect(page.getByLabel('Логин')).toBeEditable();
    await expect.poll(() => readAll(page)).not.toMatch(firstCompany);
    expect(await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]))).not.toMatch(
      firstCompany,
    );
  });

  test(`the pages of ${name} say that the bank fails, and offer a way on`, async ({ page, bank }) => {
    const walk = new Walk(page, bank);
    await logIn(page);
    await walk.rest();
    const answer = new Answer(500, { errorCode: '500', errorText: 'Сбой' });
    disturbAll(bank, { answer });

    for (const place of group.filter(({ needsNothing, tap }) => !needsNothing && !tap)) {
      await walk.open(place);
      if ((await walk.answers()).some(({ status }) => status === 500)) {
        await closeDialogs(page);
        const retry = page.getByRole('button', { name: 'Повторить', exact: true });
        await expect.soft(retry.first(), walk.urlOf(place)).toBeVisible();
      }
      await walk.goHome();
    }
  });
}

test('the pages before the cabinet are sound', async ({ page, bank }) => {
  const walk = new Walk(page, bank);
  await page.goto('/');
  await expect(page.getByLabel('Логин')).toBeEditable();
  for (const place of placesAtDoor) {
    await walk.open(place);
    await inspect(page, walk, place);
  }
  await typeLogin(page, 'petrov', 'Osen2025!');
  await inspect(page, walk, { title: 'Смена пароля' });
});

test(
  "a phone's pages for a new version and a new PIN are sound",
  { tag: '@android' },
  async ({ page, bank }) => {
    const mobileVersionUrl = 'https://bank.example/new.apk';
    Object.assign(bank.get(AppSettings).mobileSettings, { mobileVersion: '99.0.0', mobileVersionUrl });
    // The download never ends, so its page stays.
    await page.route(mobileVersionUrl, () => {});
    await page.goto('/?phone=android');
    const download = page.waitForRequest(mobileVersionUrl);
    await press(page, 'Скачать');
    await download;
    const walk = new Walk(page, bank);
    await inspect(page, walk, { title: 'Идёт загрузка новой версии приложения' });

    await press(page, 'Отменить');
    await walk.rest();
    await typeLogin(page, 'ivanova', 'Vesna2026!');
    await inspect(page, walk, { title: 'Придумайте код доступа' });
  },
);

test('the pages that only a phone has are sound', async ({ page, bank }) => {
  const walk = new Walk(page, bank);
  const registered = page.waitForResponse(/pay-control\/register/);
  await logInOnPhone(page, bank);
  await registered;
  await walk.rest();
  for (const place of placesOnPhone) {
    await walk.open(place);
    await inspect(page, walk, place);
  }

  await walk.goHome();

  const user = bank.get(Users).byLogin('ivanova')!;
  for (const title of ['Платёж № 7', 'Платёж № 8']) {
    bank.get(PayControl).ask(user, [title], () => {});
  }
  await inspect(page, walk, { title: 'PayControl', asksAgain: true });
  await page.getByRole('button', { name: 'Платёж № 7' }).click();
  await inspect(page, walk, { title: 'Подтверждение операции', asksAgain: true });

  for (const address of ['/', '/offline']) {
    walk.requests = [];
    await page.goto(address);
    await inspect(page, walk, { title: 'Введите код' });
  }
  await typePin(page, '01234');
  await expect(page).toHaveURL(/offline\/pay-control/);
  await inspect(page, walk, { title: 'Подтверждение операции' });
});
