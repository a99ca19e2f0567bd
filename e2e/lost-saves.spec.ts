import type { Locator, Page } from '@playwright/test';
import type { RunningBank } from '../bank/server.ts';
import { choose, press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { enterCabinet, logIn, logInAgain, openInApp } from './log-in.ts';
import { loseAnswer } from './lose-answer.ts';
import { startWithSettings } from './settings-layer.ts';
import { closeMessage } from './other.ts';
import { codeField, confirmBySms, leaveFor, logInOnPhone, onPhone, typeCode, typePin } from './phone.ts';
import { expect, test } from './test.ts';

/** A form as quickly filled as can be. */
interface Form {
  /** Below /cabinet; the name of a kind stands for the id of its newest document. */
  address: string;
  /** Where the bank takes it, below rest/corp. */
  route: string;
  fill?(page: Page): Promise<unknown>;
  /** The way into it from its address. */
  begin?(page: Page): Promise<unknown>;
  /** Where its documents lie, if not in the history. */
  place?: string;
  /** For a form that has more than one button to press. */
  send?(page: Page): Promise<unknown>;
}

const ownTransfer = (target: string): Form => ({
  address: `operations/my-accounts?amount=100&tgtId=${target}`,
  route: 'velk/document/create',
  fill: (page) => choose(page, 'Откуда списать', '*4821'),
});

/** No two that follow each other share an address, or the page would stay. */
const payments: Record<string, Form> = {
  'a payment': {
    address: 'operations/payment-order-rub/repeat/<doc_platpor>',
    route: 'velk/document/create',
  },
  'a transfer to an own account': ownTransfer('2002'),
  'a payment abroad': {
    address: 'operations/payment-order-curr/repeat/<doc_platpor_curr>',
    route: 'curr/transfer',
  },
  'a transfer to an own deposit': ownTransfer('4001'),
  'a purchase of currency': { address: 'currency-exchange/buy/repeat/<doc_currbuy>', route: 'curr/buy' },
  'a sale of currency': {
    address: 'currency-exchange/sell',
    route: 'curr/sell',
    fill: async (page) => {
      await choose(page, 'Валюта', 'USD');
      await choose(page, 'Счёт списания', 'долларах');
      await choose(page, 'Счёт зачисления', '*4821');
      await page.getByLabel('ФИО ответственного лица').fill('Иванова Анна');
      await page.getByLabel('Номер телефона ответственного лица').fill('9161234567');
      await page.getByLabel('Сумма в валюте').fill('200');
    },
  },
  'a transfer to the salary account': {
    ...ownTransfer('2011'),
    fill: async (page) => {
      await choose(page, 'Откуда списать', '*4821');
      await choose(page, 'Вид платежа', 'Зарплата');
    },
  },
  'a payroll': {
    address: 'salary-project/create-payroll/<payroll>',
    route: 'velk/request/payroll',
    place: 'в зарплатном проекте',
  },
  'a deposit': {
    address: 'deposit/create/31',
    route: 'velk/request/open_deposit',
    place: 'в заявках',
    fill: async (page) => {
      await choose(page, 'Откуда списать', '4821');
      for (const name of ['Выплата средств', 'Выплата процентов']) {
        await page.getByRole('group', { name }).getByRole('combobox').click();
        await page.getByRole('dialog').getByRole('option', { name: '4821' }).click();
        await expect(page.getByRole('dialog')).toBeHidden();
      }
    },
  },
  'an early repayment': {
    address: 'credit/6001/claim/early/1',
    route: 'velk/request/close_credit',
    place: 'в заявках',
    fill: (page) => page.getByLabel('Сумма частичного погашения').fill('150,50'),
  },
};

const requests: Record<string, Form> = {
  'a letter': { address: 'mail/outbox/<mail2bank>/copy', route: 'mail2bank', place: 'в сообщениях' },
  'a transit order': {
    address: 'currency-control/transit/repeat/<doc_transit_pay_doc>',
    route: 'curr/transit',
    place: 'в валютном контроле',
  },
  'a certificate of documents': {
    address: 'currency-control/conf/repeat/<inq_conf_181>',
    route: 'curr/conf_181',
    place: 'в валютном контроле',
  },
  'a certificate of operations': {
    address: 'currency-control/curr/repeat/<inq_curr_181>',
    route: 'curr/inquiry_181',
    place: 'в валютном контроле',
  },
  'a change of a contract': {
    address: 'currency-control/renew/repeat/<dealpass_renew_181>',
    route: 'curr/dp_renew_181',
    place: 'в валютном контроле',
  },
  'the blocking of a card': {
    address: 'account/2006/card/3001/claims/block_card',
    route: 'velk/request/lock_card_ul',
    place: 'в заявках',
    fill: async (page) => {
      await choose(page, 'Причина блокировки', 'Утрата карты');
      await page.getByLabel('Время утраты').fill('0000');
      await page.getByLabel('Место и обстоятельство утраты').fill('В такси');
      await page.getByLabel('Номер телефона').fill('9123456789');
      await page.getByRole('checkbox', { name: 'Я соглашаюсь' }).check();
    },
  },
  'the unblocking of a card': {
    address: 'account/2006/card/3002/claims/unblock_card',
    route: 'velk/request_unlock_card_ul',
    place: 'в заявках',
    fill: async (page) => {
      await page.getByText('Неверный ввод ПИН-кода').click();
      await page.getByText('Я соглашаюсь').click();
    },
  },
  'a limit of a card': {
    address: 'account/2006/card/3001/limits',
    route: 'velk/request/change_limit',
    place: 'в заявках',
    fill: async (page) => {
      const field = page.getByRole('region', { name: 'Наличные в день' }).getByRole('textbox');
      await field.fill('70000');
      await field.blur();
    },
    send: async (page) => {
      await press(page, 'Сохранить');
      const consent = page.getByRole('checkbox', { name: 'С условиями изменения лимитов согласен' });
      await consent.check();
      await press(page, 'Подписать');
    },
  },
  'a credit': {
    address: 'credit/create/71',
    route: 'velk/request/open_credit',
    place: 'в заявках',
    fill: async (page) => {
      await page.getByLabel('Хочу взять').fill('500000');
      await page.getByLabel('Количество месяцев').fill('21');
      await page.getByLabel('Номер телефона').fill('9121234589');
      await page.getByText('Согласен на запрос кредитной истории').click();
    },
  },
};

function sendButton(page: Page): Locator {
  const name = /^(Подписать и отправить|Отправить|Отправить заявку|Открыть)$/;
  return page.getByRole('button', { name }).filter({ visible: true });
}

const payrollOfFile: Form = {
  address: 'salary-project/history',
  route: 'velk/request/payroll',
  begin: async (page) => {
    await press(page, 'Новая ведомость');
    await page.getByLabel('Загрузить в формате 1С').setInputFiles('bank/salary/samples/payroll.xml');
    await closeMessage(page, 'завершена.');
  },
};

/** Opens it in the cabinet. */
function openForm(page: Page, bank: RunningBank, { address }: Form): Promise<void> {
  return openInApp(page, `/cabinet/${address.replace(/<(\w+)>/, (_, kind) => filed(bank, kind)[0].id)}`);
}

/** Sends a form whose first answer is lost, up to its signing. */
async function sendTwice(page: Page, bank: RunningBank, form: Form): Promise<void> {
  const { route, place = 'в истории', fill, send } = form;
  const save = () => (send ? send(page) : sendButton(page).click());
  const earlier = filed(bank).map(({ id }) => id);
  // Nobody is as fast as a test: what the bank has already must be known before the first save.
  const known = page.waitForResponse((answer) => answer.url().includes('visual/fordates') && answer.ok());
  await openForm(page, bank, form);
  await fill?.(page);
  await known;
  if (!send) {
    await expect(sendButton(page)).toBeEnabled();
  }
  await loseAnswer(page, bank, route, save);
  await expect(page.getByRole('button', { name: 'SMS-подпись' })).toBeVisible();
  expect(filed(bank).filter(({ id }) => !earlier.includes(id))).toHaveLength(1);
  await page.getByRole('dialog').getByRole('button', { name: 'Закрыть', exact: true }).click();
  await closeMessage(page, `Документ остался ${place}`);
  // Or this form would be taken for the next one.
  await openInApp(page, '/cabinet');
  await expect(sendButton(page)).toBeHidden();
}

/** Sends a form up to the code for its signature. */
async function askForCode(page: Page, bank: RunningBank, form: Form): Promise<void> {
  await openForm(page, bank, form);
  await form.begin?.(page);
  await sendButton(page).click();
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await expect(codeField(page)).toBeEditable();
}

// For the phone it is another day than for the bank.
test.use({ timezoneId: 'Pacific/Pago_Pago' });

for (const [name, forms] of Object.entries({ payments, requests })) {
  test(`a lost answer files none of the ${name} twice`, async ({ page, bank }) => {
    test.slow();
    await startWithSettings(page, { paymentOrder: { form: { addDepositsSelfPayment: true } } });
    await logIn(page);
    await expect(page.getByText('Все операции')).toBeVisible();
    for (const [kind, form] of Object.entries(forms)) {
      await test.step(kind, () => sendTwice(page, bank, form));
    }
  });
}

for (const kind of ['a payment', 'a payroll']) {
  test(`${kind} isn't made twice when the phone ends the app while the code is looked up`, async ({
    page,
    bank,
  }) => {
    const form = payments[kind];
    const earlier = filed(bank).map(({ id }) => id);
    await logIn(page);
    await askForCode(page, bank, form);

    await logInAgain(page, 'ivanova');
    await openForm(page, bank, form);
    await sendButton(page).click();
    await expect(page.getByRole('dialog', { name: 'Документ уже ждёт подписи' })).toBeVisible();
    await press(page, 'Это он, продолжить');
    await confirmBySms(page, bank);
    await closeMessage(page, 'подписан и отправлен в банк.');
    const made = filed(bank).filter(({ id }) => !earlier.includes(id));
    expect(made).toMatchObject([{ signStatus: 2 }]);
  });
}

for (const [kind, info] of [
  ['a payment', 'documents/document-info/qorsaul/doc_platpor'],
  ['a payroll', 'salary-project/payroll-info'],
]) {
  test(`${kind} goes out once when the phone ends the app after the code was typed`, async ({
    page,
    bank,
  }) => {
    const form = payments[kind];
    const question = page.getByRole('dialog', { name: 'Документ уже у банка?' });
    const loseApp = async (route: string, status: string) => {
      bank.disturb(route, { afterwards: true, delay: 20_000, times: 1 });
      await typeCode(page, bank);
      await expect.poll(() => filed(bank)[0]).toMatchObject({ signStatus: 2, status });
      await logInAgain(page, 'ivanova');
      await openForm(page, bank, form);
      await sendButton(page).click();
    };

    await logIn(page);
    await askForCode(page, bank, form);
    await loseApp('POST rest/corp/document/sign/v2', 'new');
    const advice = `не отправлен в банк: если это он, отправьте его ${form.place ?? 'в истории'}.`;
    await expect(question).toContainText(advice);
    await question.getByRole('button', { name: 'Отмена' }).click();
    await openInApp(page, `/cabinet/${info}/${filed(bank)[0].id}`);
    await press(page, 'Отправить');
    await closeMessage(page, 'Документ отправлен');

    // The next one is made on purpose.
    await askForCode(page, bank, form);
    await loseApp('PUT rest/corp/document/send', 'for_send');
    await expect(question).toContainText('Уже подписан: если это он, второй не нужен.');
  });
}

for (const [kind, form, advice] of [
  ['a payment', payments['a payment'], 'Уже подписан: если это он, второй не нужен.'],
  [
    'a payroll of a file',
    payrollOfFile,
    'Уже подписан. Если это он, удалите новый: тот ждёт подписи в зарплатном проекте.',
  ],
] as const) {
  test(`the end of ${kind} waits for a user in another app, and isn't forgotten with the app`, async ({
    page,
    bank,
  }) => {
    const send = async () => {
      await askForCode(page, bank, form);
      bank.disturb('PUT rest/corp/document/send', { delay: 500, times: 1 });
      const sending = page.waitForRequest(/document\/send/);
      await typeCode(page, bank);
      await sending;
      await onPhone(page, (phone) => phone.pause());
      await expect(page.getByText(/отправлен в банк\.$/)).toBeAttached();
    };
    await page.clock.install();
    await logInOnPhone(page, bank);
    await send();
    await leaveFor(page, 30);
    await typePin(page, '01234');
    await closeMessage(page, 'отправлен в банк.');

    await send();
    await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + 10 * 24 * 60 * 60 * 1000);
    await page.goto('/');
    await typePin(page, '01234');
    await enterCabinet(page);
    await openForm(page, bank, form);
    await form.begin?.(page);
    await sendButton(page).click();
    const question = page.getByRole('dialog', { name: 'Документ уже у банка?' });
    await expect(question).toContainText(advice);
    await expect(question.getByRole('region')).toHaveCount(1);
  });
}

test(
  'who signs, saves on purpose or gives up is asked nothing, and neither is another tab meanwhile',
  { tag: '@browser' },
  async ({ bank, context, page }) => {
    const form = payments['a payment'];
    const other = await context.newPage();
    for (const tab of [page, other]) {
      await logIn(tab);
      await openForm(tab, bank, form);
    }
    const sms = page.getByRole('button', { name: 'SMS-подпись' });
    await sendButton(page).click();
    await sms.click();
    await sendButton(other).click();
    await confirmBySms(other, bank);
    await closeMessage(other, 'подписан и отправлен в банк.');
    await page.getByRole('dialog').getByRole('button', { name: 'Закрыть', exact: true }).click();
    await pressAction(page, 'Сохранить');
    await closeMessage(page, /сохранен/i);

    await logInAgain(page, 'ivanova');
    await openForm(page, bank, form);
    await sendButton(page).click();
    await expect(sms).toBeVisible();
  },
);
