import { CardLimits } from '../bank/cards/limits.ts';
import { Documents } from '../bank/core/documents.ts';
import { Accounts } from '../bank/products/accounts.ts';
import { press } from './controls.ts';
import { logIn, openInApp } from './log-in.ts';
import { confirmBySms } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

const claimsOf = (...documentTypes: string[]) => ({ history: { claims: { documentTypes } } });

test('the claims list the requests about cards, and a saved one is signed and sent from there', async ({
  page,
  bank,
}) => {
  const documents = bank.get(Documents);
  const file = (typeId: string, values: object) =>
    documents.save('1001', {
      docType: 'client_request',
      typeId,
      paramValues: Object.entries(values).map(([key, value]) => ({ key, value })),
    });
  const account = '40702810600000004821';
  const request = file('33', { Operation: 'ADD', CardNumber: bank.get(Accounts).cards[0].cardNumber });
  file('35', { Operation: 'ADD', Account: account, AccComission: account });

  await logIn(page);
  await openInApp(page, '/cabinet/claims');
  const row = page.getByRole('button', { name: 'Заявление на подключение/отключение MIR Accept' }).first();
  await expect(row).toBeVisible();
  await expect(page.locator('history-list')).toContainText(/кредит.*блокировку карты.*по карте/s);
  await expect(page.getByText('СМС-информирования по счету')).toHaveCount(0);
  await row.click();
  await expect(page.locator('details-action').getByRole('button')).toHaveText(['Печать', 'Удалить']);
  await press(page, 'Подписать и отправить');
  await confirmBySms(page, bank);
  await expect.poll(() => request.status).not.toBe('new');
});

test('a new limit that others have prepared is found among the claims, and signed there', async ({
  page,
  bank,
}) => {
  const documents = bank.get(Documents);
  documents.processing = 0;
  documents.save('1001', {
    docType: 'request_change_limit_velk',
    accId: '3001',
    agreeRules: 'true',
    cardLimits: [{ limitType: '11', limitPeriod: '21', limitReset: 'true', limitAmount: '70000' }],
  });
  await logIn(page);
  await openInApp(page, '/cabinet/claims');
  await page.getByRole('button', { name: 'Заявление на изменение лимита карты' }).click();
  await press(page, 'Детали операции');
  await expect(page.getByText(/^70\s000,00\s₽$/)).toBeVisible();
  await press(page, 'Подписать и отправить');
  await confirmBySms(page, bank);
  await expect.poll(() => bank.get(CardLimits).of('3001')[0].value).toBe(70_000);
});

test('a company without claims is told so', async ({ page }) => {
  await startWithSettings(page, claimsOf('request_nso'));
  await logIn(page);
  await openInApp(page, '/cabinet/claims');
  await expect(page.getByText('У вас пока нет заявок')).toBeVisible();
});

test('requests for cash and for acquiring open in their rows, where the settings list them', async ({
  page,
}) => {
  await startWithSettings(page, claimsOf('cash_order', 'acquiring_request'));
  await logIn(page);
  await openInApp(page, '/cabinet/claims');

  const acquiring = page.locator('history-item-acquiring');
  await acquiring.getByRole('button', { name: 'Подключение новой торговой точки' }).click();
  await expect(acquiring).toContainText('Причина: Не приложен договор аренды');
  await expect(acquiring).toContainText(/Объект 1.*Соколова.*Объект 2.*Громов/s);

  const cash = page.locator('history-item-cash');
  await cash.getByRole('button', { name: 'Заявка на получение наличных средств' }).click();
  await expect(cash).toContainText(/Сумма\s*50\s000,00\s*₽/);
  await expect(cash.getByRole('button', { name: 'Распечатать' })).toBeVisible();
  await cash.getByRole('button', { name: 'Удалить' }).click();
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /Удалить|Да/ })
    .click();
  await expect(cash).toHaveCount(0);
  await expect(page).toHaveURL(/\/cabinet\/claims$/);
  // The list has been read anew, and what is open in it stays so.
  await expect(acquiring).toContainText('Объект 1');
});

test('the bank takes an order of every kind, and it reads back with its details', async ({ page }) => {
  await startWithSettings(page, {
    document: { endpoints: { blockCardRequest: 'order/card_block_request' } },
  });
  await logIn(page);
  await openInApp(page, '/cabinet/kit/orders');
  await expect(page.getByText('reqSMSinfo:')).toBeVisible();
  const orders = page.locator('vn-orders-section section.card[aria-label^="Заяв"]');
  await expect(orders).toHaveCount(24);
  for (const order of await orders.all()) {
    await order.getByRole('button').click();
    await expect(order.getByRole('status').first()).toHaveText('Сохранена');
  }
  await expect(page.getByRole('region', { name: 'неснижаемый остаток' })).toContainText(/4821.*90.*7,50%/s);
  await expect(page.getByRole('region', { name: 'перевыпуск карты' })).toContainText(/4417.*Порча пластика/s);
});

test('"Открыть продукт" leads to deposits, credits and cards', async ({ page }) => {
  await logIn(page);
  await press(page, 'Открыть продукт');
  for (const [name, url] of [
    ['Открыть депозит', '/cabinet/deposit/list'],
    ['Получить кредит', '/cabinet/credit/create'],
    ['Заказать корпоративную карту', '/cabinet/cards/create'],
  ]) {
    await page.getByRole('link', { name }).click();
    await expect(page).toHaveURL(url);
    await page.goBack();
  }
});
