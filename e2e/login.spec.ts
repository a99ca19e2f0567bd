import { Answer, Refusal } from '../bank/bank.ts';
import { Users } from '../bank/core/users.ts';
import { press } from './controls.ts';
import { logIn, openInApp, pageAfterLogin, typeLogin } from './log-in.ts';
import { closeMessage } from './other.ts';
import { codeField, lastCode } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

test('a user logs in, and the password is nowhere but in memory', { tag: '@browser' }, async ({ page }) => {
  const said: string[] = [];
  page.on('console', (message) => said.push(message.text()));
  page.on('request', (request) => said.push(request.url()));
  await logIn(page);
  const kept = await page.evaluate(() =>
    JSON.stringify([{ ...localStorage }, { ...sessionStorage }, document.cookie]),
  );
  expect(kept + said.join()).not.toContain('Vesna');

  await page.reload();
  await expect(page).toHaveURL(/\/account\/login/);
});

test('a wrong password is told and leaves the page usable', async ({ page }) => {
  await page.goto('/');
  await typeLogin(page, 'ivanova', 'Osen2026!');
  await closeMessage(page, 'Введен неверный логин или пароль');
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await expect(page).toHaveURL(pageAfterLogin);
});

test('demo mode needs no typing', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Демо-режим' }).click();
  await expect(page).toHaveURL(/\/cabinet/);
});

test('an expired password is replaced before anything else', async ({ page }) => {
  await page.goto('/');
  await typeLogin(page, 'petrov', 'Osen2025!');
  await expect(page.getByText('Срок действия Вашего пароля истек')).toBeVisible();

  await page.getByLabel('Текущий пароль').fill('Osen2025!');
  await page.getByRole('textbox', { name: 'Новый пароль', exact: true }).fill('Osen2025!');
  await page.getByLabel('Повторите новый пароль').fill('Osen2025!');
  await page.getByRole('button', { name: 'Сохранить' }).click();
  await closeMessage(page, 'Пароль уже был использован ранее');

  await page.getByRole('textbox', { name: 'Новый пароль', exact: true }).fill('Leto2027!');
  await page.getByLabel('Повторите новый пароль').fill('Leto2027!');
  await page.getByRole('button', { name: 'Сохранить' }).click();
  await closeMessage(page, 'Пароль изменен');

  await typeLogin(page, 'petrov', 'Leto2027!');
  await expect(page).toHaveURL(pageAfterLogin);
});

test('nobody gets past the change of an expired password', async ({ page }) => {
  await page.goto('/');
  await typeLogin(page, 'petrov', 'Osen2025!');
  await expect(page.getByText('Срок действия Вашего пароля истек')).toBeVisible();
  await page.goBack();
  await page.goForward();
  await expect(page).not.toHaveURL(/\/cabinet/);
});

test('a forgotten password is replaced by SMS', async ({ page, bank }) => {
  await page.goto('/');
  await page.getByLabel('Логин').fill('ivanova');
  await page.getByRole('button', { name: 'Забыли пароль?' }).click();
  // The login page is still there while the next one slides in.
  await expect(page.getByLabel('Логин').last()).toHaveValue('ivanova');
  await page.getByLabel('Телефон').fill('9121234580');
  await page.getByLabel('ИНН или № р/с').fill('7709123453');
  await page.getByRole('button', { name: 'Восстановить' }).click();
  await expect(page.getByText('Данные не совпадают с данными банка')).toBeVisible();
  await expect(page.getByText('Осталось 4 попытки')).toBeVisible();

  await page.getByLabel('Телефон').fill('9121234589');
  await page.getByRole('button', { name: 'Восстановить' }).click();
  const code = codeField(page);
  await code.fill('000000');
  await expect(page.getByText('Неверный код')).toBeVisible();
  await code.fill(lastCode(bank));
  await closeMessage(page, 'Новый пароль отправлен на номер телефона.');
  await expect(page.getByLabel('Телефон')).toHaveCount(0);

  const password = bank.messages[0].text.replace('Новый пароль: ', '');
  await typeLogin(page, 'ivanova', password);
  await expect(page).toHaveURL(pageAfterLogin);
});

test('a new password without an answer is not called a failure', async ({ page, bank }) => {
  await page.goto('/account/restore?login=ivanova');
  await page.getByLabel('Телефон').fill('9121234589');
  await page.getByLabel('ИНН или № р/с').fill('7709123453');
  await page.getByRole('button', { name: 'Восстановить' }).click();
  await expect(codeField(page)).toBeVisible();
  const lost = { answer: new Answer(500), afterwards: true };
  bank.disturb('POST rest/public/restore_employee_ul/confirm', lost);
  await codeField(page).fill(lastCode(bank));
  await closeMessage(page, 'SMS с новым паролем уже в пути');
});

test('a restore that the bank has given up closes its code dialog and says why', async ({ page, bank }) => {
  await page.clock.install();
  await page.goto('/account/restore?login=ivanova');
  await page.getByLabel('Телефон').fill('9121234589');
  await page.getByLabel('ИНН или № р/с').fill('7709123453');
  await page.getByRole('button', { name: 'Восстановить' }).click();
  await expect(codeField(page)).toBeVisible();
  bank.disturb('POST rest/public/restore_employee_ul/send_again', {
    answer: new Answer(200, { errorMessage: 'Заполните данные заново' }),
  });
  // The first code is still good then.
  await page.clock.fastForward('00:50');
  await expect(codeField(page)).toBeEditable();
  await page.getByRole('button', { name: 'Выслать пароль повторно' }).click();
  await expect(page.locator('form').getByText('Заполните данные заново')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a page that the bank refuses is tried again, a login that it refuses is made anew', async ({
  page,
  bank,
}) => {
  await logIn(page);
  const forbidden = new Refusal('3015', 'Недостаточно прав', {}, 403).answer;
  const permit = bank.disturb('GET rest/corp/document/visual/list', { answer: forbidden });
  await openInApp(page, '/cabinet/contragents');
  await expect(page.getByText('Не удалось загрузить контрагентов')).toBeVisible();
  permit();

  const user = bank.get(Users).byLogin('ivanova')!;
  [user, ...user.devices.values()].forEach((login) => (login.secret = 'changed elsewhere'));
  await press(page, 'Повторить');
  await expect(page.getByText('Банк больше не подтверждает ваш вход.')).toBeVisible();
  await press(page, 'Войти снова');
  await expect(page).toHaveURL(/\/account\/login/);
});

test('with the session timer on, an idle user is warned, may go on, and is logged out in the end', async ({
  page,
}) => {
  await page.clock.install();
  await startWithSettings(page, { user: { session: { onSessionCheckTimeLife: true } } });
  const readLoginTime = () => page.evaluate(() => localStorage.getItem('loginTime'));
  await logIn(page);
  await expect(page.getByText('1 284 350')).toBeVisible();
  await expect.poll(readLoginTime).not.toBeNull();
  const loginTime = await readLoginTime();

  // Timers that were due meanwhile fire once, as on a phone that wakes up.
  await page.clock.fastForward('13:50');
  const warning = page.getByRole('dialog', { name: 'Сеанс скоро завершится' });
  await warning.getByRole('button', { name: 'Продолжить' }).click();
  await expect(warning).toHaveCount(0);
  await expect.poll(readLoginTime).not.toBe(loginTime);

  await page.clock.fastForward('13:50');
  await expect(warning).toBeVisible();
  await page.clock.fastForward('01:10');
  await expect(page).toHaveURL(/\/account\/login/);
  await expect(warning).toHaveCount(0);
});
