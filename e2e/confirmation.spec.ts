import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { choose, press, pressAction } from './controls.ts';
import { logIn, openInApp } from './log-in.ts';
import { states } from './pay.ts';
import { codeField, lastCode } from './phone.ts';
import { expect, test } from './test.ts';

const outcome = (page: Page) => page.getByText('Итог:');

test.beforeEach(async ({ page }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/kit/documents');
  await choose(page, 'Откуда списать', '*4821');
  await choose(page, 'Куда зачислить:', '*0077');
  await page.getByLabel('Сумма перевода').fill('1250,50');
});

test('a transfer is confirmed by the right code, and only when the bank says so', async ({ page, bank }) => {
  await press(page, 'Узнать комиссию');
  await expect(outcome(page)).toContainText('Без комиссии');

  await press(page, 'Сохранить и подтвердить');
  await expect(page.getByRole('dialog')).toContainText(/Счёт списания\s*\d{16}4821/);
  bank.disturb('PUT rest/corp/document/confirmation/check/v2', { answer: new Answer(200, {}), times: 1 });
  await codeField(page).fill(lastCode(bank));
  await expect(outcome(page)).toContainText('не удалось');
  expect(states(bank)).toEqual(['new']);

  await pressAction(page, 'Сохранить и подтвердить');
  await expect(codeField(page)).toBeEditable();
  await codeField(page).fill(lastCode(bank) === '000000' ? '111111' : '000000');
  await expect(page.getByText('Неверный код')).toBeVisible();
  await codeField(page).fill(lastCode(bank));
  await expect(outcome(page)).toContainText('"sent"');
  expect(states(bank)).toEqual([expect.stringMatching(/for_send|end/)]);
});

test('a transfer that needs no code goes out with consent, unless the bank refuses', async ({
  page,
  bank,
}) => {
  const documents = bank.get(Documents);
  const kindOf = documents.kindOf.bind(documents);
  documents.kindOf = (docType) => ({ ...kindOf(docType), withoutCode: true });

  await press(page, 'Спросить согласие');
  await press(page, 'Отмена');
  await expect(page.getByRole('dialog')).toBeHidden();
  expect(states(bank)).toEqual([]);

  const refusal = new Answer(200, { errorCode: '5000', errorText: 'Операция отклонена' });
  bank.disturb('GET rest/corp/document/confirmation/request', { answer: refusal, times: 1 });
  await pressAction(page, 'Спросить согласие');
  await press(page, 'Подтвердить');
  await expect(outcome(page)).toContainText('не удалось. Операция отклонена');
  expect(states(bank)).toEqual(['new']);

  await pressAction(page, 'Спросить согласие');
  await press(page, 'Подтвердить');
  await expect(outcome(page)).toContainText('"sent"');
  expect(states(bank)).toEqual([expect.stringMatching(/for_send|end/)]);
});
