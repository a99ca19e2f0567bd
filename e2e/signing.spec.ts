import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Certificates } from '../bank/signing/certificates.ts';
import { PayControl } from '../bank/signing/pay-control.ts';
import { Documents } from '../bank/core/documents.ts';
import { Users } from '../bank/core/users.ts';
import type { RunningBank } from '../bank/server.ts';
import { press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage, switchCompany } from './other.ts';
import { codeField, confirmBySms, lastCode, typeCode } from './phone.ts';
import { expect, test } from './test.ts';

const sent = 'Заявка отправлена в банк.';

/** How far the enquiries came: "new", or "signed" with what the bank does with it. */
function enquiries(bank: RunningBank): string[] {
  return filed(bank, 'enquiry_request').map(({ signStatus, status }) =>
    signStatus === 2 ? `signed, ${status}` : status,
  );
}

/** Fills a document, and goes on with it as far as the ways to sign it. */
async function beginToSign(page: Page, way: string): Promise<void> {
  await fillAndSave(page);
  await page.getByRole('button', { name: way }).click();
}

/** Ends when the ways to sign are there. */
async function fillAndSave(page: Page): Promise<void> {
  await openInApp(page, '/cabinet/sample-document');
  await page.getByLabel('Ваш вопрос').fill('Когда откроется отделение?');
  await press(page, 'Подписать и отправить');
}

/** The user confirms in the phone with the key. */
async function confirmInPayControl(bank: RunningBank): Promise<void> {
  const payControl = bank.get(PayControl);
  const key = payControl.keyOf(bank.get(Users).byLogin('ivanova')!);
  await expect.poll(() => payControl.waitingFor(key)).toHaveLength(1);
  payControl.decide(payControl.waitingFor(key)[0], true);
}

test.beforeEach(async ({ page }) => {
  await page.clock.install();
  await logIn(page);
});

test('a wrong code can be mended, and the right one signs and sends once', async ({ page, bank }) => {
  await beginToSign(page, 'SMS-подпись');
  await expect(codeField(page)).toBeEditable();
  const right = lastCode(bank);
  await codeField(page).fill(right === '000000' ? '111111' : '000000');
  await expect(page.getByText('Неверный код')).toBeVisible();
  expect(enquiries(bank)).toEqual(['new']);

  await codeField(page).fill(right);
  await expect(page.getByText(sent)).toBeVisible();
  expect(enquiries(bank)).toEqual(['signed, send']);
});

test('after its time a code gives way to a new one', async ({ page, bank }) => {
  await beginToSign(page, 'SMS-подпись');
  await expect(codeField(page)).toBeEditable();
  await page.clock.runFor(121_000);
  await expect(codeField(page)).not.toBeEditable();
  const old = bank.messages.length;
  await page.getByText('Выслать пароль повторно').click();
  await expect.poll(() => bank.messages.length).toBe(old + 1);
  await typeCode(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
});

test('too many wrong codes end the session, and the user reads why', async ({ page, bank }) => {
  await beginToSign(page, 'SMS-подпись');
  await expect(codeField(page)).toBeEditable();
  const refusal = { errorCode: '1005', errorText: 'Вы заблокированы' };
  bank.disturb('POST rest/corp/document/sign', { answer: new Answer(200, refusal) });
  await codeField(page).fill('000000');
  await expect(page).toHaveURL(/account/);
  await expect(page.getByText('Вы заблокированы')).toBeVisible();
});

test('who closes the dialog gives the new document up, unless a code is being checked', async ({
  page,
  bank,
}) => {
  const close = page.getByRole('button', { name: 'Закрыть' });
  await beginToSign(page, 'SMS-подпись');
  await expect(codeField(page)).toBeEditable();
  await close.click();
  await expect.poll(() => enquiries(bank)).toEqual([]);

  await pressAction(page, 'Подписать и отправить');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await expect(codeField(page)).toBeEditable();
  bank.disturb('POST rest/corp/document/sign', { delay: 1000 });
  await codeField(page).fill(lastCode(bank));
  await close.click();
  await expect(page.getByText(sent)).toBeVisible();
  expect(enquiries(bank)).toEqual(['signed, send']);
});

test('a code that is typed while the document is still being read waits for that', async ({ page, bank }) => {
  await fillAndSave(page);
  const way = page.getByRole('button', { name: 'SMS-подпись' });
  await expect(way).toBeVisible();
  bank.disturb('GET rest/corp/document/visual/byid', { delay: 10_000 });
  await way.click();
  await typeCode(page, bank);
  await page.waitForTimeout(1000);
  expect(enquiries(bank)).toEqual(['new']);
  await expect(page.getByText(sent)).toBeVisible();
  expect(enquiries(bank)).toEqual(['signed, send']);
});

test('who closes the dialog while the document is being read has given it up', async ({ page, bank }) => {
  await fillAndSave(page);
  const way = page.getByRole('button', { name: 'SMS-подпись' });
  await expect(way).toBeVisible();
  bank.disturb('GET rest/corp/document/visual/byid', { delay: 3000, answer: new Answer(500) });
  const reading = page.waitForRequest(/visual\/byid/);
  await way.click();
  await expect(codeField(page)).toBeEditable();
  await page.getByRole('button', { name: 'Закрыть' }).click();
  await expect.poll(() => enquiries(bank)).toEqual([]);
  await (await reading).response();
  await page.waitForTimeout(500);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Подписать и отправить' })).toBeEnabled();
});

for (const [kind, way, field] of [
  ['KSK', 'КСК-код', 'Одноразовый ключ'],
  ['OTP_TOKEN', 'Otp Token', 'Код из смс'],
]) {
  test(`signs with ${way}`, async ({ page, bank }) => {
    bank.get(Certificates).issue(bank.get(Users).byLogin('ivanova')!, kind);
    await beginToSign(page, way);
    if (kind === 'OTP_TOKEN') {
      await page.getByText('Выберите').click();
      await page.getByText('20-771', { exact: true }).click();
    }
    await expect(page.getByLabel(field)).toBeEditable();
    await page.getByLabel(field).fill(lastCode(bank));
    await page.getByRole('button', { name: 'Подтвердить' }).click();
    await expect(page.getByText(sent)).toBeVisible();
    expect(enquiries(bank)).toEqual(['signed, send']);
  });
}

for (const [form, kind, fill] of [
  [
    'credit/6001/claim/early/1',
    'request_close_cred_velk',
    (page: Page) => page.getByLabel('Сумма частичного погашения').fill('150,50'),
  ],
  [
    'account/2006/card/3001/limits',
    'request_change_limit_velk',
    async (page: Page) => {
      const limit = page.getByRole('region', { name: 'Наличные в день' }).getByRole('textbox');
      await limit.fill('70000');
      await limit.blur();
      await press(page, 'Сохранить');
      await page.getByText('С условиями изменения лимитов согласен').click();
    },
  ],
] as const) {
  test(`who may not sign saves ${kind} for others`, async ({ page, bank }) => {
    bank.get(Certificates).of(bank.get(Users).byLogin('ivanova')!).splice(0);
    await openInApp(page, `/cabinet/${form}`);
    await fill(page);
    await page.getByRole('button', { name: 'Сохранить', exact: true }).last().click();
    await closeMessage(page, 'Заявка сохранена.');
    expect(filed(bank, kind)).toMatchObject([{ status: 'new', signStatus: 0 }]);
  });
}

for (const [trouble, maySign, message] of [
  ['may not sign', false, 'У Вас нет доступных способов подписи'],
  ['is offered no way to sign by a failing bank', true, 'Не удалось загрузить способы подписи'],
] as const) {
  // A phone asks for the certificates at the entry, too.
  const tag = maySign ? [] : '@browser';
  test(`who ${trouble} reads so, and leaves no document behind`, { tag }, async ({ page, bank }) => {
    const certificates = bank.get(Certificates).of(bank.get(Users).byLogin('ivanova')!);
    certificates.splice(0, maySign ? 0 : certificates.length);
    const repair = bank.disturb('GET rest/corp/crypto/certificate', {
      answer: new Answer(500),
      // The form's own question fails in any case, so that it offers signing.
      times: maySign ? undefined : 1,
    });
    await openInApp(page, '/cabinet/sample-document');
    await page.getByLabel('Ваш вопрос').fill('Когда откроется отделение?');
    await press(page, 'Подписать и отправить');
    await closeMessage(page, message);
    await expect.poll(() => enquiries(bank)).toEqual([]);
    if (maySign) {
      repair();
      await pressAction(page, 'Подписать и отправить');
      await confirmBySms(page, bank);
      await expect(page.getByText(sent)).toBeVisible();
      expect(enquiries(bank)).toEqual(['signed, send']);
    }
  });
}

test('nothing is saved or signed for a company that was chosen in another window', async ({ page, bank }) => {
  const user = bank.get(Users).byLogin('ivanova')!;
  await openInApp(page, '/cabinet/operations/payment-order-rub/update/490401');
  await expect(page.getByLabel('Сумма перевода')).toHaveValue('48 600,00');
  user.activeCompanyId = '1002';
  await press(page, 'Сохранить');
  await closeMessage(page, 'ничего не сохранено');
  await fillAndSave(page);
  await closeMessage(page, /перешли к компании ИП Иванова.*ничего не сохранено/);
  const others = bank.get(Documents).of('1002');
  expect(others.filter(({ docType }) => docType === 'enquiry_request')).toEqual([]);

  user.activeCompanyId = '1001';
  await pressAction(page, 'Подписать и отправить');
  const way = page.getByRole('button', { name: 'SMS-подпись' });
  await expect(way).toBeVisible();
  user.activeCompanyId = '1002';
  await way.click();
  await closeMessage(page, 'перешли к компании ИП Иванова');
  await expect(page.locator('user-info')).toContainText('ИП Иванова');

  await switchCompany(page, 'ООО "Ромашка"');
  await fillAndSave(page);
  await press(page, 'Это он, продолжить');
  await way.click();
  await typeCode(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
  expect(enquiries(bank)).toEqual(['signed, send']);
});

test('who changes the company in another window while the bank signs hears where to look', async ({
  page,
  bank,
}) => {
  await beginToSign(page, 'SMS-подпись');
  await expect(codeField(page)).toBeEditable();
  bank.disturb('POST rest/corp/document/sign', { delay: 60_000, afterwards: true });
  await typeCode(page, bank);
  await expect.poll(() => enquiries(bank)).toEqual(['signed, new']);
  bank.get(Users).byLogin('ivanova')!.activeCompanyId = '1002';
  await page.evaluate(() => new BroadcastChannel('company').postMessage('1002'));
  await closeMessage(page, 'Вы перешли к компании ИП Иванова');
  await closeMessage(page, 'Подписан ли документ, покажет его статус');
});

test('says that others have to sign, too, after a signature with PayControl', async ({ page, bank }) => {
  bank.get(Users).company('1001')!.signatures = 2;
  await beginToSign(page, 'PayControl');
  await confirmInPayControl(bank);
  await closeMessage(page, 'Заявка подписана, но для отправки в Банк требуется наложение');
  expect(enquiries(bank)).toEqual(['new']);
  await expect(page.getByText('Частично подписан')).toBeVisible();
});

test('waits for a decision in PayControl through failing answers', async ({ page, bank }) => {
  const undo = bank.disturb('GET rest/corp/crypto/transaction/paycontrol/status', {
    answer: new Answer(500),
  });
  const asked = page.waitForResponse(/paycontrol\/status/);
  await beginToSign(page, 'PayControl');
  await asked;
  await expect(page.getByText('Переход к подтверждению PayControl')).toBeVisible();
  expect(enquiries(bank)).toEqual(['new']);
  undo();
  await confirmInPayControl(bank);
  await expect(page.getByText(sent)).toBeVisible();
  expect(enquiries(bank)).toEqual(['signed, send']);
});

// A phone opens the page of PayControl instead.
test(
  'what PayControl was asked in vain is taken back, so that it signs nothing later',
  { tag: '@browser' },
  async ({ page, bank }) => {
    const payControl = bank.get(PayControl);
    const waiting = () => payControl.waitingFor(payControl.keyOf(bank.get(Users).byLogin('ivanova')!));
    await beginToSign(page, 'PayControl');
    await expect(page.getByText('Переход к подтверждению PayControl')).toBeVisible();
    expect(waiting()).toHaveLength(1);
    await page.clock.runFor(121_000);
    await expect(page.getByText('Время на подтверждение операции истекло')).toBeVisible();
    expect(waiting()).toEqual([]);

    await page.getByRole('button', { name: 'Повторить' }).click();
    await expect(page.getByText('Переход к подтверждению PayControl')).toBeVisible();
    expect(waiting()).toHaveLength(1);
    await page.clock.runFor(121_000);
    await expect(page.getByText('Время на подтверждение операции истекло')).toBeVisible();
    await page.getByRole('dialog').getByRole('button', { name: 'Отмена' }).click();
    await expect.poll(() => enquiries(bank)).toEqual([]);
    expect(waiting()).toEqual([]);
  },
);

test('what was confirmed in the last moment is sent, though PayControl stopped answering', async ({
  page,
  bank,
}) => {
  const payControl = bank.get(PayControl);
  bank.disturb('GET rest/corp/crypto/transaction/paycontrol/status', { answer: new Answer(500) });
  await beginToSign(page, 'PayControl');
  await expect(page.getByText('Переход к подтверждению PayControl')).toBeVisible();
  payControl
    .waitingFor(payControl.keyOf(bank.get(Users).byLogin('ivanova')!))
    .forEach((transaction) => payControl.decide(transaction, true));
  await page.clock.runFor(121_000);
  await expect(page.getByText(sent)).toBeVisible({ timeout: 30_000 });
  expect(enquiries(bank)).toEqual(['signed, send']);
});
