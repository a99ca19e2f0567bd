import { Answer } from '../bank/bank.ts';
import { counterparties } from '../bank/core/counterparties.ts';
import { Documents } from '../bank/core/documents.ts';
import { choose, press, pressAction } from './controls.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { fillRest, open, payForest, sent, signBySms, states, typePayee } from './pay.ts';
import { codeField, confirmBySms, lastCode } from './phone.ts';
import { expect, test } from './test.ts';

const saving = 'POST rest/corp/velk/document/create';

test.beforeEach(async ({ page, bank }) => {
  test.slow();
  bank.get(Documents).processing = 1000;
  await logIn(page);
});

test('a form that lacks the accounts to pay from says so, and opens at the next try', async ({
  page,
  bank,
}) => {
  const refusal = new Answer(200, { errorCode: '3024', errorText: 'Сервис платежей не доступен' });
  bank.disturb(saving, { answer: refusal, times: 1 });
  await openInApp(page, '/cabinet/operations/payment-order-rub');
  await expect(page.getByText('Сервис платежей не доступен')).toBeVisible();
  await press(page, 'Повторить');
  await expect(page.getByLabel('Сумма перевода')).toBeVisible();
});

test('who lacks the list of payees types one, or has the list loaded again', async ({ page, bank }) => {
  const mend = bank.disturb('GET rest/corp/document/visual/list', { answer: new Answer(500) });
  await open(page, 'Рублевый платёж');
  const notice = page.getByText('Список контрагентов не загрузился.');
  await expect(notice).toBeVisible();
  await typePayee(page, 'ООО "Луг"', '7722610930', '8812');
  await fillRest(page);
  const refusal = page.waitForResponse(/document\/visual\/list/);
  await press(page, 'Повторить');
  await refusal;
  await expect(notice).toBeVisible();

  mend();
  await press(page, 'Повторить');
  await expect(notice).toBeHidden();
  await expect(page.getByLabel('ИНН', { exact: true })).toHaveValue('7722610930');
  await choose(page, 'Наименование контрагента', 'Северный лес');
  await choose(page, 'Номер счёта', '1107');
  await signBySms(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
  await expect.poll(() => states(bank)).toEqual(['end']);
});

test('two taps on a slow line make one payment', async ({ page, bank }) => {
  await payForest(page);
  bank.disturb(saving, { delay: 3000 });
  await page.getByRole('button', { name: 'Подписать и отправить' }).dblclick();
  await expect(page.getByRole('button', { name: 'Сохранить' })).toBeDisabled();
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  expect(states(bank)).toEqual(['new']);
});

test('a lost connection loses nothing and pays nothing twice', async ({ page, bank }) => {
  await payForest(page);
  bank.disturb(saving, { drop: true, afterwards: true, times: 1 });
  await press(page, 'Подписать и отправить');
  await page.getByRole('dialog').getByRole('button').last().click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByLabel('Назначение платежа')).toHaveValue(/^Оплата по счету 17/);
  await pressAction(page, 'Подписать и отправить');
  await press(page, 'Это он, продолжить');
  await confirmBySms(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
  await expect.poll(() => states(bank)).toEqual(['end']);
});

test('a refused payment stays as it was typed', async ({ page, bank }) => {
  await payForest(page);
  const refusal = new Answer(200, { errorCode: '5102', errorText: 'Счет получателя закрыт' });
  bank.disturb(saving, { answer: refusal, times: 1 });
  await press(page, 'Подписать и отправить');
  await expect(page.getByText('Счет получателя закрыт')).toBeVisible();
  await press(page, 'Ок');
  await expect(page.getByRole('button', { name: 'Подписать и отправить' })).toBeFocused();
  await expect(page.getByLabel('Сумма перевода')).toHaveValue('1 250,50');
  expect(states(bank)).toEqual([]);
});

test('who does not sign finds the form again, and the bank has no payment', async ({ page, bank }) => {
  await payForest(page);
  await press(page, 'Подписать и отправить');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  const field = codeField(page);
  await expect(field).toBeEditable();
  // Above a keyboard.
  await page.setViewportSize({ width: 390, height: 420 });
  await field.fill(lastCode(bank) === '000000' ? '111111' : '000000');
  await expect(page.getByText('Неверный код')).toBeInViewport({ ratio: 1 });
  await page.getByRole('dialog').getByRole('button', { name: 'Закрыть' }).click();
  await expect.poll(() => states(bank)).toEqual([]);
  await expect(page.getByLabel('Сумма перевода')).toHaveValue('1 250,50');
  await signBySms(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
  await expect.poll(() => states(bank)).toEqual(['end']);
});

test('an account of the treasury leads to the form for taxes, with what is filled', async ({ page }) => {
  await open(page, 'Рублевый платёж');
  await choose(page, 'Наименование контрагента', 'УФК по Тульской области');
  await fillRest(page);
  await choose(page, 'Тип расчёта НДС', 'НДС 10%');
  await choose(page, 'БИК', '017003983');
  await choose(page, 'Номер счёта', '03100643000000018500');
  await press(page, 'Таможенный платеж');
  await expect(page).toHaveURL(/payment-order-budget\/tamozh$/);
  await expect(page.getByRole('heading', { name: 'Рублевый платёж' })).toBeHidden();
  await expect(page.getByLabel('Сумма перевода')).toHaveValue('1 250,50');
  await expect(page.getByLabel('Назначение платежа')).toHaveValue(
    'Оплата по счету 17 В том числе НДС 10% 113.68 р.',
  );
  await expect(page.getByRole('combobox', { name: 'Номер счёта' })).toHaveText('03100643000000018500');
  await press(page, 'Назад');
  await expect(page).toHaveURL(/main$/);
});

test('a payment is changed, repeated and paid back from the history', async ({ page, bank }) => {
  await payForest(page);
  await press(page, 'Сохранить');
  await expect(page.getByText('Платеж сохранен для дальнейшего подписания.')).toBeVisible();
  await press(page, 'Ок');
  await press(page, 'Редактировать');
  await page.getByLabel('Назначение платежа').fill('Оплата по счету 18');
  await press(page, 'Сохранить');
  await press(page, 'Ок');
  await expect(page.getByText('Оплата по счету 18').first()).toBeVisible();
  expect(states(bank)).toEqual(['new']);

  await press(page, 'Повторить операцию');
  await expect(page.getByLabel('Сумма перевода')).toHaveValue('1 250,50');
  await press(page, 'Отмена');
  await expect(page.getByLabel('Сумма перевода')).toBeHidden();
  await signBySms(page, bank);
  await expect(page.getByText('Документ успешно подписан и отправлен в банк.')).toBeVisible();
  await expect.poll(() => states(bank)).toEqual(['end']);
  await press(page, 'Ок');

  await press(page, 'Готово');
  await page.getByRole('tab', { name: 'История' }).click();
  await page.getByRole('button', { name: 'ИП Котов Павел Андреевич + 12 000,00₽' }).click();
  await press(page, 'Платёж контрагенту');
  await expect(page.getByText('Котов Павел Андреевич · ИНН 771943021892')).toBeVisible();

  // A bank may number the lines of each statement from 1, and answer with another one.
  await page.route('**/getplatpordata_by_stmline?*', async (route) => {
    const response = await route.fetch();
    const order = (await response.json()) as object;
    await route.fulfill({ response, json: { ...order, corrAccNumber: counterparties.landlord.account } });
  });
  await page.goBack();
  await press(page, 'Платёж контрагенту');
  await expect(page.getByText('Банк прислал реквизиты другой операции.')).toBeVisible();
});

test('a document that is gone is told of', async ({ page }) => {
  await openInApp(page, '/cabinet/operations/payment-order-rub/repeat/1');
  await expect(page.getByText('Документ не найден')).toBeVisible();
});

test('a button that waits shows what is missing, also to the keyboard', async ({ page }) => {
  await open(page, 'Между своими счетами');
  await choose(page, 'Откуда списать', '*4821');
  const send = page.getByRole('button', { name: 'Подписать и отправить' });
  const missing = page.getByRole('combobox', { name: 'Куда зачислить' });
  // While the sheet with the accounts leaves, nothing below it takes a tap.
  await expect(async () => {
    await send.click({ force: true });
    await expect(missing).toBeFocused({ timeout: 500 });
  }).toPass();
  await send.press('Enter');
  await expect(missing).toBeFocused();
});

test('with doubled text only the main button of a form stays in sight', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await openInApp(page, '/cabinet/operations/payment-order-rub');
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await expect(button('Сохранить')).toBeInViewport();
  await page.goBack();
  await expect(button('Сохранить')).toHaveCount(0);
  await page.addStyleTag({ content: 'html { font-size: 200% !important }' });
  await openInApp(page, '/cabinet/operations/payment-order-rub');
  await expect(button('Сохранить')).toBeVisible();
  await expect(button('Сохранить')).not.toBeInViewport();
  await expect(button('Подписать и отправить')).toBeInViewport();
  await button('Отмена').scrollIntoViewIfNeeded();
  await expect(button('Сохранить')).toBeInViewport();
});

test('who has several companies pays without their list, and reads why when the bank names none', async ({
  page,
  bank,
}) => {
  await payForest(page);
  const answer = new Answer(200, { errorCode: '3024', errorText: 'Сервис занят' });
  // The list and the active one, then the list again.
  bank.disturb('GET rest/corp/company', { answer, times: 3 });
  await press(page, 'Подписать и отправить');
  await closeMessage(page, 'Банк не сообщил, для какой компании он сейчас сохранит данные');
  expect(states(bank)).toEqual([]);
  await pressAction(page, 'Подписать и отправить');
  await expect(page.getByRole('button', { name: 'SMS-подпись' })).toBeVisible();
});
