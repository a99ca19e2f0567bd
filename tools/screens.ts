/*
 * Walks one browser page through login, the documents and a ruble payment as far as the SMS code,
 * keeping a PNG at each of four stops. The steps share that page and its session, so their order
 * matters, and `screens` holds the shots in the order taken. A second page then sets them in a row
 * and is itself saved as the picture.
 */
import { chromium } from '@playwright/test';
import { startBank } from '../bank/server.ts';
import { choose, pressAction } from '../e2e/controls.ts';
import { logIn } from '../e2e/log-in.ts';
import { Walk } from '../e2e/pages.ts';
import { fillRest, open } from '../e2e/pay.ts';
import { codeField } from '../e2e/phone.ts';
import { launchOptions, region } from './browser.ts';

/** Makes the README's picture: a few screens of the test build in `dist/test`, side by side. */
process.env['TZ'] = region.timezoneId;
const viewport = { width: 390, height: 780 };
const bank = await startBank({ app: 'dist/test' });
const browser = await chromium.launch(launchOptions);
const page = await browser.newPage({ baseURL: bank.url, viewport, ...region });
// Must come before the first navigation: the script runs in each new document, and `!important`
// lets its font win over the app's own.
await page.addInitScript(() => {
  const style = new CSSStyleSheet();
  style.replaceSync(':root { --font: Roboto, sans-serif !important }');
  document.adoptedStyleSheets = [style];
});
const walk = new Walk(page, bank);
const screens: Buffer[] = [];

await logIn(page);
await takeScreen();
await walk.go('/cabinet/documents');
await takeScreen();
await walk.goHome();
await open(page, 'Рублевый платёж');
await choose(page, 'Наименование контрагента', 'Аренда-Центр');
await fillRest(page);
await choose(page, 'Тип расчёта НДС', 'НДС 22%');
// A shot covers only the 780 px of the viewport, so the filled fields have to be scrolled into it.
await page
  .getByRole('combobox', { name: 'Наименование контрагента' })
  .evaluate((field) => field.scrollIntoView({ block: 'center' }));
await takeScreen();
await pressAction(page, 'Подписать и отправить');
await page.getByRole('button', { name: 'SMS-подпись' }).click();
// The code's countdown keeps this page from ever coming to rest.
await codeField(page).click();
screens.push(await page.screenshot({ animations: 'disabled' }));

/**
 * Four shots of 390 with three gaps and two paddings of 20 make 1660, which fits into 1700; at
 * 0.75 the picture is 1245 pixels wide.
 */
const sheet = await browser.newPage({ viewport: { width: 1700, height: 900 }, deviceScaleFactor: 0.75 });
await sheet.setContent(`
  <style>
    main { display: inline-flex; gap: 20px; padding: 20px; background: #dde1e6 }
    img { border-radius: 20px }
  </style>
  <main>${screens.map((png) => `<img src="data:image/png;base64,${png.toString('base64')}">`).join('')}</main>`);
await sheet.locator('main').screenshot({ path: 'docs/screens.png' });

await browser.close();
await bank.close();

async function takeScreen(): Promise<void> {
  await walk.rest();
  screens.push(await page.screenshot());
}
