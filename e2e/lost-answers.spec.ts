import type { Page } from '@playwright/test';
import { Refusal } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import type { RunningBank } from '../bank/server.ts';
import { press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, logInAgain, openInApp } from './log-in.ts';
import { loseAnswer } from './lose-answer.ts';
import { closeMessage } from './other.ts';
import { codeField, confirmBySms, lastCode, logInOnPhone, onPhone, typeCode, typePin } from './phone.ts';
import { expect, test } from './test.ts';

const lost = { drop: true, afterwards: true, times: 1 };
const sent = 'Платеж подписан и отправлен в банк.';

/** The orders that were made since the test began. */
function orders(bank: RunningBank): string[] {
  return filed(bank)
    .filter(({ docType, id }) => docType === 'doc_platpor' && Number(id) > 500_000 && Number(id) < 600_000)
    .map(({ signStatus, status }) => (signStatus ? `signed, ${status}` : status));
}

/** Opens a copy of an order, which needs nothing but its button. */
async function copyOrder(page: Page): Promise<void> {
  await openInApp(page, '/cabinet/operations/payment-order-rub/repeat/490401');
  await expect(page.getByLabel('Сумма перевода')).toHaveValue('48 600,00');
}

async function beginToSign(page: Page, way: string): Promise<void> {
  await pressAction(page, 'Подписать и отправить');
  await page.getByRole('button', { name: way }).click();
}

test('a payment goes out once, whichever answers were lost', async ({ page, bank }) => {
  await logIn(page);
  await copyOrder(page);
  await loseAnswer(page, bank, 'velk/document/create', () => press(page, 'Подписать и отправить'));
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await expect(codeField(page)).toBeEditable();
  bank.disturb('POST rest/corp/document/sign', lost);
  bank.disturb('PUT rest/corp/document/send', lost);
  await codeField(page).fill(lastCode(bank));
  await expect(page.getByText(sent)).toBeVisible();
  expect(orders(bank)).toEqual(['signed, for_send']);
});

test('a payment whose answer was lost goes out once also after a restart, and never vanishes', async ({
  page,
  bank,
}) => {
  await logIn(page);
  await copyOrder(page);
  bank.disturb('POST rest/corp/velk/document/create', lost);
  await press(page, 'Подписать и отправить');
  await closeMessage(page, 'второй не появится без Вашего согласия');

  await logInAgain(page, 'ivanova');
  await copyOrder(page);
  await press(page, 'Подписать и отправить');
  await press(page, 'Это он, продолжить');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await page.getByRole('button', { name: 'Закрыть', exact: true }).click();
  await closeMessage(page, 'Документ остался в истории');
  expect(orders(bank)).toEqual(['new']);
  await beginToSign(page, 'SMS-подпись');
  await typeCode(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
  expect(orders(bank)).toEqual(['signed, for_send']);
});

test('of two rents to one landlord none takes the place of the other', async ({ page, bank }) => {
  await logIn(page);
  await copyOrder(page);
  bank.disturb('POST rest/corp/velk/document/create', lost);
  await press(page, 'Подписать и отправить');
  await closeMessage(page, 'второй не появится без Вашего согласия');

  await openInApp(page, '/cabinet');
  // Or the former form would be taken for the next one.
  await expect(page.getByLabel('Сумма перевода')).toHaveCount(0);
  await copyOrder(page);
  await page.getByLabel('Назначение платежа').fill('Аренда второго склада');
  await press(page, 'Подписать и отправить');
  const found = page.getByRole('dialog', { name: 'Документ уже у банка?' });
  await expect(found).toContainText('48 600');
  await expect(found).not.toContainText('второго склада');
  // The filled one would be pressed unread.
  await expect(found.getByRole('button', { name: 'Это он, продолжить' })).toHaveClass(/secondary/);
  await press(page, 'Создать ещё один');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await typeCode(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
  expect(orders(bank).sort()).toEqual(['new', 'signed, for_send']);
});

test(
  'two tabs at work leave no question behind, however slow the bank',
  { tag: '@browser' },
  async ({ bank, context, page }) => {
    const tabs = [page, await context.newPage()];
    for (const tab of tabs) {
      await logIn(tab);
      await copyOrder(tab);
    }
    bank.disturb('POST rest/corp/velk/document/create', { afterwards: true, delay: 4000, times: 2 });
    for (const tab of tabs) {
      await press(tab, 'Подписать и отправить');
    }
    for (const tab of tabs) {
      await tab.getByRole('button', { name: 'SMS-подпись' }).click();
      await typeCode(tab, bank);
      await expect(tab.getByText(sent)).toBeVisible();
    }
    expect(orders(bank)).toEqual(['signed, for_send', 'signed, for_send']);
  },
);

test(
  'a payment that waits in PayControl is gone when the user takes it back',
  { tag: '@browser' },
  async ({ page, bank }) => {
    await logIn(page);
    await copyOrder(page);
    await beginToSign(page, 'PayControl');
    await expect(page.getByText('Операция ждёт Вашего решения в PayControl.')).toBeVisible();
    await expect(page.getByRole('button', { name: 'Закрыть' })).toBeHidden();
    expect(orders(bank)).toEqual(['new']);
    await page.getByRole('dialog').getByRole('button', { name: 'Отмена' }).click();
    await expect(page.getByRole('dialog')).toBeHidden();
    await expect.poll(() => orders(bank)).toEqual([]);

    await beginToSign(page, 'SMS-подпись');
    await typeCode(page, bank);
    await expect(page.getByText(sent)).toBeVisible();
    expect(orders(bank)).toEqual(['signed, for_send']);
  },
);

test('a payment that the bank keeps after a cancelled signature is told, and goes out once', async ({
  page,
  bank,
}) => {
  await logIn(page);
  await copyOrder(page);
  const refusal = new Refusal('9999', 'Сервис на обслуживании').answer;
  bank.disturb('DELETE rest/corp/delete/document', { answer: refusal, times: 1 });
  await beginToSign(page, 'SMS-подпись');
  await page.getByRole('button', { name: 'Закрыть', exact: true }).click();
  await closeMessage(page, 'Документ остался в истории без подписи. Если он не нужен, удалите его там.');
  await beginToSign(page, 'SMS-подпись');
  await typeCode(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
  expect(orders(bank)).toEqual(['signed, for_send']);
});

test('who locks the app to look up the code finds the payment as it was', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await copyOrder(page);
  await beginToSign(page, 'SMS-подпись');
  await expect(codeField(page)).toBeEditable();
  await onPhone(page, (phone) => phone.pause());
  await page.clock.setFixedTime(Date.now() + 40_000);
  await onPhone(page, (phone) => phone.resume());
  await typePin(page, '01234');
  await typeCode(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
  expect(orders(bank)).toEqual(['signed, for_send']);
});

test('a payment is recalled once, though the first answer was lost', async ({ page, bank }) => {
  const documents = bank.get(Documents);
  documents.processing = 300_000;
  documents.sign('1001', '490401');
  documents.send('1001', '490401');
  await logIn(page);
  await openInApp(page, '/cabinet/documents/document-info/qorsaul/doc_platpor/490401');
  bank.disturb('POST rest/corp/request/process/ul_request_cancel', lost);
  for (const isLost of [true, false]) {
    await press(page, 'Отменить операцию');
    await page.getByLabel('Причина отзыва').fill('Ошибка в сумме');
    await press(page, 'Отправить');
    if (isLost) {
      await expect(page.getByText('второго запроса не будет')).toBeVisible();
      await press(page, 'Ок');
    }
  }
  await confirmBySms(page, bank);
  await closeMessage(page, 'Запрос успешно отправлен');
  await expect(page.getByRole('region', { name: 'Операция' })).toContainText('Отозван');
  expect(documents.of('1001').filter(({ docType }) => docType === 'request_cancel')).toHaveLength(1);
  expect(documents.get('1001', '490401').status).toBe('cancel');

  // At once, not only when the bank is next asked what became of the payment.
  await openInApp(page, '/cabinet/documents');
  const payment = page.locator('vn-documents-list-page vn-history-item').filter({ hasText: '48 600' });
  await expect(payment).toContainText('Отозван', { timeout: 7000 });
});

test('a recall names payee and sum, and the user hears when it came too late', async ({ page, bank }) => {
  const documents = bank.get(Documents);
  documents.processing = 300_000;
  documents.sign('1001', '490401');
  documents.send('1001', '490401');
  const payment = documents.get('1001', '490401');
  await logIn(page);
  await openInApp(page, '/cabinet/documents/document-info/qorsaul/doc_platpor/490401');
  await press(page, 'Отменить операцию');
  await expect(page.getByRole('button', { name: 'Отправить', exact: true })).toBeDisabled();
  await page.getByLabel('Причина отзыва').fill('Ошибка в сумме');
  await press(page, 'Отправить');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await expect(page.locator('vn-operation-subject')).toContainText(`${payment['corrFullname']}`);
  await expect(page.locator('vn-operation-subject')).toContainText('48 600');

  payment.status = 'end';
  await typeCode(page, bank);
  await expect(page.getByText('Запрос успешно отправлен')).toBeVisible();
  await press(page, 'Ок');
  await expect(page.getByText('Документ уже исполнен, отозвать его нельзя')).toBeVisible({ timeout: 25_000 });
});
