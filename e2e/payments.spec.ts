import type { Page } from '@playwright/test';
import { Documents } from '../bank/core/documents.ts';
import { taxNumber } from '../bank/core/requisites.ts';
import { choose, press } from './controls.ts';
import { logIn } from './log-in.ts';
import { switchCompany } from './other.ts';
import {
  fillRest,
  open,
  openTaxes,
  payForest,
  paymentsOf,
  sent,
  signBySms,
  treasury,
  typePayee,
} from './pay.ts';
import { expect, test } from './test.ts';

test.beforeEach(async ({ page, bank }) => {
  test.slow();
  bank.get(Documents).processing = 1000;
  await logIn(page);
});

const customs = 'Межрегиональное операционное УФК (ФТС России)';

async function openDuties(page: Page): Promise<void> {
  await open(page, 'Бюджетный');
  await page.getByRole('link', { name: 'Таможенный' }).click();
  await choose(page, 'Наименование контрагента', customs);
  await page.getByLabel('Код (22)').fill('0');
}

async function payForLutik(page: Page): Promise<void> {
  await page.getByText('Оплата за третье лицо').click();
  await page.getByLabel('Наименование третьего лица').fill('ООО\n"Лютик"');
  await page.getByLabel('ИНН третьего лица').fill('7709543218');
  await page.getByLabel('КПП третьего лица').fill('770901001');
}

const payments: [name: string, payee: string, fill: (page: Page) => Promise<void>, order?: object][] = [
  [
    'somebody of the directory',
    'ООО "Северный лес"',
    payForest,
    { corrInn: '7802540116', description: 'Оплата по счету 17 В том числе НДС 22% 225.50 р.' },
  ],
  [
    'a new company',
    'ООО "Новая изба"',
    async (page) => {
      await open(page, 'Рублевый платёж');
      await typePayee(page, 'ООО "Новая изба"', taxNumber('770012345'), '40702');
      await fillRest(page);
    },
  ],
  [
    'a new sole trader',
    'ИП Гончар Илья Олегович',
    async (page) => {
      await open(page, 'Рублевый платёж');
      await typePayee(page, 'ИП Гончар Илья Олегович', taxNumber('7700123456'), '40802');
      await fillRest(page);
    },
  ],
  [
    'a new person',
    'Белова Мария Ильинична',
    async (page) => {
      await open(page, 'Рублевый платёж');
      await typePayee(page, 'Белова Мария Ильинична', taxNumber('7700123457'), '40817');
      await fillRest(page);
    },
  ],
  [
    'the tax office',
    treasury,
    async (page) => {
      await openTaxes(page);
      await fillRest(page);
    },
  ],
  [
    'customs',
    customs,
    async (page) => {
      await openDuties(page);
      await fillRest(page);
    },
  ],
  [
    'the taxes of somebody else',
    treasury,
    async (page) => {
      await openTaxes(page);
      await payForLutik(page);
      await fillRest(page);
    },
    {
      inn: '7709543218',
      payNalogCorr: 'true',
      description: '7709123453//770901001//ООО "Лютик"//Оплата по счету 17 НДС не облагается',
    },
  ],
  [
    'the customs duties of somebody else',
    customs,
    async (page) => {
      await openDuties(page);
      await payForLutik(page);
      await fillRest(page);
    },
    { inn: '7709543218', kpp: '770901001', stat: '06' },
  ],
  [
    'from a credit',
    'ООО "Северный лес"',
    async (page) => {
      await open(page, 'Рублевый платёж');
      await choose(page, 'Наименование контрагента', 'Северный лес');
      await choose(page, 'Номер счёта', '1107');
      await page.getByText('Оплатить из кредитных средств').click();
      await choose(page, 'Тип расчёта НДС', 'Без НДС');
      await choose(page, 'Кредитный договор', 'КЛ-2025/77');
      await fillRest(page);
    },
  ],
  [
    'another account of the company',
    'ООО "Ромашка"',
    async (page) => {
      await open(page, 'Между своими счетами');
      await choose(page, 'Откуда списать', '*4821');
      await choose(page, 'Куда зачислить:', '*0077');
      await page.getByLabel('Сумма перевода').fill('1250,50');
    },
  ],
];

for (const [name, payee, fill, order] of payments) {
  test(`pays ${name}, from an empty form to the history`, async ({ page, bank }) => {
    await fill(page);
    await signBySms(page, bank);
    await expect(page.getByText(sent)).toBeVisible();
    await press(page, 'Ок');
    await expect(page.getByRole('heading', { name: 'Платёж исполнен' })).toBeVisible();
    await press(page, 'Готово');
    await page.getByRole('tab', { name: 'История' }).click();
    await expect(page.getByRole('button', { name: `${payee} - 1 250,50₽ Исполнен` })).toBeVisible();
    await page.getByRole('tab', { name: 'Главная' }).click();
    // Borrowed money leaves the company's own alone.
    const balance = name === 'from a credit' ? '1 284 350,20' : '1 283 099,70';
    await expect(page.getByText(balance)).toBeVisible();
    expect(paymentsOf(bank)).toMatchObject([{ status: 'end', ...order }]);
  });
}

test('a company with one account reads why it cannot transfer between its own', async ({ page }) => {
  await switchCompany(page, 'ИП Иванова');
  await open(page, 'Между своими счетами');
  await expect(page.getByText('Для перевода нужны два рублёвых счета.')).toBeVisible();
});
