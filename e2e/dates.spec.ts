import { caretIn } from './caret.ts';
import { expect, test } from './test.ts';

// A Thursday.
const now = new Date('2024-12-19T15:00:00+03:00');

test.beforeEach(async ({ page }) => {
  await page.clock.setFixedTime(now);
  await page.goto('/kit/dates');
});

test('a date is typed, pasted, corrected and deleted', async ({ page }) => {
  const date = page.getByLabel('Дата выдачи');
  await date.tap();
  await date.pressSequentially('5/3.2024');
  await expect(date).toHaveValue('05.03.2024');

  await date.press('Home');
  await date.press('Delete');
  await date.pressSequentially('1');
  await expect(date).toHaveValue('15.03.2024');
  expect(await caretIn(date)).toBe('1|5.03.2024');

  for (const _ of '15.03.2024') {
    await date.press('Delete');
  }
  await date.press('Backspace');
  await expect(date).toHaveValue('');
  await date.blur();
  await expect(page.getByText('Поле "Дата выдачи" обязательно')).toBeVisible();

  await date.fill('31.02.2024');
  await expect(page.getByText('Недопустимый формат даты')).toBeHidden();
  await date.blur();
  await expect(page.getByText('Недопустимый формат даты')).toBeVisible();
  await expect(date).toHaveValue('31.02.2024');
  await date.fill('29.02.2024');
  await expect(page.getByText('Недопустимый формат даты')).toBeHidden();
});

test('a day or a month is typed over without harm to the rest', async ({ page }) => {
  const date = page.getByLabel('Дата выдачи');
  const typeOver = async (start: number, keys: string) => {
    await date.evaluate((field: HTMLInputElement, at) => field.setSelectionRange(at, at + 2), start);
    await page.keyboard.type(keys);
  };
  await date.fill('15.03.2020');
  await typeOver(0, '28');
  await typeOver(3, '11');
  await expect(date).toHaveValue('28.11.2020');
  await typeOver(0, '7');
  await date.blur();
  await expect(date).toHaveValue('07.11.2020');
  await expect(page.getByText('Недопустимый формат даты')).toBeHidden();
});

test('a date is chosen on the calendar by touch and by keyboard', async ({ page }) => {
  const date = page.getByLabel('Дата выдачи');
  const open = page.getByRole('button', { name: 'Открыть календарь' }).first();
  const sheet = page.getByRole('dialog', { name: 'Дата выдачи' });

  await open.tap();
  await sheet.getByRole('button', { name: 'Декабрь 2024' }).tap();
  await sheet.getByRole('button', { name: '2024', exact: true }).tap();
  await sheet.getByRole('button', { name: 'Предыдущие годы' }).tap();
  await sheet.getByRole('button', { name: '2020' }).tap();
  await sheet.getByRole('button', { name: 'Декабрь 2020' }).tap();
  await sheet.getByRole('button', { name: 'Февраль 2020' }).tap();
  await sheet.getByRole('button', { name: '29 февраля 2020' }).tap();
  await expect(sheet).toBeHidden();
  await expect(date).toHaveValue('29.02.2020');

  await open.tap();
  await sheet.getByRole('button', { name: '29 февраля 2020' }).focus();
  await page.keyboard.press('ArrowRight');
  await expect(sheet.getByRole('button', { name: '1 марта 2020', exact: true })).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await expect(sheet.getByRole('button', { name: '8 марта 2020', exact: true })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(sheet).toBeHidden();
  await expect(date).toHaveValue('08.03.2020');
  await expect(open).toBeFocused();
});

test('a period is chosen by its days, typed, or taken as offered, and applies only with "Ок"', async ({
  page,
}) => {
  const period = page.getByRole('combobox', { name: 'Период операций' });
  const sheet = page.getByRole('dialog', { name: 'Период операций' });
  const day = (name: string) => sheet.getByRole('button', { name, exact: true });
  await expect(period).toHaveText('13.12.2024 — 19.12.2024');

  await period.tap();
  await day('10 декабря 2024').tap();
  await day('5 декабря 2024').tap();
  await expect(sheet.getByLabel('Период с')).toHaveValue('05.12.2024');
  await expect(sheet.getByLabel('Период по')).toHaveValue('10.12.2024');
  await expect(day('20 декабря 2024')).toBeDisabled();
  await sheet.getByRole('button', { name: 'Ок' }).tap();
  await expect(period).toHaveText('05.12.2024 — 10.12.2024');

  await period.tap();
  await day('3 декабря 2024').tap();
  await sheet.getByRole('button', { name: 'Отмена' }).tap();
  await expect(sheet).toBeHidden();
  await expect(period).toHaveText('05.12.2024 — 10.12.2024');

  await period.tap();
  await sheet.getByLabel('Период с').fill('05.12');
  await sheet.getByLabel('Период по').fill('06.12.24');
  await sheet.getByLabel('Период по').blur();
  await expect(sheet.getByLabel('Период с')).toHaveValue('05.12.2024');
  await expect(sheet.getByLabel('Период по')).toHaveValue('06.12.2024');

  await sheet.getByLabel('Период с').fill('15.12.2024');
  await expect(sheet.getByLabel('Период по')).toHaveValue('');
  await sheet.getByLabel('Период по').fill('18.12.2024');
  await sheet.getByRole('button', { name: 'Ок' }).tap();
  await expect(period).toHaveText('15.12.2024 — 18.12.2024');

  await period.tap();
  await sheet.getByLabel('Период по').fill('19.12.2024');
  await sheet.getByLabel('Период с').fill('19.12.2024');
  await sheet.getByRole('button', { name: 'Ок' }).tap();
  await expect(period).toHaveText('Сегодня');

  await period.tap();
  await sheet.getByRole('button', { name: 'Месяц', exact: true }).tap();
  await sheet.getByRole('button', { name: 'Ок' }).tap();
  await expect(period).toHaveText('Месяц');
});

test('a slider takes what is typed or dragged, unless it is read-only', async ({ page }) => {
  const limit = page.getByRole('textbox', { name: 'Снятие наличных в месяц' });
  const track = page.getByRole('slider', { name: 'Снятие наличных в месяц' });
  await limit.fill('900000');
  await limit.blur();
  await expect(limit).toHaveValue('500 000');
  await expect(track).toHaveValue('500000');
  await track.press('ArrowLeft');
  await expect(limit).toHaveValue('499 000');
  await expect(page.getByRole('slider', { name: 'Операций в день' })).toBeDisabled();
});

test('files are chosen, replaced once corrected, and removed', async ({ page }) => {
  await page.goto('/kit/files');
  const field = page.locator('file-uploader-control').first();
  const choose = async (...files: { name: string; size: number }[]) => {
    const chooser = page.waitForEvent('filechooser');
    await field.getByRole('button', { name: 'Прикрепить файл' }).tap();
    await (
      await chooser
    ).setFiles(files.map(({ name, size }) => ({ name, mimeType: '', buffer: Buffer.alloc(size) })));
  };

  await choose({ name: 'a.pdf', size: 2_000_000 }, { name: 'b.pdf', size: 10 });
  await expect(field.getByText('Загружено 1 из 2')).toBeVisible();
  await expect(field.getByText('Превышен допустимый размер файла 1024 КБ')).toBeVisible();
  await choose({ name: 'a.pdf', size: 20 });
  await expect(field.getByText('Загружено 2 из 2')).toBeVisible();

  await field.getByRole('button', { name: 'Удалить a.pdf' }).tap();
  await expect(field.getByText('Загружено 1 из 1')).toBeVisible();
  await field.getByRole('button', { name: 'Удалить все файлы' }).tap();
  await expect(field.getByText('Поле "Файлы" обязательно')).toBeVisible();
});
