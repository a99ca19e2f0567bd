import { Answer } from '../bank/bank.ts';
import { logIn, logInAgain, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { typeCode } from './phone.ts';
import { expect, test } from './test.ts';

test('a new password holds at once, and from then on only it', async ({ page }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/settings/password');
  const newPassword = page.getByRole('textbox', { name: 'Новый пароль', exact: true });

  await page.getByLabel('Текущий пароль').fill('Vesna2026?');
  await newPassword.fill('Leto2027!');
  await page.getByLabel('Повторите новый пароль').fill('Leto2027!');
  await page.getByRole('button', { name: 'Изменить' }).click();
  await expect(page.getByText('Введен неверный старый пароль')).toBeVisible();
  await page.getByRole('button', { name: 'Ок', exact: true }).click();

  await page.getByLabel('Текущий пароль').fill('Vesna2026!');
  await page.getByRole('button', { name: 'Изменить' }).click();
  await expect(page.getByText('Пароль изменен')).toBeVisible();
  await page.getByRole('button', { name: 'Ок', exact: true }).click();

  // Asking for the rules anew is already proven with the new password.
  await expect(newPassword).toHaveValue('');
  await newPassword.fill('Leto2027!');
  await page.getByLabel('Текущий пароль').fill('Leto2027!');
  await page.getByLabel('Повторите новый пароль').fill('Leto2027!');
  await page.getByRole('button', { name: 'Изменить' }).click();
  await expect(page.getByText('Пароль уже был использован ранее')).toBeVisible();
});

test('a new login holds at once, though the answer to its change was lost', async ({ page, bank }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/settings/login');
  await page.getByLabel('Новый логин').fill('petrov');
  await page.getByRole('button', { name: 'Изменить' }).click();
  await expect(page.getByText('Этот логин уже занят')).toBeVisible();
  await page.getByRole('button', { name: 'Ок', exact: true }).click();

  await page.getByLabel('Новый логин').fill('анна иванова');
  bank.disturb('POST rest/corp/userlogindata/login/change', { drop: true, afterwards: true, times: 1 });
  await page.getByRole('button', { name: 'Изменить' }).click();
  await expect(page.getByText('Логин успешно изменен')).toBeVisible();
  await openInApp(page, '/cabinet/settings/password');
  await expect(page.getByLabel('Текущий пароль')).toBeVisible();

  await logInAgain(page, 'анна иванова');
});

test('the hint names the rule that is broken, and a change without an answer still holds', async ({
  page,
  bank,
}) => {
  await logIn(page);
  await openInApp(page, '/cabinet/settings/password');
  const newPassword = page.getByRole('textbox', { name: 'Новый пароль', exact: true });
  await newPassword.fill('Novy11parol');
  await page.getByRole('button', { name: 'Каким должен быть пароль' }).click();
  await expect(page.getByRole('dialog')).toContainText('Пароль должен содержать специальные символы');
  // A sheet can't be closed while it is still coming.
  await expect(async () => {
    await page.keyboard.press('Escape');
    await expect(page.getByRole('dialog')).toHaveCount(0, { timeout: 1000 });
  }).toPass();

  await page.getByLabel('Текущий пароль').fill('Vesna2026!');
  await newPassword.fill('Leto2027!');
  await page.getByLabel('Повторите новый пароль').fill('Leto2027!');
  bank.disturb('POST rest/corp/', { drop: true, afterwards: true, times: 1 });
  await page.getByRole('button', { name: 'Изменить' }).click();
  await expect(page.getByText('Пароль изменен')).toBeVisible();
  await expect(newPassword).toHaveValue('');
});

test('a changed password stays told when the form for the next change does not come', async ({
  page,
  bank,
}) => {
  await logIn(page);
  await openInApp(page, '/cabinet/settings/password');
  await page.getByLabel('Текущий пароль').fill('Vesna2026!');
  await page.getByRole('textbox', { name: 'Новый пароль', exact: true }).fill('Leto2027!');
  await page.getByLabel('Повторите новый пароль').fill('Leto2027!');
  bank.disturb('GET rest/corp/userlogindata/passwd/simplepasslist', { answer: new Answer(500), times: 1 });
  await page.getByRole('button', { name: 'Изменить' }).click();
  await expect(page.getByText('Не удалось загрузить требования к новому паролю.')).toBeVisible();
  await closeMessage(page, 'Пароль изменен');
  await page.getByRole('button', { name: 'Повторить' }).click();
  await expect(page.getByLabel('Текущий пароль')).toBeVisible();
});

test('a login that is changed with a code holds after the right one, also a code that was sent anew', async ({
  page,
  bank,
}) => {
  await page.clock.install();
  await logIn(page);
  await openInApp(page, '/cabinet/kit/settings');
  await page.getByLabel('Новый логин').fill('anna2027');
  await page.getByRole('button', { name: 'Изменить', exact: true }).click();
  const dialog = page.getByRole('dialog', { name: 'Смена логина' });
  await expect(dialog).toContainText('anna2027');
  await dialog.getByLabel('Пароль из SMS').fill('000000');
  await expect(dialog).toContainText('Неверный код');

  await page.clock.fastForward('03:10');
  await dialog.getByRole('button', { name: 'Выслать пароль повторно' }).click();
  await expect(dialog).not.toContainText('Неверный код');
  await typeCode(page, bank);
  await page.getByRole('button', { name: 'Ок', exact: true }).click();
  // The rules for a password come only to a user whom the bank knows.
  await openInApp(page, '/cabinet/settings/password');
  await expect(page.getByLabel('Текущий пароль')).toBeVisible();

  await logInAgain(page, 'anna2027');
});
