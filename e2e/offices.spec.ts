import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Points } from '../bank/offices/points.ts';
import { choose, press, pressEscape, shown } from './controls.ts';
import { logIn, openInApp } from './log-in.ts';
import { logInOnPhone, onPhone } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

const address = '/cabinet/offices';
const rows = (page: Page) => page.locator('atm-list').getByRole('button');
const openFilter = (page: Page) => page.getByRole('link', { name: 'Фильтр' }).click();

test('the nearest office leads map and list, and taps open the right points', async ({ page, bank }) => {
  const scripts: string[] = [];
  page.on('request', (request) => scripts.push(request.url()));
  await logInOnPhone(page, bank);
  await onPhone(page, (phone) => (phone.position = { latitude: 55.79, longitude: 49.12 }));
  expect(scripts.filter((url) => url.includes('map.css'))).toEqual([]);
  await openInApp(page, address);

  await press(page, 'Показать списком');
  await expect(rows(page).first()).toContainText('Казанский');
  await rows(page).first().click();
  await expect(rows(page).first()).toContainText('Расчетно-кассовое обслуживание');

  await press(page, 'Показать на карте');
  const map = page.getByRole('region', { name: 'Карта' });
  await map
    .getByRole('button', { name: /^Точек рядом/ })
    .first()
    .click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Казанский' }).click();
  await expect(dialog).toContainText('ул. Баумана, д. 60');
  await pressEscape(page);

  // All offices of a city share the branch's code, and each still has its own marker.
  const office = bank
    .get(Points)
    .all.findLast(({ addinfo, typecode }) => addinfo === 'Казань' && typecode === 'DEP')!;
  await map.getByRole('button', { name: office.objname, exact: true }).click();
  await expect(dialog).toContainText(office.addr);
});

test('tabs, filter and chips agree and survive leaving; a refused position is told', async ({
  page,
  bank,
}) => {
  await logInOnPhone(page, bank);
  await onPhone(page, (phone) => (phone.position = null));
  await openInApp(page, `${address}/filter`);
  await expect(page.getByText('Нет доступа к местоположению')).toBeVisible();
  await press(page, 'Показать списком');
  await press(page, 'Банкоматы');

  await openFilter(page);
  await choose(page, 'Город', 'Ялта');
  await page.getByText('Внесение наличных').click();
  await press(page, 'Применить');
  const chip = page.getByRole('button', { name: 'Убрать: Внесение наличных' });
  await expect(chip).toBeVisible();
  await press(page, 'Показать на карте');
  await expect(page.getByText('Нет доступа к местоположению')).toBeHidden();
  await press(page, 'Где я');
  await expect(page.getByText('Нет доступа к местоположению')).toBeVisible();
  await press(page, 'Показать списком');
  await expect(rows(page).first()).toContainText(/Банкомат.*Ялта/);
  await rows(page).first().click();
  await expect(rows(page).first()).toContainText('Внесение наличных');

  await openFilter(page);
  await expect(page.getByRole('checkbox', { name: 'Внесение наличных' })).toBeChecked();
  await page.getByPlaceholder('Введите адрес или название').fill('такого нет');
  await press(page, 'Применить');
  await expect(page.getByText('К сожалению, ничего не найдено.')).toBeVisible();

  await expect(page.locator('vn-atm-filter-page')).toHaveCount(0);
  await press(page, 'Назад');
  await expect(page.locator('vn-atm-page')).toHaveCount(0);
  await openInApp(page, address);
  await press(page, 'Банкоматы');
  await chip.click();
  await expect(chip).toBeHidden();
});

test('points and an outside script that fail say so, and come with another try', async ({ page, bank }) => {
  await startWithSettings(page, { atm: { basic: { mapApiUrl: '/bank/map.js' } } });
  const mendScript = bank.disturb('GET /bank/map.js', { answer: new Answer(500) });
  await logIn(page);
  const mend = bank.disturb('GET public/json', { answer: new Answer(500) });
  await openInApp(page, address);
  await expect(page.getByText('Не удалось загрузить отделения и банкоматы')).toBeVisible();
  mend();
  await press(page, 'Повторить');
  await expect(page.getByText('Не удалось загрузить карту')).toBeVisible();
  mendScript();
  await press(page, 'Повторить');

  await press(page, 'Где я');
  const map = page.getByRole('region', { name: 'Карта' });
  await expect(map).toHaveAttribute('data-center', '55.7887,49.1221');
  await map.getByRole('button', { name: 'Казанский' }).click();
  await expect(page.getByRole('dialog')).toContainText('ул. Баумана, д. 60');
  await pressEscape(page);

  await openFilter(page);
  await choose(page, 'Город', 'Ялта');
  await page.getByText('Расчетно-кассовое обслуживание').click();
  await press(page, 'Применить');
  await expect(map).toHaveAttribute('data-center', /^44\.50/);
  await press(page, 'Назад');
  await expect(page).toHaveURL(/\/main/);
});

test('the kit opens a balloon on the map itself, and the look-ups are answered', async ({ page }) => {
  await startWithSettings(page, { atm: { basic: { checkWorking: true, markersByType: true } } });
  await logIn(page);
  await openInApp(page, '/cabinet/kit/offices');
  await expect(
    page.getByText(/"office": "г. Москва, ул. Таганская, д. 7".*"byTerritory": 64/s),
  ).toBeVisible();
  await press(page, 'Выбрать отделение 0120');
  const balloon = page.getByRole('region', { name: 'Карта' }).locator('atm-balloon');
  await expect(balloon).toContainText(/Таганский.*(Открыто|Закрыто)/);
  await expect(shown(page, /Высота подсказки: [1-9]/)).toBeVisible();
  await press(page, 'Понятно');
  await expect(balloon).toBeHidden();
});
