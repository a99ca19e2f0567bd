import type { Page } from '@playwright/test';
import type { Document } from '../bank/core/documents.ts';
import { accountNumber } from '../bank/core/requisites.ts';
import type { RunningBank } from '../bank/server.ts';
import { choose, press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { confirmBySms } from './phone.ts';

export const sent = 'Платеж подписан и отправлен в банк.';
export const treasury = 'Казначейство России (ФНС России)';
export const payeeBank = '044525112';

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
  await confirmBySms(page, bank);
}

/** The payments of the test as the bank has them: a second one would show here. */
export function paymentsOf(bank: RunningBank): Document[] {
  return filed(bank).filter(({ amount }) => amount === 1250.5);
}

/** How far they came. */
export function states(bank: RunningBank): string[] {
  return paymentsOf(bank).map(({ status }) => status);
}

/** Begins a payment to somebody who is paid often. */
export async function payForest(page: Page): Promise<void> {
  await open(page, 'Рублевый платёж');
  await choose(page, 'Наименование контрагента', 'Северный лес');
  await choose(page, 'Номер счёта', '1107');
  await fillRest(page);
  await choose(page, 'Тип расчёта НДС', 'НДС 22%');
}
