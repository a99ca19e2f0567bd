import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import type { RunningBank } from '../bank/server.ts';
import { Templates } from '../bank/templates/templates.ts';
import { choose, press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { fillRest, paymentsOf, signBySms, treasury } from './pay.ts';
import { codeField, confirmBySms, typeCode } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

// The bank doesn't always name a code.
const refusal = new Answer(200, { errorText: 'Сервис занят' });

const row = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name, visible: true });
const stored = (bank: RunningBank, wanted: string) =>
  bank
    .get(Templates)
    .of('1001')
    .find(({ name }) => name === wanted);

async function openList(page: Page, list = 'Шаблоны'): Promise<void> {
  await logIn(page);
  await openInApp(page, '/cabinet/payments');
  await press(page, list);
}

async function chooseAction(page: Page, name: string, action: string): Promise<void> {
  await row(page, name).getByRole('button', { name: 'Действия' }).click();
  await page.getByRole('dialog').getByRole('button', { name: action, exact: true }).click();
}

async function changeAmount(page: Page, amount: string, label = 'Сумма перевода'): Promise<void> {
  const field = page.getByLabel(label);
  await field.click();
  await field.clear();
  await field.fill(amount);
}

async function fillNewTemplate(page: Page): Promise<void> {
  await press(page, 'Добавить шаблон');
  await press(page, 'Рублевый платёж');
  await choose(page, 'Наименование контрагента', 'Северный лес');
  await choose(page, 'Номер счёта', '1107');
  await fillRest(page);
  await choose(page, 'Тип расчёта НДС', 'НДС 22%');
  await page.getByLabel('Название шаблона').fill('Доски');
}

test('a template is made, paid, renamed, edited and deleted', async ({ page, bank }) => {
  test.slow();
  await openList(page);
  await fillNewTemplate(page);
  await press(page, 'Сохранить');
  await closeMessage(page, 'Шаблон сохранен.');
  await expect(row(page, 'Доски')).toContainText(/1\s250,50/);
  expect(paymentsOf(bank)).toEqual([]);

  await row(page, 'Доски').getByText('Доски').click();
  await signBySms(page, bank);
  await closeMessage(page, 'Платёж отправлен в банк.');
  await expect(page).toHaveURL(/payment-order\/info/);
  expect(paymentsOf(bank)).toMatchObject([{ originTemplateId: stored(bank, 'Доски')?.id }]);

  await press(page, 'Готово');
  await press(page, 'Шаблоны');
  await chooseAction(page, 'Доски', 'История');
  await expect(page.locator('vn-template-history-page vn-history-item')).toHaveText([/Северный лес/]);
  await page.goBack();

  await chooseAction(page, 'Доски', 'Редактировать');
  await page.locator('template-edit-full').getByRole('button', { name: 'Действия' }).click();
  await press(page, 'Редактировать название');
  await page.getByLabel('Название шаблона').fill('Брус');
  await press(page, 'Сохранить');
  await expect(page.getByRole('heading', { name: 'Брус' })).toBeVisible();
  expect(stored(bank, 'Брус')?.description).toContain('1250.5');
  await changeAmount(page, '600');
  bank.disturb('POST rest/corp/template/modify', { answer: refusal, times: 1 });
  await press(page, 'Сохранить изменения');
  await closeMessage(page, 'Сервис занят');
  // Nobody else has changed the sum meanwhile.
  await changeAmount(page, '700');
  const change = page.waitForRequest((request) => !!request.postData()?.includes('"amount":700'));
  await press(page, 'Сохранить изменения');
  expect((await change).postDataJSON()).not.toHaveProperty('createDoc');
  await closeMessage(page, 'Изменения в шаблоне сохранены');
  await expect(row(page, 'Брус')).toContainText('700');
  expect(stored(bank, 'Брус')).toMatchObject({ description: expect.stringContaining('700') });
  expect(paymentsOf(bank)).toHaveLength(1);

  bank.disturb('POST rest/corp/template/delete', { answer: refusal, times: 1 });
  await chooseAction(page, 'Брус', 'Удалить');
  await press(page, 'Да, удалить');
  await closeMessage(page, 'Сервис занят');
  await chooseAction(page, 'Брус', 'Удалить');
  await press(page, 'Да, удалить');
  await closeMessage(page, 'Шаблон удален.');
  await expect(row(page, 'Брус')).toHaveCount(0);
  expect(stored(bank, 'Брус')).toBeUndefined();
});

test('saving and paying pays once, though the template is refused at first', async ({ page, bank }) => {
  bank.get(Documents).processing = 600_000;
  await openList(page);
  await fillNewTemplate(page);
  bank.disturb('POST rest/corp/template/create_by_id', { answer: refusal, times: 1 });
  await pressAction(page, 'Сохранить и оплатить');
  await confirmBySms(page, bank);
  await closeMessage(page, 'Платеж отправлен в банк, но шаблон не создан');
  await expect(page.getByRole('button', { name: 'Сохранить и оплатить' })).toBeHidden();

  await press(page, 'Сохранить шаблон');
  await closeMessage(page, 'Шаблон создан. Платеж отправлен в банк.');
  const heading = page.getByRole('heading', { name: 'шаблон «Доски» сохранен' });
  await expect(heading).toContainText('Платеж отправлен в банк,');
  const [payment, another] = paymentsOf(bank);
  expect(another).toBeUndefined();
  payment.status = 'end';
  await expect(heading).toContainText('Платеж проведен,');
  expect(stored(bank, 'Доски')?.description).toContain('1250.5');
  await press(page, 'Готово');
  await expect(row(page, 'Доски')).toBeVisible();
});

test('the dates of a regular payment show whole on every phone, also in doubled text', async ({ page }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/template/autopay/create/900002');
  await choose(page, 'План исполнения', 'Ежедневно');
  await page.getByLabel('Конечная дата').fill('28.12.2099');
  const dates = page.locator('template-plan date-picker-control input');
  await expect(dates).toHaveCount(2);
  for (const fontSize of ['100%', '200%']) {
    await page.addStyleTag({ content: `html { font-size: ${fontSize} }` });
    for (const width of [320, 378, 412, 430]) {
      await page.setViewportSize({ width, height: 800 });
      const cutOff = await dates.evaluateAll(
        (fields) => fields.filter(({ clientWidth, scrollWidth }) => scrollWidth > clientWidth).length,
      );
      expect.soft(cutOff, `${width} px, ${fontSize}`).toBe(0);
    }
  }
});

test('a plan of each kind is confirmed by code, and cancelled only when the bank says so', async ({
  page,
  bank,
}) => {
  test.slow();
  await openList(page);
  await chooseAction(page, 'Связь и интернет', 'Создать автоплатеж');
  const kinds = [
    ['Ежеквартально', 'Ежеквартально, 1-й месяц квартала, 1 число, в 00:00'],
    ['Ежемесячно', 'Ежемесячно, 1-е число, в 00:00'],
    ['Еженедельно', 'Еженедельно, 1-й день недели, в 01:00'],
    ['Ежедневно', 'Ежедневно, в 00:00'],
    ['Разовый запуск', 'Разовый платеж'],
  ];
  for (const [index, [kind, line]] of kinds.entries()) {
    if (index > 0) {
      await chooseAction(page, 'Связь и интернет', 'Изменить график');
    }
    await choose(page, 'План исполнения', kind);
    if (kind === 'Разовый запуск') {
      await page.getByRole('textbox', { name: 'Дата выполнения' }).fill('01.06.2099');
    }
    await press(page, index > 0 ? 'Сохранить' : 'Применить');
    await expect(page.locator('vn-code-dialog')).toContainText(line);
    await typeCode(page, bank);
    await closeMessage(page, 'Операция прошла успешно');
    await expect(row(page, 'Связь и интернет')).toContainText(line);
  }

  await chooseAction(page, 'Связь и интернет', 'Изменить график');
  await choose(page, 'План исполнения', 'Ежедневно');
  bank.disturb('POST rest/corp/template/plan/confirm', {
    answer: new Answer(504),
    afterwards: true,
    times: 1,
  });
  for (const told of ['Принят ли график, покажет список', 'Операция прошла успешно']) {
    await press(page, 'Сохранить');
    await typeCode(page, bank);
    await closeMessage(page, told);
  }

  const kept = new Answer(200, { result: 'false', errorMessage: 'Платеж уже исполняется' });
  bank.disturb('POST rest/corp/template/plan/cancel', { answer: kept, times: 1 });
  for (const text of ['Платеж уже исполняется', 'График автоплатежа удален.']) {
    await chooseAction(page, 'Связь и интернет', 'Удалить график');
    await press(page, 'Да, удалить');
    await closeMessage(page, text);
  }
  await expect(row(page, 'Связь и интернет')).toHaveCount(0);
});

test('editing a regular payment keeps its plan, or says that it is off', async ({ page, bank }) => {
  const name = 'Аренда помещения';
  await openList(page, 'Автоплатежи');
  await chooseAction(page, name, 'Редактировать');
  await changeAmount(page, '150000');
  bank.disturb('POST rest/corp/velk/document/create', { answer: refusal, times: 1 });
  await press(page, 'Сохранить изменения');
  await closeMessage(page, 'Сервис занят');
  expect(stored(bank, name)?.plan).toBeDefined();

  const lost = { answer: new Answer(504), afterwards: true, times: 1 };
  bank.disturb('POST rest/corp/template/plan/cancel', lost);
  await press(page, 'Сохранить изменения');
  await typeCode(page, bank);
  await closeMessage(page, 'Изменения в шаблоне сохранены');
  expect(stored(bank, name)).toMatchObject({
    document: { amount: 150_000 },
    plan: { day: '5', notifyCount: '1' },
  });
  await expect(page).toHaveURL(/autopay\/list$/);

  // The connection is gone for longer, so that nobody knows of the plan.
  await openInApp(page, `/cabinet/template/details/${stored(bank, name)?.id}/edit`);
  bank.disturb('POST rest/corp/template/plan/cancel', { ...lost, delay: 500 });
  const ending = page.waitForRequest(/plan\/cancel/);
  await press(page, 'Сохранить изменения');
  await ending;
  const repair = bank.disturb('GET rest/corp/template/plan/get_by_id', { answer: new Answer(504) });
  await closeMessage(page, 'Проверьте автоплатеж');
  repair();
  await press(page, 'Сохранить изменения');
  await typeCode(page, bank);
  await closeMessage(page, 'Изменения в шаблоне сохранены');
  expect(stored(bank, name)?.plan).toMatchObject({ day: '5', notifyCount: '1' });

  await openInApp(page, `/cabinet/template/details/${stored(bank, name)?.id}/edit`);
  await press(page, 'Сохранить изменения');
  await expect(codeField(page)).toBeEditable();
  await page
    .getByRole('dialog', { name: 'Подтверждение операции' })
    .getByRole('button', { name: 'Закрыть' })
    .click();
  await closeMessage(page, 'автоплатеж отключен');
  await expect(page).toHaveURL(/template\/list$/);
  await expect(row(page, name)).toContainText(/150\s000/);
  expect(stored(bank, name)?.plan).toBeUndefined();
});

test('when the answer to the code is lost, the list opens that shows the regular payment', async ({
  page,
  bank,
}) => {
  const name = 'Связь и интернет';
  const loseAnswer = () =>
    bank.disturb('POST rest/corp/template/plan/confirm', {
      answer: new Answer(504),
      afterwards: true,
      times: 1,
    });
  await openList(page);
  await chooseAction(page, name, 'Создать автоплатеж');
  await choose(page, 'План исполнения', 'Ежедневно');
  loseAnswer();
  await press(page, 'Применить');
  await typeCode(page, bank);
  await closeMessage(page, 'Принят ли график, покажет список автоплатежей.');
  await expect(row(page, name)).toContainText('Ежедневно');

  await chooseAction(page, name, 'Редактировать');
  await changeAmount(page, '4200');
  loseAnswer();
  await press(page, 'Сохранить изменения');
  await typeCode(page, bank);
  await closeMessage(page, 'Если его нет в списке автоплатежей, он отключен.');
  await expect(row(page, name)).toContainText(/4\s200.*Ежедневно/);
});

test(
  'who lost the app before a changed regular payment was confirmed hears that it may be off, and not before',
  { tag: '@browser' },
  async ({ bank, context, page }) => {
    const name = 'Аренда помещения';
    await openList(page, 'Автоплатежи');
    await chooseAction(page, name, 'Редактировать');
    await press(page, 'Сохранить изменения');
    await expect(codeField(page)).toBeEditable();
    const other = await context.newPage();
    await openList(other, 'Автоплатежи');
    await expect(row(other, name)).toHaveCount(0);
    bank.disturb('POST rest/corp/template/plan/confirm', { delay: 5000 });
    const confirmation = page.waitForRequest(/plan\/confirm/);
    await typeCode(page, bank);
    await confirmation;
    await page.reload();
    await closeMessage(other, 'Автоплатеж начали менять, но не закончили.');
  },
);

test('a regular payment that was refused once can still be found, changed and ended', async ({
  page,
  bank,
}) => {
  const name = 'Связь и интернет';
  const template = stored(bank, name)!;
  const plan = { triggerType: 'month', day: '5', hour: '11' };
  Object.assign(template, { plan, errorMessage: 'Недостаточно средств на счете' });
  await openList(page, 'Автоплатежи');
  await expect(row(page, name)).toContainText(/Ежемесячно, 5-е число.*Недостаточно средств на счете/);
  await expect(row(page, 'Доставка саженцев')).toHaveCount(0);
  await chooseAction(page, name, 'Редактировать');
  await changeAmount(page, '39900');
  await press(page, 'Сохранить изменения');
  await expect(page.locator('vn-code-dialog')).toContainText(/39\s900/);
  await typeCode(page, bank);
  await closeMessage(page, 'Изменения в шаблоне сохранены');
  expect(template).toMatchObject({ document: { amount: 39_900 }, plan });

  template.errorMessage = 'Недостаточно средств на счете';
  const repair = bank.disturb('GET rest/corp/template/plan/get_by_id', { answer: new Answer(504) });
  await page.reload();
  await openList(page, 'Автоплатежи');
  await expect(row(page, name)).toBeVisible();
  repair();
  await chooseAction(page, name, 'Удалить график');
  await press(page, 'Да, удалить');
  await closeMessage(page, 'График автоплатежа удален.');
  await expect(row(page, name)).toHaveCount(0);
  expect(template.plan).toBeUndefined();
});

test('what is typed goes along into the form for the other kind of payee', async ({ page, bank }) => {
  await openList(page);
  await press(page, 'Добавить шаблон');
  await press(page, 'Бюджетный');
  await page.getByLabel('Название шаблона').fill('Взносы');
  await choose(page, 'Наименование контрагента', treasury);
  await page.getByLabel('Сумма перевода').fill('300');
  await press(page, 'Изменить');
  const { corrAccNumber, corrBankBik } = stored(bank, 'Связь и интернет')!.document;
  await choose(page, 'БИК', `${corrBankBik}`);
  await choose(page, 'Номер счёта', `${corrAccNumber}`);
  await press(page, 'Перейти');
  await expect(page).toHaveURL(/create\/payment-order-rub$/);
  const form = page.locator('vn-template-create-order-page', { hasNotText: 'Бюджетный платёж' });
  await expect(form.getByLabel('Название шаблона')).toHaveValue('Взносы');
  await expect(form.getByLabel('Сумма перевода')).toHaveValue(/^300/);
});

test('a template whose payment did not come stays in the list, and opens', async ({ page, bank }) => {
  const times = bank.get(Templates).of('1001').length;
  bank.disturb('GET rest/corp/template/get_by_id', { answer: new Answer(504, ''), times });
  await openList(page);
  await expect(row(page, 'Единый налоговый платеж')).toContainText(/86\s400/);
  await page.getByPlaceholder('Слово или фраза для поиска').fill('налог');
  await expect(row(page, 'Связь и интернет')).toHaveCount(0);
  await page.getByText('Единый налоговый платеж').click();
  await expect(page.getByText('КБК 18201061201010000510')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Подписать и отправить' })).toBeEnabled();
});

test('templates in other currencies: a transfer is changed and paid, an exchange opens its own page', async ({
  page,
  bank,
}) => {
  test.slow();
  const name = 'Тюльпаны из Голландии';
  stored(bank, name)!.description = 'Из другого приложения';
  await openList(page);
  await expect
    .poll(() => stored(bank, name)?.description)
    .toBe('{"amount":"900","currency":"EUR","description":"Из другого приложения"}');

  await row(page, 'Покупка долларов').getByText('Покупка долларов').click();
  const exchange = page.locator('vn-currency-exchange-page');
  await expect(exchange.getByLabel('Сумма в валюте')).toHaveValue(/^500/);
  await exchange.getByRole('button', { name: 'Назад' }).click();
  await expect(exchange).toHaveCount(0);

  await chooseAction(page, 'Покупка долларов', 'Редактировать');
  await expect(page.getByText('Здесь меняется только название.')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Подписать и отправить' })).toHaveCount(0);
  await press(page, 'Действия');
  await press(page, 'Редактировать название');
  await page.getByLabel('Название шаблона').fill('Доллары');
  await press(page, 'Сохранить');
  await expect(page.getByRole('heading', { name: 'Доллары' })).toBeVisible();
  await press(page, 'Удалить');
  await press(page, 'Да, удалить');
  await closeMessage(page, 'Шаблон удален.');
  await expect(row(page, 'Доллары')).toHaveCount(0);

  await chooseAction(page, name, 'Редактировать');
  await changeAmount(page, '120', 'Сумма списания');
  await press(page, 'Сохранить изменения');
  await closeMessage(page, 'Изменения в шаблоне сохранены');
  await expect(row(page, name)).toContainText(/120,00\s?€/);

  await row(page, name).getByText(name).click();
  await signBySms(page, bank);
  await closeMessage(page, 'Платёж отправлен в банк.');
  await expect(page).toHaveURL(/payment-order-curr\/info/);
  const inWork = filed(bank, 'doc_platpor_curr').filter(({ sentAt, status }) => sentAt || status === 'new');
  expect(inWork).toMatchObject([{ payAmount: 120 }]);
});

test('a template made of a draft leaves the draft alone, also after a lost answer', async ({
  page,
  bank,
}) => {
  const draft = bank.get(Documents).get('1001', '490401');
  await logIn(page);
  await openInApp(page, `/cabinet/documents/document-info/qorsaul/doc_platpor/${draft.id}`);
  await press(page, 'Создать шаблон');
  await page.getByLabel('Название шаблона').fill('Саженцы');
  bank.disturb('POST rest/corp/velk/document/create', { answer: new Answer(504, ''), times: 1 });
  await press(page, 'Сохранить');
  await closeMessage(page, 'Неизвестно, сохранён ли шаблон');

  const saving = page.waitForRequest((request) => !!request.postData()?.includes('"template"'));
  await pressAction(page, 'Сохранить');
  expect((await saving).postDataJSON()).not.toHaveProperty('id');
  await closeMessage(page, 'Шаблон сохранен.');
  await expect(row(page, 'Саженцы').filter({ hasText: /48\s600/ })).toBeVisible();
});

test('a template takes a small picture, and no file that only claims to be one', async ({ page, bank }) => {
  await startWithSettings(page, { templateLoadImages: true });
  await logIn(page);
  await openInApp(page, '/cabinet/kit/templates');
  const upload = (buffer: Buffer) =>
    page.locator('input[type=file]').setInputFiles({ name: 'a.png', mimeType: 'image/png', buffer });
  await upload(Buffer.from('no picture'));
  await expect(page.getByText('Выберите изображение размером')).toBeVisible();
  const picture = await page.screenshot({ clip: { x: 0, y: 0, width: 20, height: 20 } });
  await upload(picture);
  for (const action of ['Поставить изображение', 'Сохранить как оплату услуги', 'Сохранить как перевод']) {
    await page.getByRole('button', { name: action }).first().click();
    await closeMessage(page, 'Шаблон сохранен.');
  }
  await expect(page.getByRole('img', { name: 'Аренда помещения' })).toBeVisible();
  expect(stored(bank, 'Аренда помещения')?.image).toBe(picture.toString('base64'));
});
