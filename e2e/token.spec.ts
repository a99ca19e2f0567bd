import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { Users } from '../bank/core/users.ts';
import { Certificates } from '../bank/signing/certificates.ts';
import { PayControl, toQrText } from '../bank/signing/pay-control.ts';
import { press, pressAction } from './controls.ts';
import { logIn, openInApp } from './log-in.ts';
import { payForest, paymentsOf, sent, states } from './pay.ts';
import { logInOnPhone, onPhone, typePin } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

async function signByToken(page: Page): Promise<void> {
  await pressAction(page, 'Подписать и отправить');
  await page.getByRole('button', { name: 'Рутокен' }).click();
}

async function typeTokenPin(page: Page, pin = '12345678'): Promise<void> {
  await page.getByLabel('Введите PIN-код устройства:').fill(pin);
  await page.locator('crypto-login').getByRole('button', { name: 'Подтвердить' }).click();
}

for (const [trouble, text] of [
  ['none', sent],
  ['another signature is missing', 'требуется наложение необходимого количества подписей'],
  ['no token', 'Подключите USB-устройство'],
  ['a wrong PIN', 'Неверный PIN-код устройства'],
  ['no answer', 'Неизвестно, принял ли он подпись'],
  ['an empty answer', 'Неизвестно, принял ли он подпись'],
]) {
  test(`a payment is signed by token; trouble: ${trouble}`, async ({ page, bank }) => {
    await logInOnPhone(page, bank);
    await payForest(page);
    if (trouble === 'another signature is missing') {
      bank.get(Users).company('1001')!.signatures = 2;
    }
    if (trouble.endsWith('answer')) {
      const answer = trouble === 'an empty answer' ? new Answer(200, {}) : new Answer(200);
      bank.disturb('POST rest/corp/document/signature/verifyandwrite', { answer });
    }
    if (trouble === 'no token') {
      await onPhone(page, (phone) => phone.plugToken(false));
      await signByToken(page);
    } else {
      await signByToken(page);
      await typeTokenPin(page, trouble === 'a wrong PIN' ? '1111' : undefined);
    }
    await expect(page.getByText(text)).toBeVisible();
    const signStatus = { none: 2, 'another signature is missing': 1 }[trouble] ?? 0;
    expect(paymentsOf(bank)).toMatchObject([{ signStatus }]);
  });
}

test('"USB Токен" tells the true state of each certificate', async ({ page, bank }) => {
  bank.get(Certificates).issue(bank.get(Users).byLogin('ivanova')!, 'AKTIV_RUTOKEN', -3);
  await logIn(page);
  await openInApp(page, '/cabinet/settings/token');
  await expect(page.locator('certificates-list .tag')).toHaveText([
    'Подключен',
    'Подключен',
    'Срок действия истек',
  ]);
  await expect(page.getByText('Заявок пока нет')).toBeVisible();
});

test('a token asks for a new certificate, and the request stands in the history', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await openInApp(page, '/cabinet/kit/token');
  await press(page, 'Перевыпустить сертификат');
  await typeTokenPin(page);
  await expect(page.getByText('Итог: готово')).toBeVisible();
  await openInApp(page, '/cabinet/settings/token');
  await expect(page.getByText('Запрос на перевыпуск сертификата')).toBeVisible();
});

test('without a connection the PIN and a scan give a code that the bank accepts', async ({ page, bank }) => {
  const registered = page.waitForResponse(/pay-control\/register/);
  await logInOnPhone(page, bank);
  await registered;
  await page.waitForFunction(() => localStorage.getItem('phone.payControlKeys'));
  await page.route(/\/(api|bank)\//, (route) => route.abort());
  await page.goto('/offline/pay-control');
  await expect(page).toHaveURL(/offline\/pincode/);
  await typePin(page, '01234');

  const payControl = bank.get(PayControl);
  const transaction = payControl.ask(bank.get(Users).byLogin('ivanova')!, ['Платёж № 7'], () => {});
  await page.evaluate(`phone.scan('https://example.org')`);
  await expect(page.getByText('Не удалось получить код подтверждения')).toBeVisible();
  await press(page, 'Сканировать');
  await page.evaluate(`phone.scan('${toQrText(transaction)}')`);
  expect(payControl.confirmOffline(transaction, await page.getByText(/^\d{6}$/).innerText())).toBe(true);

  // A return that the app saw no beginning of counts as a long absence.
  await onPhone(page, (phone) => phone.resume());
  await expect(page).toHaveURL(/offline\/pincode/);
  await openInApp(page, '/offline/pay-control');
  await expect(page).toHaveURL(/offline\/pincode/);
});

test('an operation of the PayControl server is confirmed with the code for its QR code', async ({
  page,
  bank,
}) => {
  await logInOnPhone(page, bank);
  await page.waitForFunction(() => localStorage.getItem('phone.payControlKeys'));
  await openInApp(page, '/cabinet/kit/pay-control');
  await press(page, 'Создать операцию');
  await expect(page.getByAltText('QR-код операции')).toBeVisible();
  const payControl = bank.get(PayControl);
  const [transaction] = payControl.waitingFor(payControl.keyOf(bank.get(Users).byLogin('ivanova')!));
  const right = payControl.offlineCodeOf(transaction);
  const enter = async (code: string) => {
    await page.getByLabel('Пароль из приложения pay-control').fill(code);
    await press(page, 'Подтвердить');
  };
  await enter(right === '000000' ? '111111' : '000000');
  await expect(page.getByText('Неверный код подтверждения')).toBeVisible();
  await enter(`${right}`);
  await expect(page.getByText('Состояние: confirmed')).toBeVisible();
});

test('the receipt of a recalled payment shows its own values', async ({ page, bank }) => {
  const documentActions = { show_request_cancel: { title: 'Заявление на отзыв', enabled: true } };
  await startWithSettings(page, { history: { historyList: { documentActions } } });
  const documents = bank.get(Documents);
  documents.processing = 600_000;
  await logInOnPhone(page, bank);
  await payForest(page);
  await signByToken(page);
  await typeTokenPin(page);
  await expect.poll(() => states(bank)).toEqual(['for_send']);
  const [payment] = paymentsOf(bank);
  const recall = documents.save('1001', {
    docType: 'request_cancel',
    cancelDocId: payment.id,
    cause: 'Ошибка в сумме',
  });
  documents.sign('1001', recall.id);
  documents.send('1001', recall.id);

  await page.goto('/');
  await typePin(page, '01234');
  await expect(page).toHaveURL(/\/cabinet/);
  await openInApp(
    page,
    `/cabinet/documents/document-info/${payment.docModule}/${payment.docType}/${payment.id}`,
  );
  await press(page, 'Заявление на отзыв');
  await expect(page.locator('vn-recall-receipt-modal')).toContainText('Ошибка в сумме');
  for (const [box, value] of Object.entries({
    6: /тысяча двести пятьдесят рублей/i,
    7: '1250-50',
    9: `${payment['accNumber']}`,
    11: `${payment['bankBik']}`,
    16: 'Северный лес',
    17: `${payment['corrAccNumber']}`,
    18: '01',
    24: 'Оплата по счету 17',
    45: /ИНН 7709123453\s*ОТОЗВАН/,
  })) {
    await expect(page.locator(`[data-box="${box}"]`)).toContainText(value);
  }
  await page.setViewportSize({ width: 320, height: 640 });
  const paper = page.getByRole('group', { name: 'Платежное поручение' });
  await expect.poll(() => paper.evaluate((frame) => frame.scrollWidth - frame.clientWidth)).toBe(0);
});
