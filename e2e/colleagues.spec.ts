import type { Page } from '@playwright/test';
import { Answer, Refusal } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import type { Document, Fields } from '../bank/core/documents.ts';
import { counterparties } from '../bank/core/counterparties.ts';
import { isoDay } from '../bank/core/days.ts';
import { accountNumber } from '../bank/core/requisites.ts';
import { linesOf } from '../bank/salary/payrolls.ts';
import { Attachments } from '../bank/documents/attachments.ts';
import type { RunningBank } from '../bank/server.ts';
import { Templates } from '../bank/templates/templates.ts';
import { choose, press, pressAction, pressEscape } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { payForest, paymentsOf, sent, states } from './pay.ts';
import { confirmBySms, logInOnPhone, typeCode } from './phone.ts';
import { expect, test } from './test.ts';

// A colleague works on the same things while the user has them open.

const payeeBank = '044525112';
const otherPayment = {
  amount: 480_600,
  corrFullname: 'ООО "Чужой берег"',
  corrAccNumber: accountNumber('40702', '810', '77', payeeBank),
  corrBankBik: payeeBank,
};
const readOther = /Чужой берег", 480\s600,00\s₽/;

/** How far a document came, and how far it is signed. */
const stateOf = ({ signStatus, status }: Document) => [signStatus, status];

function change(bank: RunningBank, id: string, fields: Fields): Document {
  return Object.assign(bank.get(Documents).get('1001', id), fields);
}

/** Opens the payment of 48 600 to "Северный лес". */
async function readPayment(page: Page) {
  await openInApp(page, '/cabinet/documents/document-info/qorsaul/doc_platpor/490401');
  const card = page.getByRole('region', { name: 'Операция' });
  await expect(card).toContainText('48 600');
  return card;
}

// What is sent stays in work, however long a test takes.
test.beforeEach(({ bank }) => void (bank.get(Documents).processing = 600_000));

for (const [way, signStatus] of [
  ['SMS-подпись', 0],
  ['SMS-подпись', 2],
  ['Рутокен', 0],
] as const) {
  test(`a changed payment isn't signed unread: ${way}, signature ${signStatus}`, async ({ page, bank }) => {
    await (way === 'Рутокен' ? logInOnPhone(page, bank) : logIn(page));
    const card = await readPayment(page);
    await press(page, 'Подписать и отправить');
    await expect(page.getByRole('button', { name: way })).toBeVisible();
    const payment = change(bank, '490401', { ...otherPayment, signStatus });
    await page.getByRole('button', { name: way }).click();
    await closeMessage(page, readOther);
    await expect(card).toContainText('480 600');
    expect(stateOf(payment)).toEqual([signStatus, 'new']);
  });
}

for (const [what, fields, told] of [
  ['purpose', { description: 'Возврат займа. Без НДС' }, /назначение «Возврат займа\. Без НДС»/],
  [
    'day',
    { docDate: isoDay(new Date(Date.now() + 5 * 86_400_000)) },
    /48\s600,00\s₽, дата \d\d\.\d\d\.\d{4}\./,
  ],
  ['bank', { corrBankBik: payeeBank }, /48\s600,00\s₽, БИК 044525112\./],
  [
    'credit',
    { creditContractNum: 'КЛ-2025/77' },
    /48\s600,00\s₽, другой источник оплаты \(счёт или кредит\)\./,
  ],
] as const) {
  test(`a payment whose ${what} alone has changed is signed once its reader knows`, async ({
    page,
    bank,
  }) => {
    await logIn(page);
    await readPayment(page);
    const payment = change(bank, '490401', fields);
    await press(page, 'Подписать и отправить');
    await page.getByRole('button', { name: 'SMS-подпись' }).click();
    await closeMessage(page, told);
    expect(stateOf(payment)).toEqual([0, 'new']);
    await press(page, 'Подписать и отправить');
    await confirmBySms(page, bank);
    await closeMessage(page, 'Документ успешно подписан и отправлен в банк.');
  });
}

test('a signed payment isn’t sent when it says something else, or when nobody knows', async ({
  page,
  bank,
}) => {
  bank.get(Documents).sign('1001', '490401');
  await logIn(page);
  const card = await readPayment(page);
  const payment = change(bank, '490401', otherPayment);
  await press(page, 'Отправить');
  await closeMessage(page, readOther);
  await expect(card).toContainText('480 600');

  bank.disturb('GET rest/corp/document/visual/byid', { answer: new Answer(500), times: 1 });
  await press(page, 'Отправить');
  await closeMessage(page, 'ничего не подписано и не отправлено');
  expect(stateOf(payment)).toEqual([2, 'new']);
  await press(page, 'Отправить');
  await closeMessage(page, 'Документ отправлен в обработку.');
  expect(stateOf(payment)).toEqual([2, 'for_send']);
});

test('of several ticked payments none is signed when one has changed', async ({ page, bank }) => {
  await logIn(page);
  await page.getByRole('tab', { name: 'История' }).click();
  const history = page.locator('vn-documents-list-page');
  await history.getByRole('button', { name: /^На подпись \d/ }).click();
  await history.getByRole('button', { name: /Северный лес/ }).click({ delay: 1500 });
  await page.getByLabel('Выбрать всё').check();
  change(bank, '490401', otherPayment);
  await press(page, 'Подписать и отправить');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await closeMessage(page, readOther);
  await expect(history.getByRole('button', { name: /Чужой берег/ })).toBeVisible();
  expect(filed(bank).filter(({ sentAt }) => sentAt)).toEqual([]);
});

test('a payroll isn’t signed when one of its lines has changed', async ({ page, bank }) => {
  const payroll = filed(bank, 'payroll').find(({ signStatus }) => signStatus === 0)!;
  await logIn(page);
  await openInApp(page, `/cabinet/salary-project/payroll-info/${payroll.id}`);
  const act = () => press(page, 'Подписать и отправить');
  await expect(page.getByText(`${linesOf(payroll)[0].fullName}`)).toBeVisible();
  const [first, ...others] = linesOf(payroll);
  payroll['payrollLines'] = [{ ...first, fullName: 'Чужой Человек' }, ...others];
  await act();
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await closeMessage(page, 'он изменился');
  await expect(page.getByText('Чужой Человек')).toBeVisible();
  expect(stateOf(payroll)).toEqual([0, 'new']);
  await act();
  await confirmBySms(page, bank);
  await expect(page.getByText('Документ успешно подписан и отправлен в банк.')).toBeVisible();
});

test('a regular payment is confirmed for what its page shows', async ({ page, bank }) => {
  const template = bank
    .get(Templates)
    .of('1001')
    .find(({ name }) => name === 'Связь и интернет')!;
  const row = page.getByRole('listitem').filter({ hasText: template.name, visible: true });
  await logIn(page);
  await openInApp(page, '/cabinet/template/list');
  await expect(row).toContainText('3 990');
  template.document = { ...template.document, amount: 4990 };
  await row.getByRole('button', { name: 'Действия' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Создать автоплатеж' }).click();
  const plan = page.locator('vn-autopay-edit-page');
  await expect(plan).toContainText('4 990');
  await choose(page, 'План исполнения', 'Ежедневно');

  template.document = { ...template.document, ...otherPayment };
  await press(page, 'Применить');
  await closeMessage(page, 'шаблон изменился');
  await expect(plan).toContainText('Чужой берег');
  await expect(plan).toContainText('480 600');
  await press(page, 'Применить');
  await expect(page.locator('vn-code-dialog')).toContainText('480 600');
  await typeCode(page, bank);
  await closeMessage(page, 'Операция прошла успешно');
  expect(template.plan).toMatchObject({ triggerType: 'day' });
});

/** Something that two people edit: its page, the button that saves it, and where the value is that both want. */
interface Edited {
  readonly url: string;
  readonly save: string;
  readonly told: RegExp;
  readonly record: () => Fields;
  readonly key: string;
}

const edited: Record<string, (bank: RunningBank) => Edited> = {
  payment: (bank) => ({
    url: '/cabinet/operations/payment-order-rub/update/490401',
    save: 'Сохранить',
    told: /Сумма: 480\s600,00/,
    record: () => bank.get(Documents).get('1001', '490401'),
    key: 'amount',
  }),
  payroll: (bank) => {
    const { id } = filed(bank, 'payroll').find(({ signStatus }) => signStatus === 0)!;
    return {
      url: `/cabinet/salary-project/update-payroll/${id}`,
      save: 'Сохранить',
      told: /Сумма: 480\s600,00/,
      record: () => linesOf(bank.get(Documents).get('1001', id))[1] as object as Fields,
      key: 'amount',
    };
  },
  template: (bank) => {
    const template = bank
      .get(Templates)
      .of('1001')
      .find(({ name }) => name === 'Связь и интернет')!;
    return {
      url: `/cabinet/template/details/${template.id}/edit`,
      save: 'Сохранить изменения',
      told: /Сумма: 480\s600,00/,
      record: () => template.document,
      key: 'amount',
    };
  },
  counterparty: (bank) => {
    const { id } = filed(bank, 'client_corr')[0];
    return {
      url: `/cabinet/contragents/${id}/edit`,
      save: 'Сохранить',
      told: /Телефон: 480600/,
      record: () => bank.get(Documents).get('1001', id),
      key: 'phone',
    };
  },
};

for (const [name, edit] of Object.entries(edited)) {
  test(`a colleague's correction of a ${name} is undone only by who knows of it`, async ({ page, bank }) => {
    const { key, record, save, told, url } = edit(bank);
    await logIn(page);
    await openInApp(page, url);
    await expect(page.getByRole('button', { name: save, exact: true })).toBeEnabled();
    const before = record()[key];
    record()[key] = '480600';
    await press(page, save);
    await expect(page.getByRole('dialog', { name: 'Данные уже изменили' })).toContainText(told);
    await press(page, 'Не сохранять');
    expect(record()[key]).toBe('480600');
    await pressAction(page, save);
    await press(page, 'Сохранить мои данные');
    await expect.poll(() => Number(record()[key] ?? 0)).toBe(Number(before ?? 0));
  });
}

test(
  'of two who edit the same letter, the second reads what the first has written',
  { tag: '@browser' },
  async ({ page, bank, colleague }) => {
    const documents = bank.get(Documents);
    const draft = { docType: 'mail2bank', caption: 'Справка', description: 'Просим справку.' };
    const { id } = documents.save('1004', draft);
    const edit = async (on: Page, login: string) => {
      await logIn(on, login, 'Zima2026!');
      await openInApp(on, `/cabinet/mail/drafts/${id}/update`);
      await expect(on.getByLabel('Тема')).toHaveValue('Справка');
    };
    await edit(page, 'orlova');
    await edit(colleague, 'belov');
    await colleague.getByLabel('Тема').fill('Справка для тендера');
    await press(colleague, 'Сохранить');
    await closeMessage(colleague, 'Сообщение создано');

    await page.getByLabel('Тема').fill('Справка об оборотах');
    await press(page, 'Сохранить');
    await expect(page.getByRole('dialog', { name: 'Данные уже изменили' })).toContainText(
      'Тема: Справка для тендера',
    );
    await press(page, 'Не сохранять');
    expect(documents.get('1004', id)['caption']).toBe('Справка для тендера');
    await pressAction(page, 'Сохранить');
    await press(page, 'Сохранить мои данные');
    await closeMessage(page, 'Сообщение создано');
    expect(documents.get('1004', id)['caption']).toBe('Справка об оборотах');
  },
);

test('a file that a colleague adds to an open letter goes out only once its writer knows', async ({
  page,
  bank,
}) => {
  const files = bank.get(Attachments);
  const letter = { docType: 'mail2bank', caption: 'Справка', description: 'Просим справку.' };
  const { id } = bank.get(Documents).save('1001', letter);
  files.add(id, new File(['1'], 'Устав.pdf'));
  await logIn(page);
  await openInApp(page, `/cabinet/mail/drafts/${id}/update`);
  await expect(page.getByText('Устав.pdf')).toBeVisible();
  const own = { name: 'Карточка.pdf', mimeType: 'application/pdf', buffer: Buffer.from('1') };
  await page.locator('input[type=file]').setInputFiles(own);
  files.add(id, new File(['1'], 'Договор.pdf'));
  await pressAction(page, 'Отправить');
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await closeMessage(page, /Теперь это: [^.]*, файл Договор\.pdf\. Проверьте/);
  expect(stateOf(bank.get(Documents).get('1001', id))).toEqual([0, 'new']);
  await expect(page.getByText('Договор.pdf')).toBeVisible();
  await pressAction(page, 'Отправить');
  await confirmBySms(page, bank);
  await closeMessage(page, 'отправлено');
});

for (const name of ['payment', 'payroll']) {
  test(`a form that has saved a ${name} still asks before it undoes a colleague's correction`, async ({
    page,
    bank,
  }) => {
    const { key, record, told, url } = edited[name](bank);
    const ways = page.getByRole('button', { name: 'SMS-подпись' });
    await logIn(page);
    await openInApp(page, url);
    // The second time nobody else has changed anything.
    for (let saves = 0; saves < 2; saves++) {
      await pressAction(page, 'Подписать и отправить');
      await expect(ways).toBeVisible();
      await pressEscape(page);
      await expect(ways).toBeHidden();
    }
    record()[key] = '480600';
    await pressAction(page, 'Подписать и отправить');
    await expect(page.getByRole('dialog', { name: 'Данные уже изменили' })).toContainText(told);
    await press(page, 'Не сохранять');
    expect(record()[key]).toBe('480600');
  });
}

test("a template whose name wasn't saved with its payment still asks before it undoes a colleague's correction", async ({
  page,
  bank,
}) => {
  const { key, record, save, told, url } = edited['template'](bank);
  await logIn(page);
  await openInApp(page, url);
  bank.disturb('POST rest/corp/template/modify', { answer: new Refusal('3024', 'Сервис занят').answer });
  // The second time nobody else has changed anything.
  for (let saves = 0; saves < 2; saves++) {
    await pressAction(page, save);
    await closeMessage(page, 'Сервис занят');
  }
  record()[key] = '480600';
  await pressAction(page, save);
  await expect(page.getByRole('dialog', { name: 'Данные уже изменили' })).toContainText(told);
  await press(page, 'Не сохранять');
  expect(record()[key]).toBe('480600');
});

test('a template asks nothing about a correction that its form has shown', async ({ page, bank }) => {
  const { key, record, save, url } = edited['template'](bank);
  await logIn(page);
  await openInApp(page, '/cabinet/template/list');
  await expect(page.getByRole('listitem').filter({ hasText: 'Связь и интернет' })).toContainText('3 990');
  record()[key] = 4990;
  await openInApp(page, url);
  const sum = page.getByLabel('Сумма перевода');
  await expect(sum).toHaveValue('4 990,00');
  await sum.press('ControlOrMeta+A');
  await sum.pressSequentially('5990');
  await press(page, save);
  await closeMessage(page, 'Изменения в шаблоне сохранены');
  expect(record()[key]).toBe(5990);
});

test("a colleague's correction isn't lost on the way to the form for another kind of payee", async ({
  page,
  bank,
}) => {
  const { taxOffice } = counterparties;
  const { id } = bank.get(Documents).save('1001', {
    docType: 'doc_platpor',
    accId: '2001',
    amount: 5000,
    docDate: isoDay(new Date()),
    description: 'Налог',
    corrType: 'NALOG',
    corrFullname: taxOffice.name,
    corrInn: taxOffice.inn,
    corrKpp: taxOffice.kpp,
    corrAccNumber: taxOffice.account,
    corrBankBik: taxOffice.bankBik,
    corrBankCorrAccount: taxOffice.bankCorrAccount,
    stat: '02',
    kbk: '18210102010011000110',
    okato: '45381000',
    ground: 'ТП',
    tax1: 'МС',
    tax2: '03',
    tax3: '2026',
    urgenttype: '5',
    uin: '0',
  });
  await logIn(page);
  await openInApp(page, `/cabinet/operations/payment-order-budget/nalog/update/${id}`);
  await expect(page.getByLabel('Сумма перевода')).toHaveValue('5 000,00');
  change(bank, id, { amount: 7000 });
  await choose(page, 'БИК', payeeBank);
  await choose(page, 'Номер счёта', otherPayment.corrAccNumber);
  await press(page, 'Перейти');
  await choose(page, 'Тип расчёта НДС', 'Без НДС');
  await pressAction(page, 'Сохранить');
  await expect(page.getByRole('dialog', { name: 'Данные уже изменили' })).toContainText(/Сумма: 7\s000,00/);
});

test('a payment that was deleted since the list was read has nothing left to press', async ({
  page,
  bank,
}) => {
  await logIn(page);
  const row = page.getByRole('button', { name: /Северный лес.*48 600/ });
  await expect(row).toBeVisible();
  bank.get(Documents).delete('1001', '490401');
  await row.click();
  await expect(page.getByText('Этого документа больше нет')).toBeVisible();
  await expect(page.getByRole('button', { name: /Повторить|Подписать/ })).toBeHidden();
});

test('a form whose document was deleted makes a new one of what was typed', async ({ page, bank }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/operations/payment-order-rub/update/490401');
  await page.getByLabel('Назначение платежа').fill('Оплата по счету 17');
  bank.get(Documents).delete('1001', '490401');
  await press(page, 'Сохранить');
  await press(page, 'Создать новый документ');
  await closeMessage(page, 'Платеж сохранен');
  const [made] = filed(bank, 'doc_platpor');
  expect(made['description']).toContain('Оплата по счету 17');
});

test('a new payment that is deleted before it is signed is made anew', async ({ page, bank }) => {
  await logIn(page);
  await payForest(page);
  await pressAction(page, 'Подписать и отправить');
  const way = page.getByRole('button', { name: 'SMS-подпись' });
  await expect(way).toBeVisible();
  bank.get(Documents).delete('1001', paymentsOf(bank)[0].id);
  await way.click();
  await closeMessage(page, 'Документ не найден');
  await pressAction(page, 'Подписать и отправить');
  await press(page, 'Создать новый документ');
  await confirmBySms(page, bank);
  await expect(page.getByText(sent)).toBeVisible();
  expect(states(bank)).toEqual(['for_send']);
});

test('a busy bank isn’t taken for a deleted document', async ({ page, bank }) => {
  await logIn(page);
  await openInApp(page, '/cabinet/operations/payment-order-rub/update/490401');
  await page.getByLabel('Назначение платежа').fill('Оплата по счету 17');
  const { answer } = new Refusal('3024', 'Сервис занят');
  const calm = bank.disturb('GET rest/corp/document/visual/byid', { answer });
  await press(page, 'Сохранить');
  await closeMessage(page, 'Сервис занят');
  calm();
  await pressAction(page, 'Сохранить');
  await closeMessage(page, 'Платеж сохранен');
  expect(filed(bank).filter(({ amount }) => amount === 48_600)).toHaveLength(1);
});
