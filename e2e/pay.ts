import type { Page } from '@playwright/test';
import { Documents } from '../bank/core/documents.ts';
import type { Document } from '../bank/core/documents.ts';
import { accountNumber } from '../bank/core/requisites.ts';
import type { RunningBank } from '../bank/server.ts';
import { typeCode } from './phone.ts';
import { pressAction } from './press-action.ts';
import { expect } from './test.ts';

export const sent = 'Платеж подписан и отправлен в банк.';
export const treasury = 'Казначейство России (ФНС России)';
export const payeeBank = '044525112';

export async function press(page: Page, name: string): Promise<void> {
  const button = page.getByRole('button', { name, exact: true });
  // While one page slides over another, both have their buttons.
  await expect.poll(() => button.count()).toBeLessThan(2);
  await button.click();
}

/** Chooses what a list offers, or types what it doesn't have. */
export async function choose(page: Page, label: string, text: string): Promise<void> {
  const dialog = page.getByRole('dialog', { name: label });
  // A click goes astray when the page just then begins to scroll to the field that was filled before.
  await expect(async () => {
    if (!(await dialog.isVisible())) {
      await page.getByRole('combobox', { name: label, exact: true }).click({ timeout: 10_000 });
    }
    await expect(dialog).toBeVisible({ timeout: 5000 });
  }).toPass();
  const field = dialog.getByRole('combobox');
  if (await field.isVisible()) {
    await expect(field).toBeFocused();
    await field.fill(text);
  }
  const option = dialog.getByRole('option', { name: text });
  const apply = dialog.getByRole('button', { name: 'Применить' });
  await expect(option.or(apply).first()).toBeVisible();
  // The sheet changes under the finger when a search answers meanwhile.
  await expect(async () => {
    if (await dialog.isVisible()) {
      await ((await option.count()) ? option.first() : apply).click({ timeout: 10_000 });
    }
  }).toPass();
  await expect(dialog).toBeHidden();
}

export async function open(page: Page, kind: string): Promise<void> {
  await press(page, 'Платеж');
  await press(page, kind);
}

/** Who is paid for the first time: all requisites are typed. */
export async function typePayee(page: Page, name: string, inn: string, account: string): Promise<void> {
  await choose(page, 'Наименование контрагента', name);
  await page.getByLabel('ИНН', { exact: true }).fill(inn);
  await choose(page, 'БИК', payeeBank);
  await choose(page, 'Номер счёта', accountNumber(account, '810', '77', payeeBank));
  await choose(page, 'Тип расчёта НДС', 'Без НДС');
}

export async function openTaxes(page: Page): Promise<void> {
  await open(page, 'Бюджетный');
  await choose(page, 'Наименование контрагента', treasury);
  await page.getByLabel('Код (22)').fill('0');
}

export async function fillRest(page: Page): Promise<void> {
  await page.getByLabel('Сумма перевода').fill('1250,50');
  await choose(page, 'Откуда списать', '*4821');
  await page.getByLabel('Назначение платежа').fill('Оплата по счету 17');
}

export async function signBySms(page: Page, bank: RunningBank): Promise<void> {
  await pressAction(page, 'Подписать и отправить');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await typeCode(page, bank);
}

/** The payments of the test as the bank has them: a second one would show here. */
export function paymentsOf(bank: RunningBank): Document[] {
  return bank
    .get(Documents)
    .of('1001')
    .filter(({ amount }) => amount === 1250.5);
}

/** How far they came. */
export function states(bank: RunningBank): string[] {
  return paymentsOf(bank).map(({ status }) => status);
}

/** Begins a payment to somebody who is paid often. */
export async function payForest(page: Page): Promise<void> {
  await open(page, 'Рублевый платёж');
  await choose(page, 'Наименование контрагента', 'Северный лес');
  await fillRest(page);
  await choose(page, 'Тип расчёта НДС', 'НДС 22%');
}
