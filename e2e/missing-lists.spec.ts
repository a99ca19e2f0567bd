import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import type { RunningBank } from '../bank/server.ts';
import { press, shown } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { payForest, sent, signBySms } from './pay.ts';
import { confirmBySms } from './phone.ts';
import { expect, test } from './test.ts';

interface Road {
  /** What the bank doesn't answer, and the road can do without. */
  without: string[];
  go: (page: Page, bank: RunningBank) => Promise<void>;
}

const dictionary = (name: string) => `public/json?service=${name}`;
const credits = ['rest/corp/credit', 'rest/corp/velk/credit_line'];
const payees = 'rest/corp/document/visual/list?doc_module=qorsafl&doc_type=client_corr';
const ofOrders = [...credits, dictionary('revenue_type_code')];

async function seeField(page: Page, address: string, label: string): Promise<void> {
  await openInApp(page, `/cabinet/${address}`);
  await expect(page.getByLabel(label).first(), address).toBeVisible();
}

const roads: Record<string, Road> = {
  'a payment in rubles and its signature': {
    without: [
      ...ofOrders,
      dictionary('ru_rko_urgent_type'),
      dictionary('ru_rko_send_type'),
      'rest/corp/crypto/link',
    ],
    go: async (page, bank) => {
      await payForest(page);
      await expect(page.getByText('Оплатить из кредитных средств')).toHaveCount(0);
      await signBySms(page, bank);
      await expect(page.getByText(sent)).toBeVisible();
    },
  },
  'taxes and customs': {
    without: [...ofOrders, payees],
    go: async (page) => {
      await seeField(page, 'operations/payment-order-budget/nalog', 'Сумма перевода');
      await seeField(page, 'operations/payment-order-budget/tamozh', 'Сумма перевода');
    },
  },
  'a transfer between own accounts': {
    without: [...ofOrders, dictionary('ru_rko_nds_type')],
    go: async (page, bank) => {
      await seeField(page, 'operations/my-accounts', 'Куда зачислить:');
      const saved = () => filed(bank).find(({ id }) => id === '490401')!;
      const { ndsTypeId } = Object.assign(saved(), { corrType: 'SELF', corrAccId: '2002' });
      await openInApp(page, '/cabinet/operations/my-accounts/update/490401');
      await press(page, 'Сохранить');
      await closeMessage(page, 'Платеж сохранен');
      expect(saved()).toMatchObject({ corrType: 'SELF', ndsTypeId });
    },
  },
  'the recall of a payment': {
    without: ['rest/corp/document/visual/fordates'],
    go: async (page, bank) => {
      const documents = bank.get(Documents);
      documents.processing = 300_000;
      documents.sign('1001', '490401');
      documents.send('1001', '490401');
      await openInApp(page, '/cabinet/documents/document-info/qorsaul/doc_platpor/490401');
      await press(page, 'Отменить операцию');
      bank.disturb('GET rest/corp/document/visual/byid', { answer: new Answer(500) });
      await page.getByLabel('Причина отзыва').fill('Ошибка в сумме');
      await press(page, 'Отправить');
      await confirmBySms(page, bank);
      await expect(page.getByText('Запрос успешно отправлен')).toBeVisible();
    },
  },
  'payrolls, new and old': {
    without: [
      dictionary('codes_2ndfl'),
      dictionary('revenue_type_code'),
      'rest/corp/client_info/employee',
      'rest/corp/velk/salary_accounts',
    ],
    go: async (page, bank) => {
      await openInApp(page, '/cabinet/salary-project/employees');
      await shown(page, 'Белова Мария').click();
      await press(page, 'Выплатить зарплату');
      await page.locator('salary-project-create-payroll-line').getByLabel('Сумма').fill('100,10');
      await signBySms(page, bank);
      await closeMessage(page, 'Документ подписан и отправлен в банк.');

      const old = filed(bank).find(({ docType, status }) => docType === 'payroll' && status === 'new')!;
      await openInApp(page, `/cabinet/salary-project/update-payroll/${old.id}`);
      await expect(shown(page, 'Код вида дохода: 1').first()).toBeVisible();
    },
  },
  'a deposit': {
    without: [dictionary('banks_ru')],
    go: (page) => seeField(page, 'deposit/create/31', 'Откуда списать'),
  },
  'a card, its requisites, its switch and its block': {
    without: ['rest/corp/account'],
    go: async (page) => {
      const card = '/cabinet/account/2006/card/3001';
      await openInApp(page, `${card}/about`);
      await expect(shown(page, 'Активна')).toBeVisible();
      await openInApp(page, `${card}/requisites`);
      await expect(shown(page, 'Срок действия')).toBeVisible();
      await openInApp(page, `${card}/settings`);
      await expect(page.getByLabel('MIR Accept')).toBeVisible();
      await seeField(page, 'account/2006/card/3001/claims/block_card', 'Причина блокировки');
    },
  },
};

for (const [road, { without, go }] of Object.entries(roads)) {
  test(`open without what they can do without: ${road}`, async ({ page, bank }) => {
    const failed: string[] = [];
    page.on('response', (answer) => answer.status() === 500 && failed.push(answer.url()));
    without.forEach((route) => bank.disturb(`GET ${route}`, { answer: new Answer(500) }));
    await logIn(page);
    await go(page, bank);
    expect(without.filter((route) => !failed.some((url) => url.includes(route)))).toEqual([]);
  });
}
