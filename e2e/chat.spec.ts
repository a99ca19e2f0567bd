import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Conversations } from '../bank/chat/conversations.ts';
import { press } from './controls.ts';
import { openInApp } from './log-in.ts';
import { closeMessage, openOther, switchCompany } from './other.ts';
import { logInOnPhone, onPhone } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

const chatButton = (page: Page) => page.getByRole('button', { name: 'Чат с банком' });
const field = (page: Page) => page.getByPlaceholder('Сообщение');
const attach = (page: Page, names: string[], size = 100) =>
  page
    .locator('input[type=file]')
    .setInputFiles(names.map((name) => ({ name, mimeType: 'text/plain', buffer: Buffer.alloc(size, name) })));

test('a message and a file reach the operator, and the badge counts the answers', async ({ page, bank }) => {
  const conversation = Object.assign(bank.get(Conversations).of('ivanova', '1001'), { answersItself: false });
  await logInOnPhone(page, bank);
  await chatButton(page).click();
  await field(page).fill('Где мой платёж?');
  await attach(page, ['счёт.txt'], 4e6);
  bank.disturb('POST /bank/chat/send', { delay: 500 });
  await page.getByRole('button', { name: 'Отправить' }).dblclick();
  await expect(page.locator('vn-chat-line')).toHaveText([/Иванова Анна.*Где мой платёж\?/, /счёт\.txt/]);
  await expect(field(page)).toBeEmpty();
  await expect(page.getByText('Оператор вводит сообщение...')).toBeVisible();

  conversation.answer('Уже исполнен');
  await expect(page.getByRole('log')).toContainText('Уже исполнен');
  await expect.poll(() => conversation.unread).toBe(0);
  await onPhone(page, (phone) => phone.pause());
  conversation.answer('Деньги у получателя');
  await expect(page.getByRole('log')).toContainText('Деньги у получателя');
  await page.waitForTimeout(500);
  expect(conversation.unread).toBe(1);
  await onPhone(page, (phone) => phone.resume());
  await expect.poll(() => conversation.unread).toBe(0);

  await press(page, 'счёт.txt');
  const download = page.waitForRequest(/chat\/files/);
  await page.getByRole('button', { name: 'Открыть' }).last().click();
  expect((await download).headers()['authorization']).toBeUndefined();
  await expect(page.getByRole('dialog')).toBeHidden();

  await page.getByRole('button', { name: 'Назад' }).last().click();
  await expect(page.getByRole('log')).toBeHidden();
  conversation.answer('Ещё вопросы?');
  await expect(chatButton(page).locator('.badge')).toHaveText('1');
  const signs: string[] = [];
  page.on('request', (request) => signs.push(request.postData()?.match(/changeStatus/)?.[0] ?? ''));
  bank.disturb('POST /bank/chat/history', { delay: 500, times: 1 });
  const opening = page.waitForRequest(/chat\/history/);
  await chatButton(page).click();
  await opening;
  await onPhone(page, (phone) => phone.pause());
  await expect(page.getByRole('log')).toContainText('Ещё вопросы?');
  await page.waitForTimeout(500);
  expect(conversation.unread).toBe(1);
  await onPhone(page, (phone) => phone.resume());
  await expect.poll(() => conversation.unread).toBe(0);
  await page.getByRole('button', { name: 'Назад' }).last().click();
  await expect(page.getByRole('log')).toBeHidden();
  expect(signs.filter(Boolean)).toHaveLength(1);

  await switchCompany(page, 'ИП Иванова');
  await chatButton(page).click();
  await expect(page.getByText('Сообщений пока нет')).toBeVisible();
  await page.getByRole('button', { name: 'Назад' }).last().click();
  await openOther(page);
  await press(page, 'Сменить пользователя');
  await expect.poll(() => bank.get(Conversations).sessions.size).toBe(0);
});

test('what did not go stays in the box, and the user is told', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await chatButton(page).click();
  await field(page).fill('Документы');
  await attach(page, ['архив.zip', 'акт.PDF']);
  bank.disturb('POST /bank/chat/send', { answer: new Answer(500), times: 1 });
  bank.disturb('POST /bank/chat/upload', { answer: new Answer(500), times: 1 });
  await press(page, 'Отправить');
  await closeMessage(page, 'Не удалось отправить сообщение.');
  await expect(field(page)).toHaveValue('Документы');

  await press(page, 'Отправить');
  await closeMessage(page, 'Ошибка загрузки файла: акт.PDF');
  await attach(page, ['счёт.txt']);
  await press(page, 'Отправить');
  await expect(page.getByText('Недопустимый формат')).toHaveCount(2);
  await closeMessage(page, 'Операция не удалась');
  await press(page, 'Удалить архив.zip');
  await expect(page.locator('vn-chat-line.visitor')).toHaveText([/Документы/, /счёт\.txt/, /акт\.PDF/]);
});

test('a company that is not on the list gets no chat', async ({ page, bank }) => {
  await startWithSettings(page, { user: { basic: { employersIdChatAvailable: ['CORP-1002'] } } });
  await logInOnPhone(page, bank);
  await openInApp(page, '/cabinet/webchat');
  await expect(page.getByText('Не удалось запустить чат')).toBeVisible();
  await page.getByRole('button', { name: 'Назад' }).last().click();
  await expect(chatButton(page)).toBeHidden();
  await switchCompany(page, 'ИП Иванова');
  await expect(chatButton(page)).toBeVisible();
});
