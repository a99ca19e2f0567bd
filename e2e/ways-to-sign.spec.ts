import type { Page } from '@playwright/test';
import { Documents } from '../bank/core/documents.ts';
import { Users } from '../bank/core/users.ts';
import type { RunningBank } from '../bank/server.ts';
import { Signatures } from '../bank/signing/signing.ts';
import { press } from './controls.ts';
import { enterCabinet, logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { payForest, paymentsOf, sent } from './pay.ts';
import { codeField, logInWithKey, onPhone, typeCode, typePin } from './phone.ts';
import { expect, test } from './test.ts';

/** The user pays on `page`. Their PayControl key is on `phone`, which may be the same. */
interface Scene {
  page: Page;
  phone: Page;
  bank: RunningBank;
}

type Act = (scene: Scene) => Promise<unknown>;
/** What happens once the way to sign is chosen, what the user reads then, and what the bank holds. */
type End = [act: Act, told: string | RegExp, held: string[], prepare?: Act];

const isUnsigned = 'Вы закрыли форму, не подписав документ. Он есть в истории.';
/** How many ms a token takes to ask for its PIN. */
const wakingTime = 20_000;
const isOver = 'Время на подтверждение операции истекло';

/** The payments, each with the number of its signatures and how far it came. */
function held(bank: RunningBank): string[] {
  return paymentsOf(bank).map(({ id, status }) => `${bank.get(Signatures).of(id).length} ${status}`);
}

const close = ({ page }: Scene) => press(page, 'Закрыть');
const leave = ({ page }: Scene) => page.goBack();
const letTimePass = ({ page }: Scene, time = 121_000) => page.clock.runFor(time);

function answer(word: 'Подтвердить' | 'Отменить') {
  return ({ phone }: Scene) => press(phone, word);
}

/** The user finds the payment in the history, and begins to sign it there. */
async function beginAnew({ bank, page }: Scene): Promise<void> {
  const [{ docModule, docType, id }] = paymentsOf(bank);
  await openInApp(page, `/cabinet/documents/document-info/${docModule}/${docType}/${id}`);
  await press(page, 'Подписать и отправить');
  await page.getByRole('button', { name: 'PayControl' }).click();
}

/** Lets a token wake up, and does something meanwhile. Its time begins only when the app has asked it. */
async function wakeToken({ page }: Scene, meanwhile?: () => Promise<void>): Promise<void> {
  await expect.poll(() => onPhone(page, (phone) => phone.isTokenWaking)).toBe(true);
  await meanwhile?.();
  await page.clock.runFor(wakingTime);
}

async function typeTokenPin(scene: Scene): Promise<void> {
  await wakeToken(scene);
  await scene.page.getByLabel('Введите PIN-код устройства:').fill('12345678');
  await scene.page.locator('crypto-login').getByRole('button', { name: 'Подтвердить' }).click();
  await wakeToken(scene);
}

/** A colleague's change reaches the bank just before it hands out what the token is to sign. */
async function changeBeforeToken({ bank, page }: Scene): Promise<void> {
  await page.route(/document\/signature\/data/, async (route) => {
    const [payment] = paymentsOf(bank);
    bank.get(Documents).save('1001', { ...payment, description: 'Оплата по счету 18' });
    await route.continue();
  });
}

const table: Record<string, Record<string, End>> = {
  'SMS-подпись': {
    done: [({ page, bank }) => typeCode(page, bank), sent, ['1 for_send']],
    'given up': [close, '', []],
    left: [leave, isUnsigned, ['0 new']],
    'time over': [
      async (scene) => {
        await expect(codeField(scene.page)).toBeEditable();
        await letTimePass(scene);
        await expect(codeField(scene.page)).not.toBeEditable();
        await close(scene);
      },
      '',
      [],
    ],
  },
  'PayControl, on the same phone': {
    done: [answer('Подтвердить'), sent, ['1 for_send']],
    'given up': [answer('Отменить'), '', []],
    'ended by the phone': [
      async (scene) => {
        await expect(scene.page.getByRole('button', { name: 'Подтвердить' })).toBeVisible();
        await scene.page.goto('/');
        await typePin(scene.page, '01234');
        await enterCabinet(scene.page);
        await beginAnew(scene);
        await answer('Подтвердить')(scene);
      },
      /отправлен/,
      ['1 for_send'],
    ],
    'time over': [
      async (scene) => {
        await expect(scene.page.getByRole('button', { name: 'Подтвердить' })).toBeEnabled();
        await letTimePass(scene);
        await closeMessage(scene.page, isOver);
        await press(scene.page, 'Подтвердить');
        await expect(scene.page.getByText('Этой операции больше нет')).toBeVisible();
        await press(scene.page, 'Назад');
      },
      '',
      [],
    ],
  },
  'PayControl, from the computer': {
    done: [
      async (scene) => {
        await answer('Подтвердить')(scene);
        await closeMessage(scene.phone, 'Вы перешли к компании ООО "Ромашка"');
      },
      sent,
      ['1 for_send'],
    ],
    'given up': [answer('Отменить'), '', []],
    left: [
      async (scene) => {
        await leave(scene);
        await answer('Подтвердить')(scene);
      },
      sent,
      ['1 for_send'],
    ],
    'left, and begun anew': [
      async (scene) => {
        await expect(scene.phone.getByRole('button', { name: 'Подтвердить' })).toBeVisible();
        await letTimePass(scene, 60_000);
        const former = scene.phone.url();
        await leave(scene);
        await beginAnew(scene);
        await expect(scene.phone).toHaveURL(({ href }) => href !== former && /\d$/.test(href));
        await closeMessage(scene.page, isUnsigned);
        await letTimePass(scene, 90_000);
        await answer('Подтвердить')(scene);
      },
      /отправлен/,
      ['1 for_send'],
    ],
    'time over': [
      async (scene) => {
        await expect(scene.page.getByText('Не закрывайте это окно')).toBeVisible();
        await letTimePass(scene);
        await expect(scene.page.getByText(isOver)).toBeVisible();
        await scene.page.getByRole('dialog').getByRole('button', { name: 'Отмена' }).click();
      },
      '',
      [],
    ],
  },
  Рутокен: {
    done: [typeTokenPin, sent, ['1 for_send']],
    'given up': [(scene) => wakeToken(scene, () => close(scene)), '', []],
    left: [
      async (scene) => {
        await wakeToken(scene);
        await expect(scene.page.locator('crypto-login')).toBeVisible();
        await leave(scene);
      },
      isUnsigned,
      ['0 new'],
    ],
    // A token gives its user any time.
    'changed by a colleague': [typeTokenPin, 'Документ изменился', ['0 new'], changeBeforeToken],
  },
};

for (const [way, ends] of Object.entries(table)) {
  const isAtComputer = way.endsWith('from the computer');
  for (const [end, [act, told, expected, prepare]] of Object.entries(ends)) {
    const tag = isAtComputer ? '@browser' : [];
    test(`${way}: ${end}`, { tag }, async ({ page, colleague, bank }) => {
      bank.get(Documents).processing = 600_000;
      await page.clock.install();
      const phone = isAtComputer ? colleague : page;
      if (isAtComputer) {
        // The phone shows another company than the computer, and hears of that when the question opens.
        const user = bank.get(Users).byLogin('ivanova')!;
        user.activeCompanyId = '1002';
        await phone.clock.install();
        await logInWithKey(phone, bank);
        await phone.clock.runFor(180_000);
        user.activeCompanyId = '1001';
        await logIn(page);
      } else {
        await logInWithKey(phone, bank);
        await onPhone(phone, (one) => one.slowToken(20_000));
      }
      await payForest(page);
      await press(page, 'Подписать и отправить');
      await prepare?.({ page, phone, bank });
      await page.getByRole('button', { name: way.split(',')[0] }).click();
      await act({ page, phone, bank });
      if (told) {
        await closeMessage(page, told);
      } else {
        await expect(page.getByRole('dialog')).toHaveCount(0);
        await expect(page.getByLabel('Сумма перевода')).toHaveValue(/1.250,50/);
      }
      await expect.poll(() => held(bank)).toEqual(expected);
    });
  }
}
