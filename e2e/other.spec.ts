import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { press } from './controls.ts';
import { logIn, logInAgain } from './log-in.ts';
import { openOther, switchCompany } from './other.ts';
import { logInOnPhone, typePin } from './phone.ts';
import { expect, test } from './test.ts';

async function visit(page: Page, line: string, address: RegExp): Promise<void> {
  await press(page, line);
  await expect(page).toHaveURL(address);
  await expect(page.getByRole('button', { name: line, exact: true })).toBeHidden();
  await page.getByRole('button', { name: 'Назад' }).last().click();
  await expect(page.getByRole('button', { name: line, exact: true })).toBeVisible();
}

const placeOf = (page: Page) => page.getByRole('button', { name: 'Выйти' }).boundingBox();

test('every line of "Другое" and of the settings leads to its page and back', async ({ page }) => {
  test.slow();
  await logIn(page);
  await openOther(page);
  await visit(page, 'Валютный контроль', /currency-control/);
  await visit(page, 'Зарплатный проект', /salary-project/);
  await visit(page, 'Эквайринг', /acquiring/);
  await visit(page, 'Заявки', /claims/);
  await visit(page, 'Отделения и банкоматы', /offices\/map/);
  await press(page, 'Настройки');
  await visit(page, 'Изменить логин', /settings\/login/);
  await visit(page, 'Изменить пароль', /settings\/password/);
  await visit(page, 'USB Токен', /settings\/token/);
  await visit(page, 'Pay Control', /settings\/pay-control/);
  await visit(page, 'Уведомления', /notifications\/connected/);
  // Only a phone knows its owner's finger.
  await expect(page.getByRole('switch')).toHaveCount(process.env['PHONE'] ? 1 : 0);
});

test("a company's own offer opens its page, and no other company sees it", async ({ page }) => {
  await logIn(page);
  await openOther(page);
  await press(page, 'Предложения от Банка');
  // While the offers unfold, a tap can miss them.
  await page.waitForTimeout(400);
  const opened = page.context().waitForEvent('page');
  await page.getByRole('listitem').filter({ hasText: 'овердрафт' }).getByRole('button').click();
  await expect(await opened).toHaveURL(/offers\/overdraft/);

  await page.getByRole('tab', { name: 'Главная' }).click();
  await switchCompany(page, 'ИП Иванова');
  await openOther(page);
  await expect(page.getByText('Свободные деньги работают')).toBeVisible();
  await expect(page.getByText('овердрафт')).toBeHidden();
});

const noOffers = new Answer(200, { PROMO_RESP: {} });
for (const [name, former, answer] of [
  ['some offers come, as there were before', undefined, undefined],
  ['none come, as there were none before', noOffers, noOffers],
  ['offers come after a failure', new Answer(500), undefined],
] as const) {
  test(`no line of "Другое" moves while ${name}`, async ({ page, bank }) => {
    const address = 'POST /crm-api/crmCallback/ajax/';
    bank.disturb(address, { answer: former });
    await logIn(page);
    const answered = () => page.waitForResponse(/crmCallback/);
    const [first] = await Promise.all([answered(), openOther(page)]);
    await first.finished();
    bank.disturb(address, { answer, delay: 2000 });
    await logInAgain(page, 'ivanova');
    const [, place] = await Promise.all([answered(), openOther(page).then(() => placeOf(page))]);
    await page.waitForTimeout(300);
    expect(await placeOf(page)).toEqual(place);
  });
}

test('on a phone "Выйти" asks for the PIN, and "Сменить пользователя" forgets it', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await openOther(page);
  await press(page, 'Настройки');
  await page.getByRole('switch', { name: 'Использовать TouchID' }).check();
  await page.getByRole('button', { name: 'Назад' }).last().click();
  await press(page, 'Выйти');
  await expect(page).toHaveURL(/pincode\/login/);
  await page.evaluate('phone.answerBiometrics(false)');
  await typePin(page, '01234');
  await expect(page).toHaveURL(/cabinet\/main/);

  await openOther(page);
  await press(page, 'Сменить пользователя');
  await expect(page.getByLabel('Логин')).toBeEditable();
  await page.goto('/cabinet/main');
  await expect(page).toHaveURL(/account/);
});

for (const start of ['/', '/?phone=android']) {
  test(`a demo at ${start} has no settings, and "Выйти" ends it`, async ({ page }) => {
    await page.goto(start);
    await press(page, 'Демо-режим');
    await openOther(page);
    await expect(page.getByRole('button', { name: 'Настройки' })).toBeHidden();
    await press(page, 'Выйти');
    await expect(page.getByLabel('Логин')).toBeEditable();
    await page.goBack();
    await expect(page).not.toHaveURL(/cabinet/);
  });
}
