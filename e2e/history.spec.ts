import type { Locator, Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { inDays, isoDay } from '../bank/core/days.ts';
import { Documents } from '../bank/core/documents.ts';
import { choose, pressEscape } from './controls.ts';
import { filed } from './filed.ts';
import { logIn } from './log-in.ts';
import { closeMessage } from './other.ts';
import { confirmBySms } from './phone.ts';
import { expect, test } from './test.ts';

const history = (page: Page) => page.locator('vn-documents-list-page');
const rows = (page: Page) => history(page).locator('vn-history-item');
const press = (page: Page, name: string | RegExp) => history(page).getByRole('button', { name }).click();

interface Statement {
  head_account_number: string;
  lines?: object | object[];
}

async function openHistory(page: Page): Promise<void> {
  await logIn(page);
  await page.getByRole('tab', { name: 'История' }).click();
}

/** Rests a finger on a row until it is ticked: by then the list has moved under it. */
async function hold(page: Page, row: Locator): Promise<void> {
  const { x, y } = (await row.boundingBox())!;
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  await send('touchStart', [{ x: x + 150, y: y + 20 }]);
  await expect(page.getByLabel('Выбрать всё')).toBeVisible();
  await send('touchEnd', []);
}

/** Opens the filter, and comes back with it in force. */
async function filter(page: Page, change: (form: ReturnType<Page['locator']>) => Promise<void>) {
  await press(page, 'Фильтр операций');
  const form = page.locator('vn-operations-filter-page');
  await change(form);
  await form.getByRole('button', { name: 'Применить' }).click();
  await expect(form).toBeHidden();
}

test('tabs and filters narrow the list, and taking them back brings all of it again', async ({ page }) => {
  await openHistory(page);
  // How many rows are drawn below the screen's edge varies.
  const texts = async () => (await rows(page).allInnerTexts()).slice(0, 5);
  await rows(page).first().waitFor();
  const before = await texts();
  expect(before.length).toBeGreaterThan(4);

  await press(page, /^На подпись 2/);
  await expect(rows(page)).toHaveCount(2);
  await press(page, 'Отклоненные');
  await expect(rows(page)).toHaveText([/Отклонен/]);
  await press(page, 'Все');
  await expect.poll(texts).toEqual(before);

  await filter(page, (form) => form.getByPlaceholder('Наименование или ИНН').fill('саженцы'));
  await expect(rows(page)).toHaveText([/Северный лес.*48 600/s]);
  await press(page, 'Убрать из фильтра: саженцы');
  await expect.poll(texts).toEqual(before);

  await filter(page, (form) => form.getByPlaceholder('Наименование или ИНН').fill('нет такого'));
  await expect(history(page)).toContainText('Нет результатов, попадающих под настройки фильтра');
  await press(page, 'Фильтр операций');
  await page.getByRole('button', { name: 'Сбросить фильтр' }).click();
  await expect.poll(texts).toEqual(before);
});

test('the main page finds what was refused or waits behind newer operations', async ({ page }) => {
  await logIn(page);
  const main = page.locator('vn-main-page');
  await main.locator('vn-history-item').first().waitFor();
  await main.getByRole('button', { name: 'Отклоненные' }).click();
  await expect(main.locator('vn-history-item')).toHaveText([/1 900 000.*Отклонен/s]);
});

test('who leaves the filter without applying it finds the list as it was', async ({ page }) => {
  await openHistory(page);
  await rows(page).first().waitFor();
  const before = await rows(page).allInnerTexts();
  await press(page, 'Фильтр операций');
  await page.getByPlaceholder('Наименование или ИНН').fill('нет такого');
  await page.goBack();
  // More rows may have been drawn meanwhile.
  const begin = async () => (await rows(page).allInnerTexts()).slice(0, before.length);
  await expect.poll(begin).toEqual(before);
});

test('a filter and a tab last for one visit, whatever operations are opened in it', async ({ page }) => {
  await openHistory(page);
  await filter(page, (form) => form.getByPlaceholder('Наименование или ИНН').fill('саженцы'));
  await press(page, /^На подпись/);
  await rows(page).getByRole('button').click();
  await expect(page.locator('vn-history-item-details')).toContainText('48 600');
  await page.goBack();
  await expect(rows(page)).toHaveText([/Северный лес.*48 600/s]);

  await page.getByRole('tab', { name: 'Главная' }).click();
  await page.getByRole('tab', { name: 'История' }).click();
  await expect(rows(page).nth(3)).toBeVisible();
  await expect(history(page).getByRole('group', { name: 'Фильтр' })).toHaveCount(0);
});

test('who looks at the filter first and leaves it finds the usual history', async ({ page }) => {
  await logIn(page);
  await page.getByRole('button', { name: 'Найти операцию' }).click();
  await page.getByRole('button', { name: 'Отмена' }).click();
  await expect(page).toHaveURL(/main/);
  await page.getByRole('tab', { name: 'История' }).click();
  await rows(page).first().waitFor();
  await expect(history(page).getByRole('group', { name: 'Фильтр' })).toHaveCount(0);
});

test('a history that the bank keeps back says so, and comes when it is asked for again', async ({
  page,
  bank,
}) => {
  const refusal = { answer: new Answer(500), delay: 500 };
  const repairs = ['document/visual/fordates', 'statement/offline/ul_get_stmt'].map((path) =>
    bank.disturb(`GET rest/corp/${path}`, refusal),
  );
  await openHistory(page);
  const openFilter = history(page).getByRole('button', { name: 'Фильтр операций' });
  await expect(openFilter).toBeDisabled();
  await expect(history(page)).toContainText('Во время загрузки произошла ошибка.');
  await expect(openFilter).toBeEnabled();
  repairs.forEach((repair) => repair());
  await press(page, 'Повторить');
  await rows(page).first().waitFor();
});

test('a half of the history that is missing is never told as nothing', async ({ page, bank }) => {
  const repair = bank.disturb('GET rest/corp/statement/offline/ul_get_stmt', { answer: new Answer(500) });
  await openHistory(page);
  await press(page, 'Входящие');
  await expect(history(page)).toContainText('Список может быть неполным');
  await expect(history(page)).not.toContainText('Нет результатов');
  repair();
  await press(page, 'Повторить');
  await rows(page).first().waitFor();
  await expect(history(page)).not.toContainText('Список может быть неполным');
});

test("one account's statement that is missing is told and asked for again, not taken for empty", async ({
  page,
}) => {
  let isRefused = true;
  await page.route('**/ul_get_stmt?*', async (route) => {
    const response = await route.fetch();
    const { statementAnswer } = (await response.json()) as { statementAnswer: Statement | Statement[] };
    const given = [statementAnswer].flat().filter((one) => !one.head_account_number.endsWith('4821'));
    const half = { statementAnswer: given, errorText: 'Выписка по счету *4821 готовится' };
    await route.fulfill(isRefused ? { response, json: half } : { response });
  });
  await openHistory(page);
  await expect(history(page)).toContainText('Список может быть неполным');
  isRefused = false;
  await press(page, 'Повторить');
  await expect(history(page)).not.toContainText('Список может быть неполным');
  await press(page, 'Входящие');
  await rows(page).first().waitFor();
});

test('every line of a statement shows, whether the bank numbers them anew each time or not at all', async ({
  page,
}) => {
  await page.route('**/ul_get_stmt?*', async (route) => {
    const response = await route.fetch();
    const answer = (await response.json()) as { statementAnswer: Statement | Statement[] };
    for (const statement of [answer.statementAnswer].flat()) {
      const lines = [statement.lines ?? []].flat();
      statement.lines = lines.map((line, index) => ({ ...line, id: index % 2 ? '' : `${index}` }));
    }
    await route.fulfill({ response, json: answer });
  });
  await openHistory(page);
  const line = rows(page).filter({ hasText: 'Оплата по счету № 318' });
  await line.getByRole('button').click();
  await expect(page).toHaveURL(/statement-info/);
  await expect(page.locator('vn-history-item-details')).toContainText('12 000,00');
});

test('a payment that is dated ahead is found, whatever the filter was opened for', async ({ page, bank }) => {
  bank.get(Documents).get('1001', '490401').docDate = isoDay(inDays(10));
  await openHistory(page);
  await press(page, /^На подпись 2/);
  await filter(page, async (form) => {
    await form.getByPlaceholder('Наименование или ИНН').fill('саженцы');
    await form.getByRole('combobox', { name: 'Дата операции' }).click();
    await page.getByRole('dialog').getByText('Год', { exact: true }).click();
    await page.getByRole('dialog').getByRole('button', { name: 'Ок' }).click();
  });
  await expect(rows(page)).toHaveText([/Северный лес.*48 600/s]);
});

test('a kind of operations is taken back though the filter was opened in between', async ({ page }) => {
  await openHistory(page);
  await filter(page, () => choose(page, 'Тип', 'Покупка валюты'));
  const chip = history(page).getByRole('button', { name: 'Убрать из фильтра: Покупка валюты' });
  await chip.waitFor();
  await press(page, 'Фильтр операций');
  await page.getByRole('button', { name: 'Отмена' }).click();
  await filter(page, () => choose(page, 'Тип', 'Все операции'));
  await expect(chip).toBeHidden();
});

test("in doubled text a payee's name keeps the width of its row", async ({ page }) => {
  await openHistory(page);
  const name = rows(page).filter({ hasText: '48 600' }).getByText('Северный лес');
  await name.waitFor();
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  await expect.poll(async () => (await name.boundingBox())?.width).toBeGreaterThan(200);
});

test('a line of a statement opens with what is known, and a payment with what the bank says now', async ({
  page,
  bank,
}) => {
  await openHistory(page);
  await rows(page).filter({ hasText: 'Оплата по счету № 318' }).getByRole('button').click();
  await expect(page).toHaveURL(/statement-info/);
  await expect(page.locator('vn-history-item-details')).toContainText('12 000,00');
  await page.goBack();

  await rows(page).filter({ hasText: '48 600' }).getByRole('button').click();
  const details = page.locator('vn-history-item-details');
  await expect(details).toContainText('На подписи');
  await details.getByRole('button', { name: 'Детали операции' }).click();
  await expect(details).toContainText('БИК банка');
  await details.getByRole('button', { name: 'Удалить' }).click();
  await page.getByRole('button', { name: 'Да, удалить' }).click();
  await expect(page.getByText(/Документ .* удален/)).toBeVisible();
  await pressEscape(page);
  await expect(rows(page).filter({ hasText: '48 600' })).toHaveCount(0);
  expect(filed(bank).some(({ id }) => id === '490401')).toBe(false);
});

test('a payment that is signed in the list changes its state there while the bank works', async ({
  page,
  bank,
}) => {
  bank.get(Documents).processing = 5000;
  await openHistory(page);
  const payment = rows(page).filter({ hasText: '48 600' });
  await hold(page, payment);
  await press(page, 'Подписать и отправить');
  await confirmBySms(page, bank);
  await expect(payment).toContainText('В обработке');
  await expect(payment).toContainText('Исполнен', { timeout: 20_000 });
  await expect(history(page).getByText('Выбрано')).toBeHidden();

  // The statement's line leaves it out, but the payment has it.
  await closeMessage(page, 'успешно подписан');
  await closeMessage(page, 'Исполнен');
  await payment.click();
  await page.getByRole('button', { name: 'Детали операции' }).click();
  await expect(page.getByText('Корр. счёт банка')).toBeVisible();
});
