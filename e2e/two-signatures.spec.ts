import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { isoDay } from '../bank/core/days.ts';
import { Documents } from '../bank/core/documents.ts';
import type { Document } from '../bank/core/documents.ts';
import { counterparties } from '../bank/core/counterparties.ts';
import { Users } from '../bank/core/users.ts';
import type { RunningBank } from '../bank/server.ts';
import { Accounts } from '../bank/products/accounts.ts';
import { choose, press } from './controls.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { open } from './pay.ts';
import { confirmBySms } from './phone.ts';
import { expect, test } from './test.ts';

const company = '1004';
const password = 'Zima2026!';
const waitsForOthers = 'требуется наложение необходимого количества подписей';

/** The company's payments that the test made. */
function states(bank: RunningBank): string[] {
  const made = bank.get(Documents).of(company);
  return made
    .filter(({ docType, id }) => docType === 'doc_platpor' && Number(id) > 500_000)
    .map(({ signStatus, status }) => `${signStatus} ${status}`);
}

function prepare(bank: RunningBank, amount: number): Document {
  const { forest } = counterparties;
  return bank.get(Documents).save(company, {
    docType: 'doc_platpor',
    accId: bank.get(Accounts).accounts.find(({ companyId }) => companyId === company)!.id,
    amount,
    docDate: isoDay(new Date()),
    description: 'Оплата по счету № 5',
    corrType: 'UL',
    corrFullname: forest.name,
    corrInn: forest.inn,
    corrAccNumber: forest.account,
    corrBankBik: forest.bankBik,
  });
}

/** A payment that the bank still works on. */
function prepareSent(bank: RunningBank): Document {
  bank.get(Documents).processing = 600_000;
  return Object.assign(prepare(bank, 4100), { signStatus: 2, status: 'for_send', sentAt: Date.now() });
}

/** Logs in, and asks for the payment to be recalled. */
async function beginRecall(page: Page, login: string, { id }: Document): Promise<void> {
  await logIn(page, login, password);
  await openInApp(page, `/cabinet/documents/document-info/qorsaul/doc_platpor/${id}`);
  await press(page, 'Отменить операцию');
  await page.getByLabel('Причина отзыва').fill('Ошибка в сумме');
  await press(page, 'Отправить');
}

/** Logs in, and signs all that waits. */
async function signWaiting(page: Page, bank: RunningBank, login: string): Promise<void> {
  await logIn(page, login, password);
  await page.getByRole('tab', { name: 'История' }).click();
  const history = page.locator('vn-documents-list-page');
  await history.getByRole('button', { name: /^На подпись \d/ }).click();
  await history
    .getByRole('button', { name: /Северный лес/ })
    .first()
    .click({ delay: 1500 });
  await page.getByLabel('Выбрать всё').check();
  await press(page, 'Подписать и отправить');
  await confirmBySms(page, bank);
}

test.beforeEach(({ bank }) => {
  bank.get(Documents).processing = 0;
});

test('one prepares a payment, two sign it, and then it goes out', async ({ page, bank }) => {
  test.slow();
  await logIn(page, 'egorova', password);
  await open(page, 'Рублевый платёж');
  await choose(page, 'Наименование контрагента', 'Северный лес');
  await page.getByLabel('Сумма перевода').fill('7300');
  await choose(page, 'Откуда списать', '*4404');
  await page.getByLabel('Назначение платежа').fill('Оплата по счету 17');
  await choose(page, 'Тип расчёта НДС', 'НДС 22%');
  await expect(page.getByRole('button', { name: 'Подписать и отправить' })).toBeHidden();
  await press(page, 'Сохранить');
  await closeMessage(page, 'Платеж сохранен для дальнейшего подписания.');
  expect(states(bank)).toEqual(['0 new']);

  await signWaiting(page, bank, 'orlova');
  await closeMessage(page, waitsForOthers);
  expect(states(bank)).toEqual(['1 new']);

  await signWaiting(page, bank, 'belov');
  await expect(page.getByText('Документ успешно подписан и отправлен в банк.')).toBeVisible();
  expect(states(bank)).toEqual(['2 end']);
});

test('of several payments those go out that have both signatures', async ({ page, bank }) => {
  test.slow();
  prepare(bank, 1000);
  prepare(bank, 2000);
  await signWaiting(page, bank, 'orlova');
  await closeMessage(page, `Документы подписаны, но для отправки в Банк ${waitsForOthers}`);

  prepare(bank, 3000);
  await signWaiting(page, bank, 'belov');
  await expect(page.getByText('Отправлено в банк: 2 из 3.')).toBeVisible();
  await expect(page.getByText('Подписано, но нужны подписи других: 1.')).toBeVisible();
  expect(states(bank)).toEqual(['1 new', '2 end', '2 end']);
});

test('who reads a payment while a colleague signs it signs next, and it goes out', async ({ page, bank }) => {
  const payment = prepare(bank, 6100);
  await logIn(page, 'orlova', password);
  await openInApp(page, `/cabinet/documents/document-info/qorsaul/doc_platpor/${payment.id}`);
  const sign = page.getByRole('button', { name: 'Подписать и отправить' });
  await expect(sign).toBeVisible();
  Object.assign(payment, { signStatus: 1, signedBy: ['belov'] });
  await sign.click();
  await confirmBySms(page, bank);
  await closeMessage(page, 'Документ успешно подписан и отправлен в банк.');
  expect(states(bank)).toEqual(['2 end']);
});

test('whoever signs first the payment of a new template still saves the template', async ({ page, bank }) => {
  const { id } = prepare(bank, 4800);
  await logIn(page, 'orlova', password);
  await openInApp(page, `/cabinet/template/create/payment-order-rub/${id}`);
  await choose(page, 'Тип расчёта НДС', 'Без НДС');
  await page.getByLabel('Название шаблона').fill('Саженцы');
  await press(page, 'Сохранить и оплатить');
  await confirmBySms(page, bank);
  await closeMessage(page, waitsForOthers);
  await expect(page.getByRole('button', { name: 'Сохранить и оплатить' })).toBeHidden();
  await press(page, 'Сохранить шаблон');
  await closeMessage(page, 'Шаблон сохранен.');
  await expect(page.getByRole('listitem').filter({ hasText: 'Саженцы' })).toContainText(/4\s800/);
  expect(states(bank).sort()).toEqual(['0 new', '1 new']);
});

test('a payment that a colleague was faster to send is told as sent', async ({ page, bank }) => {
  Object.assign(prepare(bank, 5200), { signStatus: 1, signedBy: ['belov'] });
  const alreadySent = new Answer(200, { errorCode: '3015', errorText: 'Документ уже отправлен' });
  bank.disturb('PUT rest/corp/document/send', { answer: alreadySent, afterwards: true, times: 1 });
  await signWaiting(page, bank, 'orlova');
  await expect(page.getByText('Документ успешно подписан и отправлен в банк.')).toBeVisible();
  expect(states(bank)).toEqual(['2 end']);
});

for (const atOnce of [false, true]) {
  test(`what two have signed is recalled by two${atOnce ? ' at the same time' : ''}`, async ({
    page,
    bank,
    colleague,
  }) => {
    test.slow();
    const payment = prepareSent(bank);
    const recall = async (on: Page, message: string) => {
      await confirmBySms(on, bank);
      await closeMessage(on, message);
    };
    await beginRecall(page, 'orlova', payment);
    if (atOnce) {
      await expect(page.getByRole('button', { name: 'SMS-подпись' })).toBeVisible();
      await beginRecall(colleague, 'belov', payment);
      await expect(colleague.getByRole('button', { name: 'SMS-подпись' })).toBeVisible();
      await recall(page, waitsForOthers);
    } else {
      await recall(page, waitsForOthers);
      await beginRecall(colleague, 'belov', payment);
    }
    await recall(colleague, 'Запрос успешно отправлен');
    await expect.poll(() => payment.status).toBe('cancel');
    const requests = bank.get(Documents).of(company);
    expect(requests.filter(({ docType }) => docType === 'request_cancel')).toHaveLength(1);
  });
}

test('a recall whose last signer may not send it goes out through a colleague, with no other code', async ({
  page,
  bank,
  colleague,
}) => {
  const payment = prepareSent(bank);
  const fields = { docType: 'request_cancel', cancelDocId: payment.id };
  const request = Object.assign(bank.get(Documents).save(company, fields), {
    signStatus: 1,
    signedBy: ['orlova'],
  });
  bank.get(Users).byLogin('belov')!.mayNotSend = true;
  await beginRecall(page, 'belov', payment);
  await confirmBySms(page, bank);
  await closeMessage(page, 'Пусть её отменит сотрудник с таким правом');
  expect(request).toMatchObject({ signStatus: 2, status: 'new' });

  await beginRecall(colleague, 'orlova', payment);
  await closeMessage(colleague, 'Запрос успешно отправлен');
  expect([request.status, payment.status]).toEqual(['end', 'cancel']);
});
