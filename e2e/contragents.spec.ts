import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { counterparties } from '../bank/core/counterparties.ts';
import { accountNumber, taxNumber } from '../bank/core/requisites.ts';
import type { RunningBank } from '../bank/server.ts';
import { choose, press } from './controls.ts';
import { countDrawn, crowds } from './crowds.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage, saveForOtherCompany } from './other.ts';
import { fillRest, payeeBank, sent, signBySms } from './pay.ts';
import { expect, test } from './test.ts';

const { customs, forest, forestNursery, landlord } = counterparties;
const saving = 'POST rest/corp/dic/corr/v2';
// The bank doesn't always name a code.
const refusal = new Answer(200, { errorText: 'Справочник закрыт' });

const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
const row = (page: Page, name: string) => page.locator('contragent-list-item', { hasText: name });
const stored = (bank: RunningBank, inn?: string) =>
  filed(bank).filter((entry) => entry.docType === 'client_corr' && entry['inn'] === inn);

async function openDirectory(page: Page): Promise<void> {
  await logIn(page);
  await crowds.counterparties.open(page);
}

async function fill(page: Page, values: Record<string, string>, account: string): Promise<void> {
  for (const [name, value] of Object.entries(values)) {
    await field(page, name).fill(value);
  }
  await field(page, 'Номер счёта').fill(accountNumber(account, '810', '77', payeeBank));
  await choose(page, 'БИК банка', payeeBank);
}

test.beforeEach(() => test.slow());

// The keyboards of phones put a blank behind a word.
const kinds: [tab: string, name: string, account: string, values: Record<string, string>][] = [
  [
    'Юр. лицо',
    'ООО "Изба"',
    '40702',
    { Наименование: 'ООО «Изба» ', ИНН: taxNumber('770012345'), КПП: '770001001' },
  ],
  ['ИП', 'ИП Гончар Илья', '40802', { Фамилия: 'Гончар ', Имя: 'Илья ', ИНН: taxNumber('7700123456') }],
  ['Физ. лицо', 'Белова Мария', '40817', { Фамилия: 'Белова ', Имя: 'Мария ', ИНН: taxNumber('7700123457') }],
];

for (const [tab, name, account, values] of kinds) {
  test(`"${tab}" is added, checked, edited, paid and deleted`, async ({ page, bank }) => {
    await openDirectory(page);
    await press(page, 'Новый контрагент');
    await press(page, tab);
    await fill(page, values, account);
    await expect(page.locator('contragent-check-rating')).toContainText(/адежный|внимания/);
    await page.getByRole('button', { name: 'Сохранить' }).dblclick();
    await closeMessage(page, 'Контрагент успешно создан');
    await expect(page.getByRole('heading', { name })).toBeVisible();
    expect(stored(bank, values['ИНН'])).toMatchObject([{ fullname: name }]);
    const details = new URL(page.url()).pathname;

    await press(page, 'Действия');
    await press(page, 'Редактировать');
    await field(page, 'Email').fill('mail@izba.example');
    await press(page, 'Сохранить');
    await closeMessage(page, 'Контрагент успешно обновлен');
    await expect(page.locator('contragent-detail-layout')).toContainText('mail@izba.example');

    await press(page, 'Создать платеж');
    await choose(page, 'Тип расчёта НДС', 'Без НДС');
    await fillRest(page);
    await signBySms(page, bank);
    await closeMessage(page, sent);
    await expect(page).not.toHaveURL(/rub-contragent/);

    await openInApp(page, details);
    await press(page, 'История операций');
    const operations = page.locator('contragent-history vn-history-item');
    await expect(operations).toHaveCount(1);
    await expect(operations).toContainText(name);

    await page.locator('contragent-history').getByRole('button', { name: 'Назад' }).click();
    await expect(page.locator('contragent-history')).toHaveCount(0);
    await press(page, 'Действия');
    await press(page, 'Удалить');
    await press(page, 'Да');
    await closeMessage(page, 'Контрагент успешно удалён');
    await expect(row(page, forest.name)).toBeVisible();
    await expect(row(page, name)).toHaveCount(0);
  });
}

test('a duplicate leads to the one that is there, and a refused deletion stays on its page', async ({
  page,
  bank,
}) => {
  await openDirectory(page);
  await press(page, 'Новый контрагент');
  await fill(page, { Наименование: 'Аренда', ИНН: landlord.inn!, КПП: landlord.kpp! }, '40702');
  await saveForOtherCompany(page, bank);
  await press(page, 'Сохранить');
  await press(page, 'Перейти к созданному контрагенту');
  await expect(page.getByRole('heading', { name: landlord.name })).toBeVisible();
  await expect(page.locator('contragent-edit')).toHaveCount(0);
  expect(stored(bank, landlord.inn)).toHaveLength(1);

  bank.disturb('DELETE rest/corp/delete', { answer: refusal });
  await press(page, 'Действия');
  await press(page, 'Удалить');
  await press(page, 'Да');
  await closeMessage(page, `${landlord.name}. Справочник закрыт`);
  await expect(page).toHaveURL(/detail$/);
});

test('who has left the form hears what was refused, and still gets to the one that is there', async ({
  page,
  bank,
}) => {
  const leave = () => page.getByRole('button', { name: 'Назад' }).last().click();
  await openDirectory(page);
  await press(page, 'Новый контрагент');
  await fill(page, { Наименование: 'Аренда', ИНН: landlord.inn!, КПП: landlord.kpp! }, '40702');
  bank.disturb('GET rest/corp/company', { delay: 1000, times: 1 });
  await press(page, 'Сохранить');
  await leave();
  await press(page, 'Перейти к созданному контрагенту');
  await expect(page.getByRole('heading', { name: landlord.name })).toBeVisible();

  await press(page, 'Действия');
  await press(page, 'Редактировать');
  await field(page, 'Email').fill('mail@izba.example');
  bank.disturb(saving, { answer: refusal, delay: 1000 });
  await press(page, 'Сохранить');
  await leave();
  await closeMessage(page, /Контрагент не сохранён .*\. Справочник закрыт/);
  await leave();
  await expect(row(page, forest.name)).toBeVisible();
});

test('an account is added and removed, and the one that is chosen is paid', async ({ page, bank }) => {
  await openDirectory(page);
  await row(page, forest.name).getByRole('button').first().click();
  await press(page, 'Добавить счёт');
  const added = page.getByRole('group', { name: 'Реквизиты счёта 3' });
  await expect(added).toBeInViewport();
  await added.getByRole('textbox').fill(forest.account);
  await expect(page.getByText('Счет уже добавлен').first()).toBeVisible();
  await press(page, 'Удалить счёт 3');
  bank.disturb(saving, { answer: refusal, delay: 1000, times: 1 });
  await press(page, 'Сохранить');
  // What is typed now would be lost.
  await expect(page.locator('contragent-edit')).toHaveAttribute('inert');
  await closeMessage(page, 'Справочник закрыт');
  await press(page, 'Сохранить');
  await closeMessage(page, 'Контрагент успешно обновлен');
  expect(stored(bank, forest.inn)[0]['accList']).toMatchObject([{ corrAccPrimary: true }, {}]);

  await press(page, 'Создать платеж');
  await expect(page.getByRole('combobox', { name: 'Номер счёта' })).toHaveText('');
  await press(page, 'Назад');
  await press(page, 'О контрагенте');
  await page.getByRole('button', { name: 'Создать платёж' }).nth(1).click();
  await expect(page).toHaveURL(new RegExp(`payment-order-rub-contragent/\\d+/${forestNursery.account}$`));
});

test('customs are paid in their own form, with their ground and office', async ({ page }) => {
  await openDirectory(page);
  await row(page, customs.name).getByRole('button').first().click();
  await press(page, 'Создать платеж');
  await expect(page.getByRole('link', { name: 'Таможенный' })).toHaveAttribute('aria-current', 'page');
  await press(page, 'Изменить');
  await expect(page.getByRole('combobox', { name: 'Основание платежа' })).toContainText('00');
  await expect(field(page, 'Таможенный орган (107)')).toHaveValue('10000010');
});

test('a check by INN can be repeated after a failure, and adds the counterparty once', async ({
  page,
  bank,
}) => {
  const inn = taxNumber('770012345');
  await openDirectory(page);
  await press(page, 'Проверить контрагента');
  const asking = `GET /moedelo-api/office/api/v1/contragent/${inn}`;
  await page.getByPlaceholder('Введите ИНН контрагента').fill(inn);
  bank.disturb(asking, { answer: new Answer(404), times: 1 });
  await press(page, 'Проверить');
  await expect(page.getByText('Контрагенты не найдены')).toBeVisible();
  const restore = bank.disturb(asking, { drop: true });
  await press(page, 'Проверить');
  await expect(page.getByText('Произошла ошибка')).toBeVisible();
  restore();
  await press(page, 'Проверить');

  bank.disturb(saving, { answer: refusal, times: 1 });
  await press(page, 'Добавить');
  await closeMessage(page, 'Справочник закрыт');
  bank.disturb(saving, { delay: 500 });
  await page.getByRole('button', { name: 'Добавить', exact: true }).dblclick();
  await closeMessage(page, 'Контрагент добавлен.');
  await expect(page.getByText('Контрагент из Вашего справочника')).toBeVisible();
  expect(stored(bank, inn)).toHaveLength(1);
  await press(page, 'Проверить');
  await expect(page.getByText('Этот ИНН уже был проверен.')).toBeVisible();

  const nameless = taxNumber('770012346');
  bank.disturb(asking.replace(inn, nameless), { answer: new Answer(200, { Rating: { Type: 1 } }) });
  await page.getByPlaceholder('Введите ИНН контрагента').fill(nameless);
  await press(page, 'Проверить');
  await expect(page.getByText(`ИНН ${nameless}`)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Добавить', exact: true })).toBeHidden();
});

test('an INN is checked also without the directory, and who is there already is not added again', async ({
  page,
  bank,
}) => {
  const inn = landlord.inn!;
  const restore = bank.disturb('GET rest/corp/document/visual/list', { answer: new Answer(500) });
  await logIn(page);
  await openInApp(page, '/cabinet/contragents');
  await press(page, 'Проверить контрагента');
  await page.getByPlaceholder('Введите ИНН контрагента').fill(inn);
  await press(page, 'Проверить');
  await press(page, 'Добавить');
  await closeMessage(page, 'Операция не удалась');
  restore();
  await press(page, 'Добавить');
  await expect(page.getByText('Контрагент из Вашего справочника')).toBeVisible();
  expect(stored(bank, inn)).toHaveLength(1);
});

test('the rating service gives its full report and the blocked accounts', async ({ page }) => {
  await openDirectory(page);
  await openInApp(page, '/cabinet/kit/contragents');
  await press(page, 'Полный отчёт');
  await expect(page.locator('pre')).toContainText(/Поставка саженцев[^]*Компании руководителя/);
  await press(page, 'Заблокированные счета');
  await expect(page.locator('pre')).toContainText('"Accounts": []');
  await press(page, 'Выписка');
  await expect(page.locator('pre')).toContainText('application/pdf');
});

test('of a thousand counterparties only those near the screen are drawn and rated', async ({
  page,
  bank,
}) => {
  crowds.counterparties.fill(bank);
  const rated = new Set<string>();
  page.on('request', (request) => void (request.url().includes('moedelo') && rated.add(request.url())));
  await openDirectory(page);
  await page.locator('contragent-check-rating-icon[role=img]').first().waitFor();
  expect(rated.size).toBeLessThan(60);

  const drawn = await countDrawn(page, 'contragent-list-item');
  await crowds.counterparties.move(page);
  const { inFrame, atOnce } = await drawn();
  expect(inFrame).toBeGreaterThan(0);
  expect(inFrame).toBeLessThanOrEqual(8);
  expect(atOnce).toBeLessThan(80);
});
