import { Documents } from '../bank/core/documents.ts';
import { Templates } from '../bank/templates/templates.ts';
import { choose, press, pressAction, shown } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { fillRest, payForest, paymentsOf, signBySms, states } from './pay.ts';
import { confirmBySms } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

test.beforeEach(({ bank }) => {
  test.slow();
  bank.get(Documents).processing = 0;
});

test('a bank that asks for more gets the KPP, the withheld amount and the consent', async ({
  page,
  bank,
}) => {
  const form = { additionalKpp: true, showExecDocAmount: true, noAgreeExtraConditions: false };
  await startWithSettings(page, { paymentOrder: { form } });
  await logIn(page);
  await payForest(page);
  await choose(page, 'КПП плательщика', '502445001');
  await page.getByRole('button', { name: 'Дополнительно' }).press('Enter');
  await choose(page, 'Код вида дохода (Наз.пл. (20))', '1');
  await page.getByLabel('Сумма, взысканная по исполнительным документам').fill('200,5');
  await page.getByRole('checkbox', { name: 'Согласен с платежом в послеоперационное время' }).press('Space');
  await expect(page.getByRole('link', { name: 'Тарифы' })).toBeVisible();
  await pressAction(page, 'Сохранить');

  await expect(page).toHaveURL(/payment-order\/info/);
  expect(paymentsOf(bank)).toMatchObject([
    {
      kpp: '502445001',
      acceptCli: 'true',
      description: 'Оплата по счету 17 В том числе НДС 22% 225.50 р. //ВЗС//200-50//',
    },
  ]);
});

test('a bank that takes no consent for granted is given it', async ({ page, bank }) => {
  await startWithSettings(page, { document: { basic: { transferAgreeRulesValue: false } } });
  await logIn(page);
  const agree = page.getByRole('checkbox', { name: 'Согласен с условиями' });
  await payForest(page);
  await expect(page.getByRole('button', { name: 'Подписать и отправить' })).toBeDisabled();
  await agree.press('Space');
  await signBySms(page, bank);
  await expect(page).toHaveURL(/payment-order\/info/);

  await openInApp(page, '/cabinet/operations/my-accounts?amount=1250.5');
  await choose(page, 'Откуда списать', '*4821');
  await choose(page, 'Куда зачислить:', '*0077');
  await agree.press('Space');
  await signBySms(page, bank);
  await expect.poll(() => states(bank)).toEqual(['end', 'end']);
  expect(paymentsOf(bank).map(({ agreeRules }) => `${agreeRules}`)).toEqual(['true', 'true']);
});

test('a bank that has payments signed first gets a button for it, and no caption breaks inside a word', async ({
  page,
  bank,
}) => {
  const btnActionsCanSign = ['save_and_sign', 'sign_without_send', 'only_save'];
  await startWithSettings(page, { document: { basic: { btnActionsCanSign } } });
  await logIn(page);
  await payForest(page);
  for (const width of [320, 390]) {
    await page.setViewportSize({ width, height: 844 });
    const lines = await page.locator('[page-fixed-footer-footer]').evaluate((footer) => {
      const texts = document.createTreeWalker(footer, NodeFilter.SHOW_TEXT);
      const found: [word: string, lines: number][] = [];
      for (let node = texts.nextNode(); node; node = texts.nextNode()) {
        for (const { 0: word, index } of node.textContent!.matchAll(/\S+/g)) {
          const range = document.createRange();
          range.setStart(node, index);
          range.setEnd(node, index + word.length);
          found.push([word, range.getClientRects().length]);
        }
      }
      return found;
    });
    expect(lines).toContainEqual(['Сохранить', 1]);
    expect(lines.filter(([, count]) => count !== 1)).toEqual([]);
  }
  await pressAction(page, 'Подписать');
  await confirmBySms(page, bank);
  await expect(page).toHaveURL(/payment-order\/info/);
  expect(paymentsOf(bank)).toMatchObject([{ signStatus: 2, status: 'new' }]);
});

test('a bank that has one button for payments, and none from a credit, gets what its user changed', async ({
  page,
  bank,
}) => {
  await startWithSettings(page, {
    document: { basic: { btnActionsCanSign: 'sign_and_send' } },
    history: { basic: { documentTypes: 'doc_platpor' } },
    paymentOrder: { form: { usePaymentByCredit: false } },
  });
  await logIn(page);
  await openInApp(page, '/cabinet/operations/payment-order/info/490401');
  await press(page, 'Редактировать');
  await page.getByLabel('Назначение платежа').fill('Оплата по счету 18');
  await pressAction(page, 'Оплатить');
  await confirmBySms(page, bank);
  await expect
    .poll(() => filed(bank).find(({ id }) => id === '490401'))
    .toMatchObject({ status: 'end', description: expect.stringContaining('Оплата по счету 18') });
  // Both payments have this button: one has to be there before the other is opened, and gone when it is pressed.
  await expect(page.getByRole('button', { name: 'Повторить операцию' })).toBeVisible();

  const fromCredit = filed(bank).find(({ creditContractNum }) => creditContractNum)!;
  await openInApp(page, `/cabinet/operations/payment-order/info/${fromCredit.id}`);
  await expect(shown(page, `${fromCredit.description}`)).toBeVisible();
  await press(page, 'Повторить операцию');
  await expect(page.getByText('Это оплата из кредитных средств, а она сейчас недоступна.')).toBeVisible();
});

test('money goes to a deposit, and has a receipt, where the bank allows it', async ({ page, bank }) => {
  await startWithSettings(page, {
    paymentOrder: { form: { addDepositsSelfPayment: true } },
    history: { historyList: { documentActions: { show_receipt: { title: 'Квитанция', enabled: true } } } },
  });
  await logIn(page);
  await openInApp(page, '/cabinet/operations/my-accounts?tgtId=4001&amount=1250.5');
  await choose(page, 'Откуда списать', '*4821');
  await signBySms(page, bank);

  await expect.poll(() => states(bank)).toEqual(['end']);
  expect(paymentsOf(bank)).toMatchObject([{ corrAccId: '4001' }]);
  await expect(page.getByRole('button', { name: 'Квитанция' })).toBeVisible();
});

test('the classic form keeps what was typed over its switch, and templates then open in it', async ({
  page,
  bank,
}) => {
  await logIn(page);
  await openInApp(page, '/cabinet/kit/payment-order');
  await choose(page, 'Наименование контрагента', 'Северный лес');
  await choose(page, 'Номер счёта', '1107');
  await fillRest(page);
  const [number, classic] = [
    page.getByLabel('Номер ПП (3)'),
    page.getByRole('switch', { name: 'Классическая форма' }),
  ];
  await number.fill('41');
  await classic.press('Space');
  await expect(number).toBeHidden();
  await classic.press('Space');
  await expect(number).toHaveValue('41');
  await expect(page.getByLabel('Назначение платежа')).toHaveValue('Оплата по счету 17');

  await openInApp(page, '/cabinet/template/create/payment-order-rub');
  await expect(classic).toBeHidden();
  await choose(page, 'Наименование контрагента', 'Северный лес');
  await choose(page, 'Номер счёта', '1107');
  await fillRest(page);
  await choose(page, 'Тип расчёта НДС', 'Без НДС');
  await page.getByLabel('Тип платежа (110)').fill('1');
  await page.getByLabel('Название шаблона').fill('Доски');
  await pressAction(page, 'Сохранить');

  await expect(page).toHaveURL(/template\/list/);
  expect(JSON.stringify(bank.get(Templates).of('1001'))).toContain('"paymentCode":"1"');
});

test('on a small phone the unfolded part of a form begins below the bar', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await logIn(page);
  await openInApp(page, '/cabinet/operations/payment-order-rub');
  const title = page.getByRole('button', { name: 'Дополнительно' });
  await title.click();
  await expect(page.getByLabel('Код (22)')).toBeVisible();
  const bar = await page.locator('vn-navbar').last().boundingBox();
  await expect.poll(async () => (await title.boundingBox())!.y).toBeLessThan(100);
  await page.waitForTimeout(500);
  expect((await title.boundingBox())!.y).toBeGreaterThan(bar!.y + 50);
});
