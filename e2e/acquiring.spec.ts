import type { Page } from '@playwright/test';
import { Answer, Refusal } from '../bank/bank.ts';
import { Users } from '../bank/core/users.ts';
import { RequestTypes } from '../bank/requests/request-types.ts';
import type { RunningBank } from '../bank/server.ts';
import { choose, press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { saveAgain } from './lose-answer.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { agreeToOpen, confirmBySms } from './phone.ts';
import { expect, test } from './test.ts';

const title = 'Заявление на подключение Эквайринга';

const requestsOf = (bank: RunningBank) => filed(bank).filter(({ typeCode }) => typeCode === 'reqAQR');

async function openForm(page: Page): Promise<void> {
  await logIn(page);
  await openInApp(page, '/cabinet/acquiring');
  await press(page, 'Подключить');
  await expect(page.getByLabel('ИНН организации')).toHaveValue('7709123453');
}

async function tickServices(page: Page, names: string[], end = 'Применить'): Promise<void> {
  await page.getByRole('combobox', { name: 'Тип услуги' }).click();
  const sheet = page.getByRole('dialog', { name: 'Тип услуги' });
  for (const name of names) {
    await sheet.getByRole('option', { name }).click();
  }
  await sheet.getByRole('button', { name: end }).click();
  await expect(sheet).toBeHidden();
}

async function fill(page: Page): Promise<void> {
  await tickServices(page, ['Торговый эквайринг', 'Оплата по QR-коду']);
  await choose(page, 'Счет для зачисления средств', '*4821');
  await page.getByRole('textbox', { name: 'Фактический адрес установки' }).fill('Москва, Таганская, 7');
  await page.getByLabel('ФИО контактного лица').fill('Орлов Иван');
  await page.getByLabel('Телефон контактного лица').fill('9161234567');
  await page.getByText('С условиями и тарифами банка согласен').click();
}

async function send(page: Page, bank: RunningBank): Promise<void> {
  await pressAction(page, 'Отправить');
  await confirmBySms(page, bank);
}

test('acquiring is requested, stands in the history with its details, and can be requested again', async ({
  page,
  bank,
}) => {
  await openForm(page);
  await fill(page);
  await send(page, bank);
  await closeMessage(page, `${title} отправлено в банк.`);
  await expect(page.getByText('Ваша заявка принята в работу')).toBeVisible();
  await expect(page.getByText('Торговый эквайринг, Оплата по QR-коду')).toBeVisible();
  expect(requestsOf(bank)).toMatchObject([{ requestBranchId: '2', place: 'CITY_1', signStatus: 2 }]);

  await page.getByRole('button', { name: 'Назад' }).last().click();
  await expect(page.getByRole('heading', { name: 'История заявок' })).toBeVisible();
  await page.getByRole('button', { name: title }).click();
  await press(page, 'Детали операции');
  const details = page.locator('vn-history-item-details');
  await expect(details).toContainText('Торговый эквайринг, Оплата по QR-коду');
  await expect(details).toContainText('40702810600000004821');
  await expect(details).toContainText('ЭП верна');
  const printForm = page.waitForResponse((answer) => answer.url().includes('print_form') && answer.ok());
  await press(page, 'Печать');
  await agreeToOpen(page);
  expect((await printForm).headers()['content-type']).toContain('pdf');

  await press(page, 'Повторить операцию');
  await expect(page.getByLabel('ФИО контактного лица')).toHaveValue('Орлов Иван');
  await expect(page.getByRole('checkbox')).not.toBeChecked();
  await page.getByText('С условиями и тарифами банка согласен').click();
  await send(page, bank);
  await expect(page.getByText(`${title} отправлено в банк.`)).toBeVisible();
  const [second, first] = requestsOf(bank);
  expect(second['paramValues']).toEqual(first['paramValues']);
  await expect(page).toHaveURL(new RegExp(`success/${second.id}$`));
});

test('a form with every type of parameter is sent as it shows, and a cancelled signature leaves nothing', async ({
  page,
  bank,
}) => {
  bank
    .get(RequestTypes)
    .find('reqAQR')!
    .parameters.push(
      { id: '1', attributeName: 'Terminals', caption: 'Число терминалов', typeCode: 'LONG', mandatory: true },
      { id: '2', attributeName: 'Turnover', caption: 'Оборот', typeCode: 'NUMBER', mandatory: false },
      { id: '3', attributeName: 'Urgent', caption: 'Срочно', typeCode: 'LOGICAL', mandatory: false },
    );
  await openForm(page);
  await fill(page);
  await page.getByLabel('Число терминалов').fill('3');
  const button = page.getByRole('button', { name: 'Отправить' });
  await expect(button).toBeEnabled();

  // Neither way of taking services back orders all of them.
  await tickServices(page, [], 'Сбросить');
  await expect(button).toBeDisabled();
  await tickServices(page, ['Торговый эквайринг', 'Торговый эквайринг']);
  await expect(page.getByRole('combobox', { name: 'Тип услуги' })).toHaveText('Выберите');
  await tickServices(page, ['Оплата по QR', 'Торговый', 'Интернет', 'Мобильный', 'Торговый']);
  await page.getByLabel('Email контактного лица').fill('orlov');
  await expect(button).toBeDisabled();
  await page.getByLabel('Email контактного лица').fill('orlov@romashka.example');

  await pressAction(page, 'Отправить');
  await expect(page.getByRole('button', { name: 'SMS-подпись' })).toBeVisible();
  const pairs = requestsOf(bank)[0]['paramValues'] as { key: string; value: string }[];
  expect(Object.fromEntries(pairs.map(({ key, value }) => [key, value]))).toEqual({
    TypeCodeAQR: 'ECOM,MPOS,QR',
    Account: '40702810600000004821',
    Comment: 'Москва, Таганская, 7',
    Contact_FIO: 'Орлов Иван',
    Contact_Phone: '79161234567',
    Contact_Email: 'orlov@romashka.example',
    Terminals: '3',
    Turnover: '',
    Urgent: 'false',
    Agree: 'true',
  });
  await page.getByRole('button', { name: 'Закрыть' }).last().click();
  await expect.poll(() => requestsOf(bank)).toEqual([]);
  await expect(page.getByLabel('ФИО контактного лица')).toHaveValue('Орлов Иван');
});

test('a lost answer makes no second request, and one that is not sent is not called accepted', async ({
  page,
  bank,
}) => {
  bank.get(Users).byLogin('ivanova')!.mayNotSend = true;
  await openForm(page);
  await fill(page);
  const gateway = new Answer(504, 'Gateway Timeout');
  bank.disturb('POST rest/corp/client_request', { afterwards: true, answer: gateway, times: 1 });
  const save = () => press(page, 'Отправить');
  await save();
  await saveAgain(page, save);
  await page.getByRole('dialog').getByRole('button', { name: 'Закрыть', exact: true }).click();
  await closeMessage(page, 'Документ остался в эквайринге без подписи.');
  await pressAction(page, 'Отправить');
  await confirmBySms(page, bank);
  await closeMessage(page, 'Недостаточно прав для отправки документа в Банк.');
  await expect(page).toHaveURL(/\/cabinet\/acquiring$/);
  await expect(page.getByRole('button', { name: title })).toHaveCount(1);
  expect(requestsOf(bank)).toMatchObject([{ status: 'new', signStatus: 2 }]);
});

test('the page and the form say when the bank fails, and load again', async ({ page, bank }) => {
  const answer = new Refusal('9999', 'Сервис на обслуживании').answer;
  await logIn(page);
  const mend = bank.disturb('GET rest/corp/document/fordates', { answer });
  await openInApp(page, '/cabinet/acquiring');
  // Coming into sight, the page loads again: "Повторить" would vanish before it is pressed.
  await expect(page.getByRole('heading', { name: 'Эквайринг' })).toBeFocused();
  await expect(page.getByText('Не удалось загрузить заявки')).toBeVisible();
  mend();
  await press(page, 'Повторить');
  bank.disturb('GET rest/corp/client_request/types', { answer, times: 1 });
  await press(page, 'Подключить');
  await expect(page.getByText('Сервис на обслуживании')).toBeVisible();
  await press(page, 'Повторить');
  await press(page, 'Отменить');
  await expect(page).toHaveURL(/\/cabinet\/acquiring$/);
});
