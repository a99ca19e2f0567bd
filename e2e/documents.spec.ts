import { writeFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import type { Document } from '../bank/core/documents.ts';
import { Attachments } from '../bank/documents/attachments.ts';
import type { RunningBank } from '../bank/server.ts';
import { Users } from '../bank/core/users.ts';
import { press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { saveAgain } from './lose-answer.ts';
import { agreeToOpen, confirmBySms, logInOnPhone } from './phone.ts';
import { closeMessage } from './other.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

const saving = 'POST rest/corp/document/enquiry_req';
const sending = 'PUT rest/corp/document/send';
const sent = 'Заявка отправлена в банк.';

function enquiries(bank: RunningBank): Document[] {
  return filed(bank, 'enquiry_request');
}

/** Status and signature of all enquiries: a second one would show here. */
const states = (bank: RunningBank) =>
  enquiries(bank).map(({ signStatus, status }) => (signStatus ? `signed, ${status}` : status));

const filesOf = (bank: RunningBank) =>
  enquiries(bank).flatMap(({ id }) =>
    bank
      .get(Attachments)
      .of(id)
      .map((stored) => stored.file.name),
  );

const file = (name: string) => ({ name, mimeType: 'text/plain', buffer: Buffer.from('1') });

async function write(page: Page, text = 'Прошу выдать справку об оборотах за квартал.'): Promise<void> {
  await openInApp(page, '/cabinet/sample-document');
  await page.getByLabel('Ваш вопрос').fill(text);
}

// What is sent stays in work, however long a test takes.
test.beforeEach(({ bank }) => void (bank.get(Documents).processing = 600_000));

test.describe('a document', () => {
  test.beforeEach(async ({ page }) => {
    // The built-in settings let nobody recall a request.
    const orderActions = { request_cancel: { title: 'Отменить операцию', enabled: true } };
    await startWithSettings(page, { history: { historyList: { orderActions } } });
    await logIn(page);
  });

  test('is saved, signed and sent step by step, and then recalled', async ({ page, bank }) => {
    await write(page);
    await press(page, 'Сохранить');
    await expect(page.getByText('Заявка сохранена.')).toBeVisible();
    await press(page, 'Ок');
    expect(states(bank)).toEqual(['new']);

    const user = bank.get(Users).byLogin('ivanova')!;
    user.mayNotSend = true;
    await pressAction(page, 'Подписать и отправить');
    await confirmBySms(page, bank);
    await closeMessage(page, 'Заявка успешно подписана.');
    user.mayNotSend = false;
    await expect(page.getByRole('region', { name: 'Операция' })).toContainText('справку об оборотах');
    expect(states(bank)).toEqual(['signed, new']);

    await press(page, 'Отправить');
    await expect(page.getByText('Документ отправлен в обработку.')).toBeVisible();
    await press(page, 'Ок');
    expect(states(bank)).toEqual(['signed, send']);

    await press(page, 'Отменить операцию');
    await page.getByLabel('Причина отзыва').fill('Вопрос решился');
    await press(page, 'Отправить');
    await confirmBySms(page, bank);
    await expect(page.getByText('Запрос успешно отправлен')).toBeVisible();
    expect(states(bank)).toEqual(['signed, cancel']);
  });

  test('is saved with its warning only if the user accepts it', async ({ page, bank }) => {
    await write(page, 'Где мои деньги?');
    await press(page, 'Сохранить');
    await expect(page.getByText('Запрос очень короткий')).toBeVisible();
    await page.getByRole('dialog').getByRole('button', { name: 'Отмена' }).click();
    await expect(page.getByRole('dialog')).toBeHidden();
    expect(states(bank)).toEqual([]);

    await pressAction(page, 'Сохранить');
    await press(page, 'ОК');
    await expect(page.getByText('Заявка сохранена.')).toBeVisible();
    expect(states(bank)).toEqual(['new']);
  });

  test('is signed but not sent by somebody without the right to send', async ({ page, bank }) => {
    bank.get(Users).byLogin('ivanova')!.mayNotSend = true;
    await write(page);
    await press(page, 'Подписать и отправить');
    await confirmBySms(page, bank);
    await expect(page.getByText('Недостаточно прав для отправки документа в Банк.')).toBeVisible();
    expect(states(bank)).toEqual(['signed, new']);
  });

  test('does not stay behind when the bank refuses one of its files, and goes without that one', async ({
    page,
    bank,
  }) => {
    await write(page);
    const empty = { ...file('письмо.txt'), buffer: Buffer.alloc(0) };
    await page.locator('input[type=file]').setInputFiles([file('счет.txt'), empty, file('акт.txt')]);
    await press(page, 'Сохранить');
    await closeMessage(page, 'не принят банком');
    const refused = page.getByRole('listitem').filter({ hasText: 'Ошибка загрузки' });
    await expect(refused).toContainText('письмо.txt');
    await expect.poll(() => states(bank)).toEqual([]);

    await press(page, 'Удалить письмо.txt');
    await pressAction(page, 'Сохранить');
    await closeMessage(page, 'Заявка сохранена.');
    expect(filesOf(bank).sort()).toEqual(['акт.txt', 'счет.txt']);
  });

  test('waits for a file that was changed since it was chosen', async ({ page, bank }, test) => {
    const path = test.outputPath('отчет.txt');
    await writeFile(path, 'Черновик');
    await write(page);
    const chooser = page.locator('input[type=file]');
    await chooser.setInputFiles(path);
    await writeFile(path, 'Второй черновик');
    await chooser.setInputFiles(path);
    await expect(page.getByText('Загружено 1 из 1')).toBeVisible();
    await writeFile(path, 'Готовый отчет');
    await press(page, 'Сохранить');
    await closeMessage(page, 'Выберите его ещё раз');
    await expect(page.getByRole('listitem').filter({ hasText: 'отчет.txt' })).toContainText(
      'изменен или удален',
    );
    expect(states(bank)).toEqual([]);
    await chooser.setInputFiles(path);
    await pressAction(page, 'Сохранить');
    await expect(page.getByText('Заявка сохранена.')).toBeVisible();
  });

  test('opens as it was saved, with files to fetch and to remove', async ({ page, bank }) => {
    await write(page);
    await page.locator('input[type=file]').setInputFiles([file('счет.txt'), file('письмо.txt')]);
    await press(page, 'Сохранить');
    await press(page, 'Ок');
    const [{ id }] = enquiries(bank);
    await openInApp(page, `/cabinet/sample-document/result/${id}`);
    await press(page, 'Редактировать');
    const form = page.locator('vn-enquiry-page:visible');
    await expect(form.getByLabel('Ваш вопрос')).toHaveValue(/справку об оборотах/);

    const fetched = page.waitForResponse(
      (answer) => /attachment\/\d+\/\d+$/.test(answer.url()) && answer.ok(),
    );
    await form.getByRole('button', { name: /^счет.txt/ }).click();
    await agreeToOpen(page);
    await fetched;
    await form.getByRole('button', { name: 'Удалить письмо.txt' }).click();
    await pressAction(page, 'Сохранить');
    await expect(page.getByText('Заявка сохранена.')).toBeVisible();
    expect(filesOf(bank)).toEqual(['счет.txt']);
    expect(states(bank)).toEqual(['new']);
  });

  test('is saved once by a double tap on a slow line, also when its page is left', async ({ page, bank }) => {
    bank.disturb(saving, { delay: 4000 });
    await write(page);
    const asked = page.waitForRequest(/enquiry_req/);
    await page.getByRole('button', { name: 'Сохранить' }).dblclick();
    await asked;
    await page.goBack();
    await expect(page.getByText('Заявка сохранена.')).toBeVisible();
    expect(states(bank)).toEqual(['new']);
  });

  test('is there once when the answer to its saving was lost', async ({ page, bank }) => {
    bank.disturb(saving, { drop: true, afterwards: true, times: 1 });
    await write(page);
    await press(page, 'Сохранить');
    await saveAgain(page, () => press(page, 'Подписать и отправить'));
    expect(states(bank)).toEqual(['new']);
    await confirmBySms(page, bank);
    await expect(page.getByText(sent)).toBeVisible();
    expect(states(bank)).toEqual(['signed, send']);
  });

  test('is called sent when the bank has it, and only then', async ({ page, bank }) => {
    bank.disturb(sending, { drop: true, afterwards: true, times: 1 });
    await write(page);
    await press(page, 'Подписать и отправить');
    await confirmBySms(page, bank);
    await expect(page.getByText(sent)).toBeVisible();
    await press(page, 'Ок');
    await expect(page.getByLabel('Ваш вопрос')).toHaveCount(0);

    bank.disturb(sending, { answer: new Answer(500) });
    await write(page, 'Прошу выпустить ещё одну карту.');
    await pressAction(page, 'Подписать и отправить');
    await confirmBySms(page, bank);
    await expect(page.getByText('Банк не ответил')).toBeVisible();
    await expect(page.getByText(sent)).toBeHidden();
    expect(states(bank)).toEqual(['signed, new', 'signed, send']);
  });
});

test('a document goes out when it is confirmed in PayControl, and is gone when it is declined', async ({
  page,
  bank,
}) => {
  const fileName = 'Справка "Лютик".txt';
  const registered = page.waitForResponse(/pay-control\/register/);
  await logInOnPhone(page, bank);
  await registered;
  for (const [decision, outcome] of [
    ['Отменить', []],
    ['Подтвердить', ['signed, send']],
  ] as const) {
    await write(page);
    await page.locator('input[type=file]').setInputFiles(file(fileName));
    await press(page, 'Подписать и отправить');
    await page.getByRole('button', { name: 'PayControl' }).click();
    await expect(page.getByRole('heading', { name: 'Подтверждение операции' }).last()).toBeVisible();
    await press(page, decision);
    await expect.poll(() => states(bank)).toEqual(outcome);
  }
  await expect(page.getByText(sent)).toBeVisible();
  const [{ id }] = enquiries(bank);
  const [stored] = bank.get(Attachments).of(id);
  expect(stored.file.name).toBe(fileName);
});

test('documents of several kinds are signed and sent together, each under its own', async ({
  page,
  bank,
}) => {
  const transfer = {
    docModule: 'qorsaul_curr',
    docType: 'doc_platpor_curr',
    corrFullname: 'HOLLAND BULBS BV',
  };
  const now = new Date().toISOString();
  const draft = { id: '499999', companyId: '1001', docNumber: '1', status: 'new', signStatus: 0 };
  bank.get(Documents).addFirst([{ ...draft, ...transfer, amount: 100, docDate: now, createStamp: now }]);
  const waiting = filed(bank).filter(
    ({ docType, signStatus }) => docType.startsWith('doc_platpor') && signStatus === 0,
  );

  await logIn(page);
  await page.getByRole('tab', { name: 'История' }).click();
  await page
    .locator('vn-documents-list-page')
    .getByRole('button', { name: /^На подпись \d/ })
    .click();
  await page.getByRole('button', { name: /Северный лес/ }).click({ delay: 1500 });
  await page.getByLabel('Выбрать всё').check();
  await press(page, 'Подписать и отправить');
  for (const kind of ['doc_platpor', 'doc_platpor_curr']) {
    const signed = page.waitForResponse((answer) => answer.url().endsWith(`doc_type=${kind}`) && answer.ok());
    await confirmBySms(page, bank);
    await signed;
  }
  await expect(page.getByText('Документы успешно подписаны и отправлены в банк.')).toBeVisible();
  expect(waiting.map(({ sentAt, signStatus }) => signStatus === 2 && !!sentAt)).toEqual([true, true, true]);
});

test('a sent payment leaves the account while the user looks on', async ({ page, bank }) => {
  bank.get(Documents).processing = 1000;
  await logIn(page);
  await expect(page.getByText('1 284 350')).toBeVisible();
  await openInApp(page, '/cabinet/documents/document-info/qorsaul/doc_platpor/490401');
  await press(page, 'Подписать и отправить');
  await confirmBySms(page, bank);
  await expect(page.getByText('Документ успешно подписан и отправлен в банк.')).toBeVisible();
  await press(page, 'Ок');
  await expect(page.getByText('Документ Исполнен')).toBeVisible({ timeout: 20_000 });
  await press(page, 'Ок');
  await page.goBack();
  await expect(page.getByText('1 235 750')).toBeVisible();
});

test('a save that is answered late leaves the signing of the next document alone', async ({ page, bank }) => {
  await logIn(page);
  let answer = () => {};
  const held = new Promise<void>((resolve) => (answer = resolve));
  await page.route(/enquiry_req$/, (route) => held.then(() => route.continue()), { times: 1 });
  await write(page, 'Первый запрос: прошу выдать справку об оборотах.');
  const asked = page.waitForRequest(/enquiry_req$/);
  await press(page, 'Подписать и отправить');
  await asked;
  await page.goBack();
  await expect(page.getByLabel('Ваш вопрос')).toHaveCount(0);

  await write(page, 'Второй запрос: прошу выпустить ещё одну карту.');
  await pressAction(page, 'Подписать и отправить');
  await expect(page.getByRole('button', { name: 'SMS-подпись' })).toBeVisible();
  answer();
  await expect(page.getByText('не подписав документ')).toBeVisible();
  await press(page, 'Ок');
  await confirmBySms(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
  const gone = enquiries(bank).filter(({ status }) => status !== 'new');
  expect([enquiries(bank).length, JSON.stringify(gone)]).toEqual([2, expect.stringContaining('Второй')]);
});
