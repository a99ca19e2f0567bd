import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { CardLimits } from '../bank/cards/limits.ts';
import { Documents } from '../bank/core/documents.ts';
import { Users } from '../bank/core/users.ts';
import { Accounts } from '../bank/products/accounts.ts';
import type { RunningBank } from '../bank/server.ts';
import { choose, press, pressAction, tapBlindly } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { loseAnswer } from './lose-answer.ts';
import { closeMessage } from './other.ts';
import { confirmBySms, typeCode } from './phone.ts';
import { expect, test } from './test.ts';

const refusal = new Answer(200, { errorCode: '3024', errorText: 'Сервис занят' });

async function open(page: Page, bank: RunningBank, below: string): Promise<void> {
  const { accounts, cards } = bank.get(Accounts);
  const account = accounts.find(({ number }) => number === cards[0].number)!;
  bank.get(Documents).processing = 0;
  await logIn(page);
  await openInApp(page, below.startsWith('/') ? below : `/cabinet/account/${account.id}/card/${below}`);
}

async function sign(page: Page, bank: RunningBank, message = 'Заявка отправлена в банк.'): Promise<void> {
  await confirmBySms(page, bank);
  await expect(page.getByText(message)).toBeVisible();
}

async function claimBlocking(page: Page, bank: RunningBank): Promise<void> {
  await open(page, bank, '3001/about');
  await press(page, 'Действия');
  await press(page, 'Заблокировать');
  await choose(page, 'Причина блокировки', 'Утрата карты');
  await page.getByLabel('Время утраты').fill('0000');
  await page.getByLabel('Место и обстоятельство утраты').fill('В такси');
  await page.getByLabel('Номер телефона').fill('9123456789');
  await page.getByRole('checkbox', { name: 'Я соглашаюсь' }).check();
  await press(page, 'Отправить');
}

test('a lost card is blocked though its setup does not come, and shows as blocked', async ({
  page,
  bank,
}) => {
  bank.disturb('GET rest/corp/velk/request/lock_card_ul/info', { answer: new Answer(500, {}) });
  await claimBlocking(page, bank);
  await sign(page, bank, 'Заявление отправлено в банк.');
  await expect(page.getByText('Заблокирована', { exact: true })).toBeVisible();
});

test('a blocking that its user may not send is told as a failure', async ({ page, bank }) => {
  bank.get(Users).byLogin('ivanova')!.mayNotSend = true;
  await claimBlocking(page, bank);
  await sign(page, bank, 'Недостаточно прав для отправки документа в Банк.');
  await expect(page.getByText('Заявление отправлено в банк.')).toHaveCount(0);
  await expect(page).toHaveURL(/\/card\/3001\/about$/);
  expect(bank.get(Accounts).cards[0].status).toBe('new');
});

test('a card that is blocked for a while is unblocked', async ({ page, bank }) => {
  await open(page, bank, '3002/about');
  await press(page, 'Действия');
  await press(page, 'Разблокировать');
  await page.getByText('Неверный ввод ПИН-кода').click();
  await page.getByText('Я соглашаюсь').click();
  await press(page, 'Отправить');
  await sign(page, bank, 'Заявление отправлено в банк.');
  await expect(page.getByText('Активна', { exact: true })).toBeVisible();

  await openInApp(page, page.url().replace('about', 'claims/unheard_of'));
  await expect(page.getByText('Такого заявления нет')).toBeVisible();
  await expect(page.getByText('Повторить')).toBeHidden();
});

for (const [name, place, value] of [
  ['Наличные в день', 0, 70_000],
  ['Операций в день', 2, 8],
] as const) {
  test(`the limit "${name}" is changed, though its request is sent only at the second try`, async ({
    page,
    bank,
  }) => {
    await open(page, bank, '3001/limits');
    const field = page.getByRole('region', { name }).getByRole('textbox');
    await field.fill(`${value}`);
    // The button is there while the field still has the focus.
    await press(page, 'Сохранить');
    await page.getByText('С условиями изменения лимитов согласен').click();
    await press(page, 'Подписать');
    bank.disturb('PUT rest/corp/document/send', { answer: refusal, times: 1 });
    await confirmBySms(page, bank);
    await closeMessage(page, 'Сервис занят');
    await pressAction(page, 'Отправить');
    await expect(page.getByText('Заявка отправлена в банк.')).toBeVisible();
    await expect.poll(() => bank.get(CardLimits).of('3001')[place].value).toBe(value);
  });
}

for (const [name, route, answer] of [
  ['its second request is refused', 'POST rest/corp/velk/request/change_limit', refusal],
  [
    'nobody knows whether its first request is deleted',
    'DELETE rest/corp/delete/document',
    new Answer(504, 'Gateway Timeout'),
  ],
] as const) {
  test(`after a failed signature a limit can still be sent when ${name}`, async ({ page, bank }) => {
    const save = async () => {
      await pressAction(page, 'Сохранить');
      await page.getByRole('checkbox', { name: 'С условиями изменения лимитов согласен' }).check();
      await press(page, 'Подписать');
    };
    await open(page, bank, '3001/limits');
    await page.getByRole('region', { name: 'Наличные в день' }).getByRole('textbox').fill('70000');
    bank.disturb('POST rest/corp/document/sign', { answer: refusal, times: 1 });
    await save();
    await page.getByRole('button', { name: 'SMS-подпись' }).click();
    await closeMessage(page, 'Сервис занят');

    bank.disturb(route, { answer, afterwards: route.startsWith('DELETE'), times: 1 });
    await save();
    await closeMessage(page, answer === refusal ? 'Сервис занят' : 'Неизвестно, сохранён ли документ');
    await save();
    await sign(page, bank);
    expect(filed(bank, 'request_change_limit_velk')).toHaveLength(1);
  });
}

for (const [place, height] of [
  ['under it', 844],
  ['below the edge', 600],
] as const) {
  test(`in doubled text the pale button leads to the consent ${place}`, async ({ page, bank }) => {
    await open(page, bank, '3001/limits');
    await page.addStyleTag({ content: 'html { font-size: 200% }' });
    await page.setViewportSize({ width: 390, height });
    await page.getByRole('region', { name: 'Наличные в день' }).getByRole('textbox').fill('70000');
    await press(page, 'Сохранить');
    const button = page.getByRole('button', { name: 'Подписать' });
    const consent = page.getByText('С условиями изменения лимитов согласен');
    const isInSight = async () => {
      const [above, below] = await Promise.all([consent.boundingBox(), button.boundingBox()]);
      return above!.y + above!.height < below!.y;
    };
    // A sheet that has just come takes no press yet.
    await page.waitForTimeout(1000);
    expect(await isInSight()).toBe(false);
    await tapBlindly(button);
    await expect.poll(isInSight).toBe(true);
  });
}

test('MIR Accept is asked for by its switch', async ({ page, bank }) => {
  await open(page, bank, '3001/settings');
  await page.getByText('MIR Accept').click();
  await sign(page, bank, 'Заявление на подключение MIR Accept отправлено в банк');
});

for (const isResident of [true, false]) {
  test(`a card is ordered with its scan for a ${isResident ? '' : 'non-'}resident`, async ({
    page,
    bank,
  }) => {
    const fill = async (group: string, values: Record<string, string>) => {
      for (const [label, value] of Object.entries(values)) {
        await page
          .getByRole('group', { name: group })
          .getByRole('textbox', { name: new RegExp(`^${label}`) })
          .first()
          .fill(value);
      }
    };
    await open(page, bank, '/cabinet/cards/create');
    await page.getByRole('button', { name: 'Открыть', exact: true }).first().click();
    await fill('Держатель карты', {
      Фамилия: 'Орлов',
      Имя: 'Иван',
      'Фамилия и имя': 'IVAN ORLOV',
      'Дата рождения': '01.02.1990',
      'Место рождения': 'Тула',
      Гражданство: 'Россия',
    });
    await choose(
      page,
      'Наименование документа',
      isResident ? 'Паспорт гражданина РФ' : 'Иностранный паспорт',
    );
    await fill('Документ', {
      ...(isResident ? { Серия: '45 10', Номер: '123456', Код: '770001' } : { Номер: 'AB1234567' }),
      Орган: 'МВД',
      'Дата выдачи': '01.02.2015',
    });
    if (!isResident) {
      await page.getByText('Является резидентом').click();
      await fill('Миграционная карта', {
        Данные: '46 17 № 1234567',
        Наименование: 'Виза',
        Серия: '12',
        Номер: '345',
        'Дата начала': '10.03.2024',
        'Дата окончания': '10.03.2090',
      });
    }
    await page
      .locator('input[type=file]')
      .first()
      .setInputFiles({ name: 'scan.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
    await fill('Контакты', {
      Почтовый: '101 000',
      'Адрес регистрации': 'Москва',
      'Адрес постоянного': 'Москва',
      'Номер телефона': '9123456789',
    });
    await page.getByLabel('Кодовое слово').fill('сирень');
    await page.getByText('С правилами открытия карты согласен').click();
    if (isResident) {
      await loseAnswer(page, bank, 'velk/request_open_card_ul', () => press(page, 'Открыть'));
    } else {
      await press(page, 'Открыть');
    }
    await sign(page, bank);
    await expect.poll(() => bank.get(Accounts).cards.at(-1)?.cardHolder).toBe('IVAN ORLOV');
    const [order, ...others] = filed(bank, 'request_open_card_velk');
    expect(others).toEqual([]);
    expect(order).toMatchObject({
      regAddrZip: '101000',
      ...(isResident ? { employeeDocser: '4510' } : { employeeDocnum: 'AB1234567', migCard: '46171234567' }),
    });
  });
}

test.describe('the kit', () => {
  const sampleOf = (page: Page, number: string) => page.getByRole('group', { name: number });

  test('blocks a card at once, and changes the phone that gets its SMS', async ({ page, bank }) => {
    await open(page, bank, '/cabinet/kit/cards');
    const card = sampleOf(page, '*4417');
    await card.getByRole('button', { name: 'Заблокировать сразу' }).click();
    await page.getByText('Кража карты').click();
    await page.getByText('Согласен с правилами').click();
    await press(page, 'Заблокировать');
    await press(page, 'Ок');
    await expect(card.getByText('Карта заблокирована')).toBeVisible();

    await card.getByRole('button', { name: 'Изменить номер' }).click();
    await card.getByLabel('Номер телефона').fill('9160001122');
    await card.getByRole('button', { name: 'Сохранить номер' }).click();
    await sign(page, bank, 'СМС-информирования отправлена в банк.');
    await expect(page).toHaveURL(/\/cabinet\/claims$/);
    expect(bank.get(Accounts).cards[0].smsPhones).toEqual(['79160001122']);
  });

  test('issues a plastic card step by step', async ({ page, bank }) => {
    await open(page, bank, '/cabinet/kit/cards');
    const steps = page.locator('vn-card-issue-sample');
    await steps.getByRole('button', { name: 'Карта для расходов' }).click();
    await steps.locator('card-select-account').getByRole('button', { name: 'Продолжить' }).click();
    await steps.getByRole('combobox', { name: 'Отделение банка' }).click();
    await page.getByRole('option').first().click();
    await press(page, 'Продолжить');
    await steps.getByLabel('Кодовое слово').fill('сирень');
    await steps.getByText('Я ознакомился').click();
    await press(page, 'Выпустить карту');
    await typeCode(page, bank);
    await expect(page.getByText('Заявка отправлена в банк.')).toBeVisible();
    expect(bank.get(Accounts).cards.at(-1)?.info).toBe('Карта для расходов');
  });
});
