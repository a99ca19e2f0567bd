import type { Page } from '@playwright/test';
import { Documents } from '../bank/documents.ts';
import type { RunningBank } from '../bank/server.ts';
import { logIn, openInApp } from './log-in.ts';
import { typeCode } from './phone.ts';
import { expect, test } from './test.ts';

/** Opens a form of payments and waits for its fields. */
async function openForm(page: Page, address: string): Promise<void> {
  await logIn(page);
  await openInApp(page, `/cabinet/operations/${address}`);
  await expect(page.getByLabel('Сумма перевода')).toBeVisible();
}

async function choose(page: Page, field: string, option: string): Promise<void> {
  await page.getByLabel(field, { exact: true }).click();
  await page.getByRole('option', { name: option }).click();
}

/** Types what no list has. */
async function type(page: Page, field: string, text: string): Promise<void> {
  await page.getByLabel(field, { exact: true }).click();
  await page.getByRole('dialog').getByRole('combobox').fill(text);
  await page.getByRole('button', { name: 'Применить' }).click();
}

async function signBySms(page: Page, bank: RunningBank): Promise<void> {
  await page.getByRole('button', { name: 'Подписать и отправить' }).click();
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await typeCode(page, bank);
}

/** The order that the test has made. */
const lastOrder = (bank: RunningBank) =>
  bank
    .get(Documents)
    .of('1001')
    .filter(({ docType }) => docType === 'doc_platpor')
    .sort((one, other) => Number(one.id) - Number(other.id))
    .findLast(({ id }) => Number(id) < 600_000);

test('somebody who was paid before takes an amount, a purpose and a code', async ({ page, bank }) => {
  await openForm(page, 'payment-order-rub');
  await choose(page, 'Наименование контрагента', 'Северный лес');
  await page.getByLabel('Сумма перевода').fill('1220');
  await page.getByLabel('Назначение платежа').fill('Саженцы');
  await signBySms(page, bank);
  await expect(page.getByText('Платеж подписан и отправлен в банк.')).toBeVisible();
  expect(lastOrder(bank)).toMatchObject({
    status: 'for_send',
    amount: 1220,
    corrInn: '7802540116',
    description: 'Саженцы В том числе НДС 22% 220.00 р.',
  });
});

test('an account of the treasury leads to the form for taxes, with what was filled in', async ({ page }) => {
  await openForm(page, 'payment-order-rub');
  await page.getByLabel('Сумма перевода').fill('500');
  await type(page, 'Наименование контрагента', 'Городской музей');
  await type(page, 'Номер счёта', '03100643000000018500');
  await choose(page, 'БИК', '017003983');
  await page.getByRole('button', { name: 'Бюджетный/налоговый платеж' }).click();
  await expect(page.getByLabel('КБК')).toBeVisible();
  await expect(page.getByLabel('Сумма перевода').last()).toHaveValue('500,00');
  await expect(page.getByLabel('Наименование контрагента').last()).toContainText('Городской музей');
  await expect(page.getByLabel('Номер счёта').last()).toContainText('03100643000000018500');
});

test('a company pays the tax of another, and says so in the purpose', async ({ page, bank }) => {
  await openForm(page, 'payment-order-budget/nalog');
  await choose(page, 'Наименование контрагента', 'Казначейство');
  await page.getByLabel('Код (22)').fill('0');
  await page.getByLabel('Сумма перевода').fill('700');
  await page.getByLabel('Назначение платежа').fill('Налог');
  await page.getByText('Оплата за третье лицо').click();
  await page.getByLabel('Наименование третьего лица').fill('ООО "Северный лес"');
  await page.getByLabel('ИНН третьего лица').fill('7802540115');
  await page.getByLabel('КПП третьего лица').fill('780201001');
  await expect(page.getByText('Неверный формат ИНН')).toBeVisible();
  await page.getByLabel('ИНН третьего лица').fill('7802540116');
  await signBySms(page, bank);
  await expect(page.getByText('Платеж подписан и отправлен в банк.')).toBeVisible();
  expect(lastOrder(bank)).toMatchObject({
    inn: '7802540116',
    payNalogCorr: 'true',
    description: '7709123453//770901001//ООО "Северный лес"//Налог НДС не облагается',
  });
});
