import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import type { Bank } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { Users } from '../bank/core/users.ts';
import { Accounts } from '../bank/products/accounts.ts';
import { press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { confirmBySms, logInWithKey } from './phone.ts';
import { expect, test } from './test.ts';

const main = '40702810600000004821';
const notifications = '/cabinet/settings/notifications';
const accountAt = (bank: Bank) => bank.get(Accounts).find('1001', main);
const item = (page: Page) => page.locator('vn-notification-history-item', { hasText: '*004821' });
/** The bank takes its time over a claim. */
const carriedOut = { timeout: 20_000 };

async function sign(page: Page, bank: Bank, message: string): Promise<void> {
  await confirmBySms(page, bank);
  await closeMessage(page, message);
}

async function open(page: Page): Promise<void> {
  await logIn(page);
  await openInApp(page, notifications);
}

test('SMS informing is connected, gets another phone and is switched off', async ({ page, bank }) => {
  test.slow();
  await open(page);
  await press(page, 'Подключить');
  await expect(page.getByRole('button', { name: 'Отправить' })).toBeDisabled();
  await page.getByLabel('Номер телефона').fill('9161111111');
  await press(page, 'Отправить');
  await sign(page, bank, 'Заявка на подключение СМС-информирования отправлена в банк.');
  await expect(item(page)).toContainText(/Подключено\s*1 номер/, carriedOut);
  expect(accountAt(bank).informing).toEqual({ phones: ['79161111111'], feeAccount: main });

  await item(page).getByText('Подключено').click();
  await press(page, 'Добавить номер');
  await expect(item(page).getByLabel('Номер телефона')).toHaveCount(2);
  await item(page).getByLabel('Номер телефона').last().fill('9162222222');
  await pressAction(page, 'Подтвердить');
  await sign(page, bank, 'Ожидайте рассмотрения заявки.');
  await expect(item(page)).toContainText('2 номера', carriedOut);
  expect(accountAt(bank).informing?.phones.toSorted()).toEqual(['79161111111', '79162222222']);

  await item(page).getByRole('button', { name: 'Действия' }).click();
  await press(page, 'Отключить услугу по счету');
  await pressAction(page, 'Продолжить');
  await sign(page, bank, 'Заявка на отключение СМС-информирования отправлена в банк.');
  await expect(page.getByRole('link', { name: 'Тарифов' })).toBeVisible(carriedOut);
  expect(accountAt(bank).informing).toBeUndefined();
});

for (const way of ['SMS', 'PayControl']) {
  test(`a switch-off that is signed by ${way} but not sent changes nothing, and a second try sends that very claim`, async ({
    page,
    bank,
  }) => {
    Object.assign(accountAt(bank), {
      info: '<b>Основной</b>',
      informing: { phones: ['9161111111'], feeAccount: main },
    });
    bank.get(Users).byLogin('ivanova')!.mayNotSend = true;
    await (way === 'SMS' ? logIn(page) : logInWithKey(page, bank));
    await openInApp(page, notifications);
    await item(page).getByText('Подключено').click();
    await press(page, 'Удалить номер');
    await expect(page.getByText('«<b>Основной</b> *004821»')).toBeVisible();
    await press(page, 'Продолжить');
    if (way === 'SMS') {
      await confirmBySms(page, bank);
    } else {
      await page.getByRole('button', { name: 'PayControl' }).click();
      await press(page, 'Подтвердить');
    }
    await closeMessage(page, 'Недостаточно прав для отправки');
    await expect(item(page)).toContainText(/Подключено\s*1 номер/);
    await expect(item(page).getByLabel('Номер телефона')).toHaveValue('+7 (916) 111-11-11');

    bank.get(Users).byLogin('ivanova')!.mayNotSend = false;
    await press(page, 'Удалить номер');
    await pressAction(page, 'Продолжить');
    await closeMessage(page, 'Заявка на отключение СМС-информирования отправлена в банк.');
    const claims = bank
      .get(Documents)
      .of('1001')
      .filter(({ typeCode }) => typeCode === 'reqACCsms');
    expect(claims).toMatchObject([{ status: expect.stringMatching(/send|end/) }]);
  });
}

test('a phone stands once in a claim, though two answers were lost before', async ({ page, bank }) => {
  await open(page);
  await press(page, 'Подключить');
  await page.getByLabel('Номер телефона').fill('9161111111');
  bank.disturb('POST rest/corp/client_request/', { drop: true, afterwards: true, times: 1 });
  bank.disturb('DELETE rest/corp/delete/document', { answer: new Answer(504), times: 1 });
  await press(page, 'Отправить');
  await closeMessage(page, 'удалён ли неподписанный документ. Проверьте это в настройках уведомлений.');
  await closeMessage(page, 'Заявка не отправлена. Попробуйте ещё раз.');
  await pressAction(page, 'Отправить');
  await press(page, 'Это он, продолжить');
  await sign(page, bank, 'Заявка на подключение СМС-информирования отправлена в банк.');
  const claims = filed(bank, 'client_request').filter(({ typeCode }) => typeCode === 'reqACCsms');
  expect(claims).toMatchObject([{ phones: { Phone: ['79161111111'] } }]);
});

test('who leaves before a claim is ready hears that it has not gone', async ({ page, bank }) => {
  await open(page);
  await press(page, 'Подключить');
  await page.getByLabel('Номер телефона').fill('9161111111');
  bank.disturb('GET rest/corp/document/fordates', { delay: 1000 });
  await press(page, 'Отправить');
  await page.getByRole('button', { name: 'Назад' }).last().click();
  await closeMessage(page, 'заявка на СМС-информирование не отправлена');
  expect(filed(bank, 'client_request').filter(({ typeCode }) => typeCode === 'reqACCsms')).toEqual([]);
});

test('who changes the phones after a colleague reads whom the bank will inform', async ({
  page,
  bank,
  colleague,
}) => {
  test.slow();
  bank.get(Documents).processing = 600_000;
  accountAt(bank).informing = { phones: ['9161111111'], feeAccount: main };
  const claims = () => filed(bank, 'client_request').filter(({ typeCode }) => typeCode === 'reqACCsms');
  const add = async (on: Page, phone: string) => {
    await item(on).getByText('Подключено').click();
    await press(on, 'Добавить номер');
    const phones = item(on).getByLabel('Номер телефона');
    await expect(phones).toHaveCount(2);
    await phones.last().fill(phone);
    await press(on, 'Подтвердить');
  };
  await open(page);
  await expect(item(page)).toBeVisible();
  await open(colleague);
  await add(colleague, '9162222222');
  await sign(colleague, bank, 'Ожидайте рассмотрения заявки.');

  await add(page, '9163333333');
  const question = page.getByRole('dialog', { name: 'Внимание!' });
  await expect(question).toContainText(
    /По этому счету уже есть другая заявка.*только:\s*\+7 \(916\) 111-11-11\s*\+7 \(916\) 333-33-33Продолжить/,
  );
  await question.getByRole('button', { name: 'Отмена' }).click();
  await expect(question).toBeHidden();
  expect(claims()).toHaveLength(1);

  bank.disturb('GET rest/corp/document/fordates', { answer: new Answer(504), times: 1 });
  await pressAction(page, 'Подтвердить');
  await expect(question).toContainText('Возможно, по этому счету уже есть другая заявка.');
  await question.getByRole('button', { name: 'Продолжить' }).click();
  await sign(page, bank, 'Ожидайте рассмотрения заявки.');
  expect(claims()).toHaveLength(2);
});

test('a claim that a colleague has yet to sign leaves its form, and the phones as the bank has them', async ({
  page,
  bank,
}) => {
  test.slow();
  const [off, on] = bank.get(Accounts).accounts.filter(({ companyId }) => companyId === '1004');
  on.informing = { phones: ['79161111111'], feeAccount: on.number };
  const itemOf = ({ number }: typeof off) =>
    page.locator('vn-notification-history-item', { hasText: `*${number.slice(-6)}` });
  const connect = async () => {
    await itemOf(off).getByRole('button', { name: 'Подключить' }).click();
    await page.getByLabel('Номер телефона').fill('9162222222');
    await pressAction(page, 'Отправить');
  };
  const waits = 'требуется наложение необходимого количества подписей';
  await logIn(page, 'orlova', 'Zima2026!');
  await openInApp(page, '/cabinet/settings/notifications');
  await connect();
  await sign(page, bank, waits);
  await expect(itemOf(off)).toBeVisible();

  await connect();
  const question = page.getByRole('dialog', { name: 'Внимание!' });
  await expect(question).toContainText('По этому счету уже есть другая заявка.');
  await question.getByRole('button', { name: 'Отмена' }).click();
  await press(page, 'Отмена');

  await itemOf(on).getByText('Подключено').click();
  const phones = itemOf(on).getByLabel('Номер телефона');
  await press(page, 'Добавить номер');
  await expect(phones).toHaveCount(2);
  await phones.last().fill('9163333333');
  await pressAction(page, 'Подтвердить');
  await sign(page, bank, waits);
  await expect(phones).toHaveCount(1);
  await expect(phones).toHaveValue('+7 (916) 111-11-11');
  await expect(page.getByRole('button', { name: 'Подтвердить' })).toBeHidden();

  await press(page, 'Удалить номер');
  await press(page, 'Продолжить');
  await expect(question).toContainText('СМС не будет получать никто.');
  await question.getByRole('button', { name: 'Отмена' }).click();
  const claims = bank.get(Documents).of('1004');
  expect(claims.filter(({ typeCode }) => typeCode === 'reqACCsms')).toHaveLength(2);
});
