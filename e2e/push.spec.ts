import type { Page } from '@playwright/test';
import { Answer, Refusal } from '../bank/bank.ts';
import type { Bank } from '../bank/bank.ts';
import { Notices } from '../bank/push/notices.ts';
import { choose, press } from './controls.ts';
import { filed } from './filed.ts';
import { openInApp } from './log-in.ts';
import { closeMessage, openOther } from './other.ts';
import { codeField, lastCode, logInOnPhone, onPhone, typePin } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

const phones = (bank: Bank) => expect.poll(() => bank.get(Notices).devices.size);

async function enter(page: Page, bank: Bank): Promise<void> {
  await logInOnPhone(page, bank);
  await press(page, 'Понятно');
  await expect(page.getByRole('dialog')).toBeHidden();
}

test.beforeEach(({ page }) => startWithSettings(page, { user: { basic: { pushEnable: true } } }));

test('the phone registers once, finds its notices in the history, and gets none after a logout', async ({
  page,
  bank,
}) => {
  await enter(page, bank);
  const checked = page.waitForResponse((answer) => answer.url().includes('check_device') && answer.ok());
  await onPhone(page, (phone) => [phone.pause(), phone.resume()]);
  await checked;

  await press(page, 'История уведомлений');
  await expect(page.getByText('Новое устройство')).toHaveCount(1);
  bank.get(Notices).notify('ivanova', { type: 'info', title: 'Поступление', body: 'На счёт пришло 500 ₽' });
  await page.getByRole('button', { name: 'Поступление' }).click();
  await expect(page.getByRole('definition')).toHaveText([
    'Поступление',
    'На счёт пришло 500 ₽',
    /^\d\d:\d\d \d\d\./,
  ]);
  await page.getByRole('button', { name: 'Назад' }).last().click();

  await press(page, 'Фильтр');
  await expect(page.getByRole('button', { name: 'Сбросить фильтр' })).toBeHidden();
  await choose(page, 'Тип уведомления', 'Непрочитанные');
  // What the filter looks for may lie far behind the ten notices that show without it.
  for (let count = 0; count < 12; count++) {
    bank.get(Notices).notify('ivanova', { type: 'info', title: `Новость ${count}`, body: '' });
  }
  await page.getByPlaceholder('Слово или фраза для поиска').fill('СЧ');
  await expect(page.getByRole('button', { name: 'Сбросить фильтр' })).toBeVisible();
  // At the end of the screen, however few fields there are.
  expect((await page.getByRole('button', { name: 'Применить' }).boundingBox())?.y).toBeGreaterThan(700);
  await press(page, 'Применить');
  await expect(page.locator('push-item')).toHaveText([/Поступление/, /Выписка готова/]);
  await page.getByRole('button', { name: 'Назад' }).last().click();

  await openOther(page);
  await press(page, 'Сменить пользователя');
  await expect(page.getByLabel('Логин')).toBeEditable();
  await phones(bank).toBe(0);
});

test('a pushed code that is quicker than the answer stands in its field, and only the user sends it', async ({
  page,
  bank,
}) => {
  await page.clock.install();
  await enter(page, bank);
  await openInApp(page, '/cabinet/sample-document');
  await page.getByLabel('Ваш вопрос').fill('Когда откроется отделение?');
  await press(page, 'Подписать и отправить');
  for (const button of ['SMS-подпись', 'Выслать пароль повторно']) {
    const former = lastCode(bank);
    bank.disturb('POST rest/corp/document/sign/v2', { delay: 3000, afterwards: true, times: 1 });
    await page.getByRole('button', { name: button }).click();
    await expect.poll(() => lastCode(bank)).not.toBe(former);
    const code = lastCode(bank);
    bank.get(Notices).notify('ivanova', { type: 'otp', title: 'Пароль', body: code, code });
    await expect(codeField(page)).toHaveValue(code);
    await expect(page.getByRole('button', { name: 'Подтвердить' })).toBeEnabled();
    expect(filed(bank, 'enquiry_request').map(({ status }) => status)).toEqual(['new']);
    await page.clock.fastForward(button === 'SMS-подпись' ? 180_000 : 0);
  }
  await press(page, 'Подтвердить');
  await expect(page.getByText('Заявка отправлена в банк.')).toBeVisible();
});

test('a filter of the notices reaches to today also after a night', async ({ page, bank }) => {
  const day = 86_400_000;
  await page.clock.install({ time: Date.now() - day });
  await enter(page, bank);
  await press(page, 'История уведомлений');
  await press(page, 'Фильтр');
  await choose(page, 'Тип уведомления', 'Непрочитанные');
  await press(page, 'Применить');
  await expect(page.locator('push-item').first()).toBeVisible();
  await onPhone(page, (phone) => phone.pause());
  await page.clock.fastForward(day);
  bank.get(Notices).notify('ivanova', { type: 'info', title: 'Поступление', body: '' });
  await onPhone(page, (phone) => phone.resume());
  await typePin(page, '01234');
  await expect(page.locator('push-item').first()).toContainText('Поступление');
});

test('the switch stands where the bank has it', async ({ page, bank }) => {
  await enter(page, bank);
  await openInApp(page, '/cabinet/settings');
  const toggle = page.getByRole('switch', { name: 'push-уведомления' });
  await expect(toggle).toBeChecked();

  bank.disturb('DELETE rest/corp/notify', { answer: new Refusal('9', 'Служба занята').answer, times: 1 });
  await toggle.click();
  await closeMessage(page, 'Служба занята');
  await expect(toggle).toBeChecked();
  await phones(bank).toBe(1);

  await toggle.click();
  await phones(bank).toBe(0);
  await expect(toggle).not.toHaveAttribute('aria-readonly');
  await toggle.click();
  await phones(bank).toBe(1);

  await expect(toggle).not.toHaveAttribute('aria-readonly');
  bank.disturb('DELETE rest/corp/notify', { drop: true, afterwards: true, times: 1 });
  await toggle.click();
  await phones(bank).toBe(0);
  await expect(toggle).not.toHaveAttribute('aria-readonly');
  await expect(toggle).not.toBeChecked();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  bank.disturb('PUT rest/corp/notify', { answer: new Answer(500), times: 1 });
  await toggle.click();
  await closeMessage(page, 'Push-уведомления не включены.');
  await expect(toggle).not.toBeChecked();
});

test('without permission nothing is registered, and the switch says why', async ({ page, bank }) => {
  await page.goto('/?phone=android');
  await page.getByLabel('Логин').waitFor();
  await onPhone(page, (phone) => (phone.permitsNotices = false));
  await logInOnPhone(page, bank);
  await openInApp(page, '/cabinet/settings');
  const toggle = page.getByRole('switch', { name: 'push-уведомления' });
  await toggle.click();
  await closeMessage(page, 'Разрешите уведомления');
  await expect(toggle).not.toBeChecked();
  await phones(bank).toBe(0);
});

test('the switch follows the permission in the settings of the phone', async ({ page, bank }) => {
  await enter(page, bank);
  await openInApp(page, '/cabinet/settings');
  const toggle = page.getByRole('switch', { name: 'push-уведомления' });
  await expect(toggle).toBeChecked();
  await onPhone(page, (phone) => [phone.pause(), (phone.permitsNotices = false), phone.resume()]);
  await expect(toggle).not.toBeChecked();
  await toggle.click();
  await closeMessage(page, 'Разрешите уведомления');
  await onPhone(page, (phone) => [phone.pause(), (phone.permitsNotices = true), phone.resume()]);
  await expect(toggle).toBeChecked();

  // The answer to the return comes after the tap, and is older.
  bank.disturb('GET rest/corp/notify/xmpp/check_device', { delay: 1500, times: 1 });
  const asked = page.waitForRequest(/check_device/);
  await onPhone(page, (phone) => [phone.pause(), phone.resume()]);
  await asked;
  await toggle.click();
  await phones(bank).toBe(0);
  await expect(toggle).not.toHaveAttribute('aria-readonly');
  await expect(toggle).not.toBeChecked();
});

test('the kit counts unread notices and reports new ones; its short settings follow their model', async ({
  page,
  bank,
}) => {
  await enter(page, bank);
  await openInApp(page, '/cabinet/kit/push');
  await expect(page.getByText('Непрочитанных: 2')).toBeVisible();
  bank.get(Notices).notify('ivanova', { type: 'info', title: 'Поступление', body: '' });
  await expect(page.getByText('Непрочитанных: 3')).toBeVisible();
  expect(bank.get(Notices).history[0].isDelivered).toBe(true);

  await openInApp(page, '/cabinet/kit/settings');
  await page.getByRole('switch', { name: 'TouchID' }).check();
  await expect(page.getByText('"IsAvailable": true, "LockoutTimeout": 30')).toBeVisible();
  await press(page, 'Выключить всё');
  await expect(page.getByRole('switch', { checked: false })).toHaveCount(2);
});
