import type { Locator } from '@playwright/test';
import { choose, pressEscape } from './controls.ts';
import { caretIn } from './caret.ts';
import { logIn, openInApp } from './log-in.ts';
import { expect, test } from './test.ts';

test.use({ permissions: ['clipboard-read', 'clipboard-write'] });

test('an amount is grouped while it is typed, and the caret stays where the user works', async ({ page }) => {
  await page.goto('/kit/controls');
  const amount = page.getByLabel('Сумма', { exact: true });
  await amount.click();
  await amount.pressSequentially('1234567,891');
  await expect(amount).toHaveValue('1 234 567,89');

  await amount.press('Home');
  await amount.press('ArrowRight');
  await amount.press('ArrowRight');
  await amount.press('Backspace');
  expect(await caretIn(amount)).toBe('|234 567,89');
  await amount.pressSequentially('5');
  expect(await caretIn(amount)).toBe('5| 234 567,89');

  await page.evaluate(() => navigator.clipboard.writeText('1,234,567.89'));
  await amount.press('ControlOrMeta+A');
  await amount.press('ControlOrMeta+V');
  await expect(amount).toHaveValue('1 234 567,89');

  await amount.fill('2000.5');
  await amount.blur();
  await expect(amount).toHaveValue('2 000,50');
  await amount.focus();
  expect(await caretIn(amount)).toBe('2 000,5|');
});

test('an amount is corrected at its first digit, and typed over by who comes with Tab', async ({ page }) => {
  await page.goto('/kit/controls');
  const amount = page.getByLabel('Сумма', { exact: true });
  await amount.click();
  await amount.pressSequentially('1050');
  await amount.press('Home');
  await amount.press('Delete');
  await amount.pressSequentially('2');
  expect(await caretIn(amount)).toBe('2| 050');

  await amount.press('Home');
  await amount.press('Delete');
  await amount.press('Tab');
  await expect(amount).toHaveValue('50,00');
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.type('2400');
  await expect(amount).toHaveValue('2 400');

  await amount.press('ControlOrMeta+A');
  await page.keyboard.insertText('Руб. 1,234,567.89');
  await expect(amount).toHaveValue('1 234 567,89');
  await amount.press('ControlOrMeta+A');
  await amount.press('ControlOrMeta+X');
  await expect(amount).toHaveValue('');
  await page.evaluate(() => navigator.clipboard.writeText('1 200 рублей 05 копеек'));
  await amount.press('ControlOrMeta+V');
  await expect(amount).toHaveValue('1 200,05');
});

test('more than there is brings a warning that fills in what there is', async ({ page }) => {
  await page.goto('/kit/controls');
  await expect(page.getByText('Недостаточно средств на счете.')).toBeVisible();
  await page.getByRole('button', { name: 'Подставить' }).click();
  await expect(page.getByLabel('Больше остатка')).toHaveValue('1 000,00');
  await expect(page.getByText('Недостаточно средств на счете.')).toBeHidden();
});

test('a phone can be typed, pasted, filled in by the browser and deleted', async ({ page }) => {
  await page.goto('/kit/controls');
  const phone = page.getByLabel('Телефон', { exact: true });
  await phone.click();
  await phone.pressSequentially('9161234567');
  await expect(phone).toHaveValue('+7 (916) 123-45-67');
  for (let keys = 0; keys < 10; keys++) {
    await phone.press('Backspace');
  }
  await expect(phone).toHaveValue('');

  await phone.pressSequentially('84951234567');
  await expect(phone).toHaveValue('+7 (495) 123-45-67');
  await phone.press('Home');
  for (const _ of '+7 (') {
    await phone.press('ArrowRight');
  }
  await phone.press('Backspace');
  expect(await caretIn(phone)).toBe('+7 (|495) 123-45-67');

  await page.keyboard.insertText('8 916 123-45-67');
  await expect(phone).toHaveValue('+7 (916) 123-45-67');
  await phone.blur();
  await expect(page.getByText('Телефон должен состоять')).toBeHidden();

  await phone.fill('916');
  await phone.blur();
  await expect(page.getByText('Телефон должен состоять из 11 цифр')).toBeVisible();
  await expect(page.getByLabel('Телефон из анкеты')).toHaveValue('+7 (916) 123-45-67');
});

test('a date gets its dots while it is typed', async ({ page }) => {
  await page.goto('/kit/controls');
  const date = page.getByLabel('Дата', { exact: true });
  await date.click();
  await date.pressSequentially('31122026');
  await expect(date).toHaveValue('31.12.2026');
  for (let keys = 0; keys < 5; keys++) {
    await date.press('ArrowLeft');
  }
  await date.press('Backspace');
  expect(await caretIn(date)).toBe('31.1|2.026');
});

test('what is typed into a field with suggestions and not taken never looks taken', async ({ page }) => {
  await page.goto('/kit/choices');
  const field = page.getByRole('main').getByLabel('БИК банка получателя');
  const query = page.getByRole('dialog').getByRole('combobox');

  await field.click();
  await query.pressSequentially('северный');
  await page.getByRole('dialog').getByRole('button', { name: 'Закрыть' }).click();
  await expect(field).toHaveText('Название или БИК');

  await field.click();
  await query.pressSequentially('урал');
  const apply = page.getByRole('button', { name: 'Применить' });
  await expect(apply).toHaveClass(/ui-btn-link/);
  await query.press('Enter');
  await expect(field).toHaveText('046577964');
  await expect(page.getByText('г. Екатеринбург')).toBeVisible();

  await field.click();
  await query.pressSequentially('044000000');
  await expect(apply).not.toHaveClass(/ui-btn-link/);
  await apply.click();
  await expect(field).toHaveText('044000000');

  const listed = page.getByRole('main').getByLabel('Только из списка');
  await listed.click();
  await query.fill('044000000');
  await expect(page.getByRole('button', { name: 'Применить' })).toBeHidden();
  await query.press('Enter');
  await pressEscape(page);
  await expect(listed).toHaveText('044030653');
});

test('lists are chosen from by keyboard as by touch', async ({ page }) => {
  await page.goto('/kit/choices');
  const rate = page.getByRole('combobox', { name: 'Ставка НДС' });
  await rate.focus();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('option', { name: 'НДС 20%' })).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(rate).toHaveText('НДС 10%');
  await expect(rate).toBeFocused();

  const products = page.getByRole('combobox', { name: 'Продукты' });
  await products.tap();
  await page.getByRole('option', { name: 'Основной' }).tap();
  await page.getByRole('option', { name: 'Валютный' }).tap();
  await page.getByRole('button', { name: 'Применить' }).tap();
  await expect(products).toHaveText('Выбрано продуктов: 2');
});

test('the field that is typed into stands in sight between the bar of the page and the keyboard', async ({
  page,
}) => {
  await logIn(page);
  await openInApp(page, '/cabinet/operations/payment-order-rub');
  const amount = page.getByLabel('Сумма перевода');
  await expect(amount).toBeVisible();
  await page.setViewportSize({ width: 390, height: 420 });
  await amount.tap();
  await expect.poll(() => topInSight(page.getByText('Сумма перевода'))).toBeLessThan(100);

  await amount.fill('99999999');
  await page.setViewportSize({ width: 390, height: 844 });
  await choose(page, 'Откуда списать', '*4821');
  await expect.poll(() => topInSight(page.getByText('Сейчас на данном счёте недостаточно'))).toBeTruthy();
});

/** Where the element begins on the screen, or nothing while something covers that place. */
function topInSight(element: Locator): Promise<number | false> {
  return element.evaluate((node) => {
    const { x, y } = node.getBoundingClientRect();
    return document.elementFromPoint(x + 1, y + 1) === node && y;
  });
}
