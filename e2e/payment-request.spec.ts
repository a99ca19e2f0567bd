import type { Page } from '@playwright/test';
import { counterparties } from '../bank/core/counterparties.ts';
import { Documents } from '../bank/core/documents.ts';
import { choose, press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { confirmBySms } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

const payer = counterparties.gardens;
const operation = (page: Page) => page.getByRole('region', { name: 'Операция' });

test('a payment request is filled, sent and followed', async ({ page, bank }) => {
  bank.get(Documents).processing = 0;
  await logIn(page);
  await openInApp(page, '/cabinet/operations/payment-request?amount=1500.5');
  await page.getByRole('textbox', { name: 'Номер документа' }).fill('17');
  await page.getByLabel('Наименование плательщика').fill(payer.name);
  await page.getByLabel('ИНН плательщика', { exact: true }).fill(payer.inn!);
  await page.getByLabel('Номер счета').fill(payer.account);
  await choose(page, 'БИК банка плательщика', payer.bankBik!);
  await choose(page, 'Счет зачисления', '*4821');
  await page.getByText('С акцептом').click();
  await page.getByLabel('Срок для акцепта').fill('5 дней');
  await page.getByLabel('Назначение платежа').fill('Оплата по договору 12');
  await choose(page, 'Тип расчёта НДС', 'Без НДС');
  await choose(page, 'Очередность платежа:', 'Прочие платежи');
  await pressAction(page, 'Отправить');
  await confirmBySms(page, bank);

  await expect(page.getByText('Платёжное требование отправлено')).toBeVisible();
  await press(page, 'Ок');
  await expect(page.getByRole('heading', { name: 'Платёж исполнен' })).toBeVisible();
  await expect(operation(page)).toContainText(/^\s*1\s500,50\s?₽/);
  await press(page, 'Детали операции');
  await expect(page.getByText(payer.bankName!)).toBeVisible();
  expect(filed(bank).filter(({ payCondition }) => payCondition)).toMatchObject([
    { docNumber: '17', payCondition: 2, acceptTerm: '5', kpp: '770901001', status: 'end' },
  ]);
});

test('a saved request is opened from the history, edited and signed', async ({ page, bank }) => {
  const request = {
    docType: 'doc_payment_request_outgoing',
    docNumber: '18',
    accId: '40702810600000004821',
    amount: 700,
    corrFullname: payer.name,
    corrInn: payer.inn,
    corrAccNumber: payer.account,
    corrBankBik: payer.bankBik,
    payCondition: '2',
    acceptTerm: '7',
    description: 'Оплата по договору 13',
    ndsTypeId: '4084',
    urgenttype: '5',
  };
  const { id } = bank.get(Documents).save('1001', request);
  await startWithSettings(page, { history: { basic: { documentTypes: [request.docType] } } });
  await logIn(page);
  await page.getByRole('button', { name: /Городские сады.*На подписи/ }).click();
  await expect(page).toHaveURL(new RegExp(`payment-request/info/${id}$`));

  await page.getByRole('button', { name: /Редактировать|Изменить/ }).click();
  await expect(page.getByLabel('Срок для акцепта')).toHaveValue('7');
  await expect(page.getByRole('button', { name: 'Отправить', exact: true })).toBeEnabled();
  await press(page, 'Отмена');

  await page.locator('vn-history-main-action').getByRole('button').click();
  await confirmBySms(page, bank);
  await expect.poll(() => bank.get(Documents).get('1001', id).status).not.toBe('new');
});
