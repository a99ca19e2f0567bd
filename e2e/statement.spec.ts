import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { pressEscape } from './controls.ts';
import { logIn, openInApp } from './log-in.ts';
import { agreeToOpen, logInOnPhone, onPhone } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

const printing = 'rest/corp/print/stm_pdf';
const getButton = (page: Page) => page.getByRole('button', { name: 'Получить' });

test('the user gets a statement of the last month as a file', async ({ page }) => {
  await logIn(page);
  await page.getByRole('button', { name: 'Выписка' }).click();
  await expect(page.getByLabel('Период')).toContainText(/Месяц · 01\.\d\d\.\d{4} — /);
  const file = page.waitForResponse((answer) => answer.url().includes(printing) && answer.ok());
  await getButton(page).click();
  await agreeToOpen(page);
  expect((await file).headers()['content-type']).toBe('application/pdf');
});

test('a statement that fails says so, and can be asked for again', async ({ bank, page }) => {
  await logIn(page);
  await page.getByRole('button', { name: 'Выписка' }).click();
  bank.disturb('GET rest/corp/statement/offline/ul_get_stmt', {
    answer: new Answer(200, { errorCode: '2301', errorText: 'Выписка готовится, попробуйте позже' }),
  });
  const printed: string[] = [];
  page.on('request', (request) => request.url().includes(printing) && printed.push(request.url()));
  await getButton(page).click();
  await expect(page.getByText('Выписка готовится, попробуйте позже')).toBeVisible();
  expect(printed).toEqual([]);
  await pressEscape(page);
  await expect(getButton(page)).toBeEnabled();
});

test('a statement that is checked first is offered, unless the bank refuses it', async ({ bank, page }) => {
  await startWithSettings(page, { history: { basic: { checkStatementBeforeDownload: true } } });
  await logInOnPhone(page, bank);
  await page.getByRole('button', { name: 'Выписка' }).click();
  const refusal = new Answer(200, { errorCode: '2302', errorText: 'Выписка слишком велика' });
  bank.disturb(`GET ${printing}`, { answer: refusal, times: 1 });
  await getButton(page).click();
  await expect(page.getByText('Выписка слишком велика')).toBeVisible();
  await page.getByRole('button', { name: 'Ок', exact: true }).click();
  await getButton(page).click();
  await expect(page.getByText('Выберите вариант')).toBeVisible();
});

for (const [format, path, extension] of [
  ['.docx', 'print/stm_docx', 'docx'],
  ['.xlsx', 'print/stm_xlsx', 'xlsx'],
  ['1C (v1.01)', 'ul_get_stmt_1c?', 'txt'],
  ['1C (v1.02)', 'ul_get_stmt_1c/1_02', 'txt'],
]) {
  test(`a phone keeps the statement as ${format}`, { tag: '@android' }, async ({ bank, page }) => {
    await logInOnPhone(page, bank);
    await page.getByRole('button', { name: 'Выписка' }).click();
    await page.getByLabel('Формат').click();
    await page.getByRole('dialog').getByText(format, { exact: true }).click();
    await getButton(page).click();
    const file = page.waitForResponse((answer) => answer.url().includes(path) && answer.ok());
    await page.getByRole('button', { name: 'Сохранить' }).click();
    await file;
    await expect(page.getByText(new RegExp(`Файл сохранен в .*_only_stmnt.${extension}`))).toBeVisible();
  });
}

test('the sheet of the period waits for the last day after the first is typed', async ({ page }) => {
  await logIn(page);
  await page.getByRole('button', { name: 'Выписка' }).click();
  const period = page.getByRole('combobox', { name: 'Период' });
  await period.click();
  const sheet = page.getByRole('dialog', { name: 'Период' });
  const first = sheet.getByLabel('Период с');
  const month = (await first.inputValue()).slice(2);
  await first.fill(`05${month}`);
  await expect(period).toHaveAttribute('aria-expanded', 'true');
  await sheet.getByLabel('Период по').fill(`20${month}`);
  await expect(sheet).toBeHidden();
  await expect(period).toHaveText(`05${month} — 20${month}`);
});

test('the kit shows the cash flow, and gets a signed statement through the dialog', async ({ page }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/kit/history');
  await expect(page.locator('history-cash-flow')).toContainText(/Приход\s*\+ [1-9].*Расход\s*- [1-9]/s);
  await page.getByRole('button', { name: 'Счета с галочками и подпись' }).click();
  const dialog = page.getByRole('dialog', { name: 'Получить выписку' });
  await dialog.getByRole('button', { name: 'Получить' }).click();
  await expect(dialog).toContainText('Необходимо выбрать хотя бы один продукт');
  for (const choice of ['Выбрать всё', 'С подписью', 'Кодированный в BASE64']) {
    await dialog.getByText(choice).click();
  }
  const file = page.waitForResponse(/print\/zip\/stm_csv_sign\?.*&format=BASE64$/);
  await dialog.getByRole('button', { name: 'Получить' }).click();
  await agreeToOpen(page);
  expect((await file).ok()).toBe(true);
  await expect(dialog).toBeHidden();
});

test(
  'who keeps the app from their files is asked once, and reads why nothing was saved',
  { tag: '@android' },
  async ({ page, bank }) => {
    await logInOnPhone(page, bank);
    await onPhone(page, (phone) => {
      let questions = 0;
      const permitsFiles = { get: () => !++questions };
      Object.defineProperties(phone, { permitsFiles, questions: { get: () => questions } });
    });
    await page.getByRole('button', { name: 'Выписка' }).click();
    await getButton(page).click();
    await page.getByRole('dialog').getByRole('button', { name: 'Сохранить' }).click();
    await expect(page.getByText('разрешите приложению доступ к файлам')).toBeVisible();
    expect(await onPhone(page, (phone) => (phone as unknown as { questions: number }).questions)).toBe(1);
  },
);

test(
  'a phone saves each file under a free name, also where a former install has left others',
  { tag: '@android' },
  async ({ page, bank }) => {
    await logInOnPhone(page, bank);
    await page.getByRole('button', { name: 'Выписка' }).click();
    const save = async () => {
      await getButton(page).click();
      await page.getByRole('dialog').getByRole('button', { name: 'Сохранить' }).click();
      const told = await page.getByText('Файл сохранен в Documents/').last().textContent();
      await page.getByRole('button', { name: 'Ок' }).last().click();
      return told!.replace(/.*Documents\//s, '').trim();
    };
    const first = await save();
    const numbered = (number: number) => first.replace('.pdf', `(${number}).pdf`);
    expect(await save()).toBe(numbered(2));
    await page.evaluate(
      (paths) => {
        (window as unknown as { phone: { formerDocuments: string[] } }).phone.formerDocuments = paths;
      },
      [first, numbered(2)],
    );
    expect(await save()).toBe(numbered(4));
    expect(await save()).toBe(numbered(5));
  },
);
