import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Users } from '../bank/core/users.ts';
import { press } from './controls.ts';
import { enterCabinet, openInApp, typeLogin } from './log-in.ts';
import { closeMessage } from './other.ts';
import { codeField, lastCode, leaveFor, logInOnPhone, onPhone, typeCode, typePin } from './phone.ts';
import { setPin } from './set-pin.ts';
import { expect, test } from './test.ts';

const lock = (page: Page) => page.getByRole('heading', { name: 'Введите код' });

test('on a phone a new user sets a PIN and comes back with it', async ({ page, bank }) => {
  await page.goto('/?phone=android');
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await typePin(page, '01234');
  // The login page may live on under this one.
  const typed = await page
    .locator('input')
    .evaluateAll((fields: HTMLInputElement[]) => fields.map(({ value }) => value));
  expect(typed).not.toContain('Vesna2026!');
  await typePin(page, '01235');
  await expect(page.getByText('Код введен неверно')).toBeVisible();
  await expect(page.getByLabel('Введено цифр: 0 из 5')).toBeVisible();
  await typePin(page, '01234');

  const code = codeField(page);
  await code.fill('000000');
  await expect(page.getByText('Неверный код')).toBeVisible();
  await code.fill(lastCode(bank));
  await page.getByRole('button', { name: 'Нет' }).click();
  await expect(page).toHaveURL(/\/cabinet/);

  await page.goto('/cabinet/main');
  await expect(lock(page)).toBeVisible();
  await expect(page).toHaveURL(/\/pincode\/login/);
  await typePin(page, '01234');
  await expect(page).toHaveURL(/\/cabinet/);
});

test('an iPhone takes neither PIN nor password into its backup', async ({ page, bank }) => {
  await page.goto('/?phone=ios');
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await setPin(page, () => lastCode(bank));
  await enterCabinet(page);
  const secrets = await onPhone(page, (phone) => phone.secrets);
  expect(secrets).not.toEqual([]);
  expect(secrets.filter(({ isInBackup }) => isInBackup)).toEqual([]);
});

test('after three wrong PINs only the password helps', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await page.reload();
  await typePin(page, '99999');
  await expect(page.getByText('Осталось попыток 2')).toBeVisible();
  await typePin(page, '99999');
  await expect(page.getByText('Осталась последняя попытка')).toBeVisible();

  await page.reload();
  await expect(page.getByText('Осталось попыток 1')).toBeVisible();
  await typePin(page, '99999');
  await expect(page).toHaveURL(/\/account\/login/);
  await page.goto('/cabinet');
  await expect(page).toHaveURL(/\/account\/login/);
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('01234');
});

test('a bank that no longer knows the phone asks for the password', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await page.reload();
  await expect(lock(page)).toBeVisible();
  bank.get(Users).byLogin('ivanova')?.devices.clear();
  await typePin(page, '01234');
  await expect(page).toHaveURL(/\/account\/login/);
});

test('a finger stands in for the PIN, and a face that Android calls weak does not', async ({
  page,
  bank,
}) => {
  await page.goto('/?phone=android');
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await typePin(page, '0123401234');
  await typeCode(page, bank);
  await page.getByRole('button', { name: 'Да' }).click();
  await onPhone(page, (phone) => phone.answerBiometrics(true));
  await expect(page).toHaveURL(/\/cabinet/);

  await page.reload();
  await onPhone(page, (phone) => phone.answerBiometrics(false));
  await expect(lock(page)).toBeVisible();
  const tryBiometrics = () => page.getByRole('button', { name: 'Войти по биометрии' }).click();
  await tryBiometrics();
  await onPhone(page, (phone) => phone.answerBiometrics('weak face'));
  await tryBiometrics();
  await onPhone(page, (phone) => phone.answerBiometrics(true));
  await expect(page).toHaveURL(/\/cabinet/);

  await onPhone(page, (phone) => (phone.biometrics = 'weak face'));
  await page.reload();
  await tryBiometrics();
  await expect(page.getByText('У вас не установлен отпечаток пальца.')).toBeVisible();
});

test('the app locks itself after 30 seconds away, and nothing gets past the lock', async ({ page, bank }) => {
  await page.clock.install();
  await logInOnPhone(page, bank);
  await leaveFor(page, 29.9);
  await expect(lock(page)).toBeHidden();

  await onPhone(page, (phone) => phone.back()); // asks whether to close the app
  await leaveFor(page, 30);
  await expect(lock(page)).toBeVisible();

  await onPhone(page, (phone) => phone.back());
  await page.mouse.click(5, 400);
  await page.keyboard.press('Escape');
  await page.goBack();
  await leaveFor(page, 1);
  await expect(lock(page)).toBeVisible();
  await page.goForward();

  const reconnect = bank.disturb('', { drop: true });
  await typePin(page, '01234');
  const unreachable = page.getByRole('heading', { name: 'Нет связи с банком' });
  await expect(unreachable).toBeVisible();
  await leaveFor(page, 30); // whoever comes back may be somebody else
  await expect(unreachable).toBeHidden();
  await typePin(page, '01234');
  await expect(unreachable).toBeVisible();
  reconnect();
  await page.getByRole('button', { name: 'Повторить попытку' }).last().click();
  await expect(page.getByRole('button', { name: 'Повторить попытку' })).toHaveCount(0);
  await expect(page).toHaveURL(/\/cabinet/);

  await leaveFor(page, 120);
  await page.goto('/cabinet/main');
  await expect(page).toHaveURL(/\/pincode\/login/);
});

test('a PIN can still be set after the bank or the key store failed', async ({ page, bank }) => {
  bank.disturb('GET rest/corp/pin/request_parameters', { answer: new Answer(200, {}), times: 1 });
  await page.goto('/?phone=android');
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await closeMessage(page, 'Банк не сообщил, каким должен быть код доступа.');
  await page.getByRole('button', { name: 'Повторить' }).click();

  await typePin(page, '0123401234');
  bank.disturb('PUT rest/corp/pin/confirm', { answer: new Answer(500), afterwards: true, times: 1 });
  await typeCode(page, bank);
  await closeMessage(page, 'Банк не ответил');
  await typePin(page, '01234');

  await onPhone(page, (phone) => (phone.keepsSecrets = false));
  await typeCode(page, bank);
  await closeMessage(page, 'Защищённое хранилище телефона не отвечает.');
  await onPhone(page, (phone) => (phone.keepsSecrets = true));
  await typePin(page, '01234');
  await typeCode(page, bank);
  await page.getByRole('button', { name: 'Нет' }).click();
  await expect(page).toHaveURL(/\/cabinet/);
});

test('a key store that fails at the entry is told, and the PIN outlasts it until it is typed', async ({
  page,
  bank,
}) => {
  const failure = 'Защищённое хранилище телефона не отвечает.';
  await logInOnPhone(page, bank);
  await onPhone(page, (phone) => (phone.keepsSecrets = false));
  await page.goto('/');
  await closeMessage(page, failure);
  await expect(page).toHaveURL(/\/account\/login/);

  await onPhone(page, (phone) => (phone.keepsSecrets = true));
  await page.goto('/');
  await expect(lock(page)).toBeVisible();
  await onPhone(page, (phone) => (phone.keepsSecrets = false));
  await typePin(page, '01234');
  await closeMessage(page, failure);
  await expect(page).toHaveURL(/\/account\/login/);
});

test('a PIN that was just set protects the cabinet already', async ({ page, bank }) => {
  await page.clock.install();
  await page.goto('/?phone=android');
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await typePin(page, '0123401234');
  await typeCode(page, bank);
  await expect(page.getByText('Использовать для входа биометрические данные?')).toBeVisible();
  await leaveFor(page, 30);
  await page.getByRole('button', { name: 'Нет' }).click();
  await expect(lock(page)).toBeVisible();
});

test('a login without a PIN leaves nothing on the phone', async ({ page }) => {
  await page.goto('/?phone=android');
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await typePin(page, '0123401234');
  await expect(codeField(page)).toBeVisible();
  await page.getByRole('button', { name: 'Закрыть' }).click();
  await expect(page).toHaveURL(/\/account\/login/);
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('Vesna');
});

test('a demo ends when the user looks away, and not when the phone asks something', async ({ page }) => {
  await page.goto('/?phone=android');
  await page.getByRole('button', { name: 'Демо-режим' }).click();
  await expect(page).toHaveURL(/\/cabinet/);
  await onPhone(page, (phone) => (phone.position = null)); // the phone asks whether the app may know it
  await openInApp(page, '/cabinet/offices');
  await expect(page.getByText('Нет доступа к местоположению')).toBeVisible();

  await onPhone(page, (phone) => phone.pause());
  await onPhone(page, (phone) => phone.resume());
  await expect(page).toHaveURL(/\/account\/login/);
});

test('a phone without a screen lock is stopped until it has one, and a failed key store is told', async ({
  page,
}) => {
  await page.goto('/?phone=android');
  await expect(page.getByLabel('Логин')).toBeVisible();
  await onPhone(page, (phone) => (phone.screenLock = false));
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await expect(page).toHaveURL(/\/secure-error/);
  await expect(page.getByRole('button', { name: 'Перейти к настройкам' })).toBeVisible();

  await onPhone(page, (phone) => {
    phone.screenLock = true;
    phone.resume();
  });
  await expect(page).toHaveURL(/\/account\/login/);

  await onPhone(page, (phone) => (phone.keepsSecrets = false));
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await expect(page.getByText('Защищённое хранилище телефона не отвечает.')).toBeVisible();
});

const secrets = (page: Page) => page.evaluate(() => JSON.stringify({ ...localStorage }));

test('a login that waits for its PIN ends with a long absence or a new start', async ({ page }) => {
  await page.goto('/?phone=android');
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await expect(page.getByText('Придумайте код доступа')).toBeVisible();
  await leaveFor(page, 3600);
  await expect(page).toHaveURL(/\/account\/login/);
  await closeMessage(page, 'код доступа ещё не установлен');
  await expect.poll(() => secrets(page)).not.toContain('Vesna');

  await page.reload();
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await expect(page.getByText('Придумайте код доступа')).toBeVisible();
  await page.reload();
  await expect(page.getByLabel('Логин')).toBeVisible();
  await expect.poll(() => secrets(page)).not.toContain('Vesna');
});

test('a password that waits for the bank lets nobody in after a long absence', async ({ page }) => {
  await page.goto('/?phone=android');
  const asked = page.waitForRequest('**/ping');
  await page.route('**/ping', () => undefined);
  await typeLogin(page, 'ivanova', 'Vesna2026!');
  await asked;
  await leaveFor(page, 30);
  await expect(page.getByLabel('Пароль', { exact: true })).toHaveValue('');
  await expect(page.getByRole('button', { name: 'Войти' })).toBeVisible();
});

test('a cabinet whose code arrives after a long absence is locked', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await page.reload();
  await typePin(page, '0123');
  let deliver = () => {};
  const delivered = new Promise<void>((resolve) => (deliver = resolve));
  let isProven = false;
  let isHeld = false;
  // What proves the PIN to the bank is loaded first, and may pass.
  await page.route('**/pin/auth', (route) => {
    isProven = true;
    return route.continue();
  });
  await page.route('**/*.js', async (route) => {
    if (isProven) {
      isHeld = true;
      await delivered;
    }
    await route.continue();
  });
  await typePin(page, '4');
  await expect.poll(() => isHeld).toBe(true);
  await leaveFor(page, 3600);
  deliver();
  await expect(page).toHaveURL(/\/cabinet/);
  await expect(page.locator('[data-layer=lock]')).toContainText('Введите код');
});

for (const [code, status, errorText] of [
  ['1005', 200, 'Пользователь заблокирован'],
  ['2002', 400, 'Устройство не зарегистрировано'],
] as const) {
  test(`after the PIN, "${errorText}" is told and ends the session`, async ({ page, bank }) => {
    await logInOnPhone(page, bank);
    await onPhone(page, (phone) => (phone.cache = ['выписка.pdf']));
    await leaveFor(page, 30);
    bank.disturb('POST rest/corp/ping', { answer: new Answer(status, { errorCode: code, errorText }) });
    await typePin(page, '01234');
    await expect(page).toHaveURL(/\/account\/login/);
    await expect(page.getByText(errorText)).toBeVisible();
    expect(await onPhone(page, (phone) => phone.cache)).toEqual([]);
  });
}

test('after the PIN, a login that the bank no longer accepts is told and made anew', async ({
  page,
  bank,
}) => {
  await logInOnPhone(page, bank);
  await page.reload();
  const user = bank.get(Users).byLogin('ivanova')!;
  [user, ...user.devices.values()].forEach((login) => (login.secret = 'changed elsewhere'));
  await typePin(page, '01234');
  await expect(page).toHaveURL(/\/account\/login/);
  await expect(page.getByText('Банк больше не подтверждает ваш вход.')).toBeVisible();
});

test('the PIN outlasts a proxy that forbids and a bank that is closed for a while', async ({
  page,
  bank,
}) => {
  await logInOnPhone(page, bank);
  await page.reload();
  bank.disturb('POST rest/corp/ping', { answer: new Answer(403, '<html>Forbidden</html>'), times: 1 });
  await typePin(page, '01234');
  await expect(page.getByRole('heading', { name: 'Нет связи с банком' })).toBeVisible();

  bank.disturb('POST rest/corp/ping', { answer: new Answer(200, { errorText: 'Идут работы' }), times: 1 });
  await page.getByRole('button', { name: 'Повторить попытку' }).click();
  await expect(page.getByText('Идут работы')).toBeVisible();
  await page.getByRole('button', { name: 'Повторить попытку' }).click();
  await expect(page).toHaveURL(/\/cabinet/);
});

test('a company switch that ends under the lock does not keep the user out', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await page.route('**/company/change_active/*', async (route) => {
    await checking;
    await route.continue();
  });
  const checking = page.waitForRequest(
    (request) => request.method() === 'POST' && request.url().endsWith('/ping'),
  );
  bank.disturb('POST rest/corp/ping', { delay: 20_000, times: 1 });
  await page.locator('user-info').getByRole('button').first().click();
  await page.getByRole('dialog').getByText('ИП Иванова А. С.').click();
  await leaveFor(page, 30);
  await typePin(page, '01234');
  await expect(page.locator('[data-layer=lock]')).toHaveCount(0);
  await expect(page.locator('user-info')).toContainText('ИП Иванова');
});

test('a company that was switched on another device is shown after the PIN', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await expect(page.locator('user-info')).toContainText('Ромашка');
  await openInApp(page, '/cabinet/documents/document-info/qorsaul/doc_platpor/490401');
  await press(page, 'Подписать и отправить');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await expect(codeField(page)).toBeVisible();
  await leaveFor(page, 30);
  bank.get(Users).byLogin('ivanova')!.activeCompanyId = '1002';
  await typePin(page, '01234');
  await expect(page).toHaveURL(/\/cabinet\/main/);
  await expect(page.locator('user-info')).toContainText('ИП Иванова');
  await expect(page.getByText('312 480,75').first()).toBeVisible();
  await expect(codeField(page)).toHaveCount(0);
});
