/*
 * Checks the main page against a running test bank: the plates with a company's money, the header
 * that names the company, and the ways from there to a payment. Scenarios log in and then act on
 * the plates or switch the company, while answers of the bank are delayed, lost or refused. Much
 * of it is about order, so a disturbance is set up before the step that sends the request. The
 * balances on the plates tell which company's data is really shown, apart from the name in the
 * header.
 */
import type { Page } from '@playwright/test';
import { Accounts } from '../bank/products/accounts.ts';
import { Answer } from '../bank/bank.ts';
import { press } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, logInAgain } from './log-in.ts';
import { closeMessage } from './other.ts';
import { confirmBySms } from './phone.ts';
import { expect, test } from './test.ts';

const header = (page: Page) => page.locator('user-info');
const plates = (page: Page) => page.locator('product-plates-items');
/**
 * Looks inside the plates alone, so a loading sign elsewhere on the page doesn't count.
 */
const waiting = (page: Page) => plates(page).getByRole('status', { name: 'Загрузка' });

/**
 * Returns after the tap and doesn't wait for the switch, so callers can look at the state in
 * between and must wait for the result themselves.
 */
async function chooseCompany(page: Page, name: string): Promise<void> {
  await header(page).getByRole('button').click();
  await page.getByRole('dialog').getByRole('button', { name }).click();
}

test('a company with one of each product sees all of its money', async ({ page }) => {
  const asked: string[] = [];
  // Listens from before the login, to catch the first requests too. The query is cut off, so that
  // the comparison by the end of the path below works.
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await logIn(page);
  await expect(header(page)).toContainText('ООО "Ромашка"');
  await expect(plates(page).getByRole('button', { name: /1 284 350,20₽ Основной/ })).toBeVisible();
  await expect(plates(page).getByRole('button', { name: /Налоговый.*Имеются ограничения/ })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Платеж', exact: true })).toBeInViewport();

  await plates(page).getByRole('button', { name: 'Валютные счета' }).click();
  await expect(plates(page)).toContainText(/95 000,00\s*CNY/);
  await plates(page).getByRole('button', { name: 'Кредиты' }).click();
  await expect(plates(page).getByRole('button', { name: /«Оборотный».*Просрочен платеж/ })).toBeVisible();
  await expect(plates(page).getByRole('button', { name: /«Инвестиционный».*до 15/ })).toBeVisible();

  await expect(page.getByRole('region', { name: 'История операций' })).toContainText('Вчера');

  // One request for each list over the whole visit, the opening of the plates included. A path
  // such as account/stays has another ending and isn't taken for the list of accounts.
  for (const list of ['company', 'client_info/organization', 'account', 'card', 'credit', 'deposit']) {
    expect(
      asked.filter((path) => path.endsWith(`/rest/corp/${list}`)),
      list,
    ).toHaveLength(1);
  }
});

test('a tap on an overdraft opens it, and not its account', async ({ page }) => {
  await logIn(page);
  await plates(page).getByRole('button', { name: 'Овердрафт' }).click();
  await expect(page).toHaveURL(/\/cabinet\/account\/\d+\/overdraft\/5003$/);
});

test('forty accounts leave the buttons within reach, and none is told as none', async ({ page, bank }) => {
  const accounts = bank.get(Accounts);
  for (let number = 1; number <= 40; number++) {
    accounts.open('1001', `Объект ${number}`, number);
  }
  accounts.closeAll('1002');
  await logIn(page);
  await expect(page.getByRole('button', { name: 'Платеж', exact: true })).toBeInViewport();
  // The 40 new accounts come on top of 4 that the company had, and the button counts them
  // together.
  await plates(page).getByRole('button', { name: 'Показать все (44)' }).click();
  // Being in the page is enough here; the last of so many accounts may lie below the visible part.
  await expect(plates(page).getByText('Объект 40')).toBeAttached();

  await chooseCompany(page, 'ИП Иванова А. С.');
  await expect(plates(page)).toContainText('У компании пока нет счетов');
});

test('a list that fails leaves the others in place and is asked for again', async ({ page, bank }) => {
  // Has no "times", so the list goes on failing until the returned function is called. Repair has
  // to come before the tap on "Повторить".
  const repair = bank.disturb('GET rest/corp/credit', { answer: new Answer(500) });
  await logIn(page);
  await expect(plates(page)).toContainText('Загрузились не все продукты.');
  await expect(plates(page)).toContainText('1 284 350');
  await expect(plates(page).getByRole('button', { name: 'Кредиты' })).toBeHidden();

  repair();
  await plates(page).getByRole('button', { name: 'Повторить' }).click();
  await expect(plates(page).getByRole('button', { name: 'Кредиты' })).toBeVisible();
  await expect(plates(page)).not.toContainText('Загрузились не все продукты.');
});

test('a switch of the company takes one tap, and no late answer brings the former one back', async ({
  page,
  bank,
}) => {
  // The bank works out the answer at once, for the first company, and holds it for 3 seconds. Just
  // one request is held, so the accounts of the second company overtake it.
  bank.disturb('GET rest/corp/account', { delay: 3000, afterwards: true, times: 1 });
  // Set up before the login, which sends this request.
  const late = page.waitForRequest(/rest\/corp\/account\?/);
  await logIn(page);
  await expect(header(page)).toContainText('ООО "Ромашка"');
  await expect(waiting(page)).toBeVisible();

  bank.disturb('PUT rest/corp/company/change_active', { delay: 1000 });
  await chooseCompany(page, 'ИП Иванова А. С.');
  // The switch itself takes a second, and the former name must be gone before its answer comes.
  await expect(header(page)).not.toContainText('Ромашка');
  await expect(waiting(page)).toBeVisible();
  await expect(header(page)).toContainText('ИП Иванова');
  await expect(plates(page)).toContainText('312 480,75');
  // Waits until the held request has ended. The balance is then checked once more, as the check
  // above could have passed before the late answer was there.
  await (await late).response();
  await expect(plates(page)).toContainText('312 480,75');
  await expect(plates(page)).not.toContainText('1 284 350');
});

test('a switch whose answer is lost has happened all the same', async ({ page, bank }) => {
  await logIn(page);
  await expect(plates(page)).toContainText('1 284 350');
  // The bank makes the switch and its answer is lost. The app has to learn the result in another
  // way, and without an error dialog.
  bank.disturb('PUT rest/corp/company/change_active', { drop: true, afterwards: true, times: 1 });
  await chooseCompany(page, 'ИП Иванова А. С.');
  await expect(plates(page)).toContainText('312 480,75');
  await expect(header(page)).toContainText('ИП Иванова');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a refused switch is told, and the former company stays', async ({ page, bank }) => {
  await logIn(page);
  await expect(plates(page)).toContainText('1 284 350');
  // Status 200 with a text of refusal in the body: the app must read the body before it takes the
  // switch as done.
  bank.disturb('PUT rest/corp/company/change_active', {
    answer: new Answer(200, { errorText: 'Вы не работаете с этой компанией' }),
  });
  await chooseCompany(page, 'ИП Иванова А. С.');
  await closeMessage(page, 'Вы не работаете с этой компанией');
  await expect(header(page)).toContainText('ООО "Ромашка"');
  await expect(plates(page)).toContainText('1 284 350');
});

test(
  'a switch that loses the connection names no company until it is known',
  { tag: '@browser' },
  async ({ page, bank }) => {
    await logIn(page);
    await expect(plates(page)).toContainText('1 284 350');
    const reconnect = bank.disturb('', { drop: true });
    await chooseCompany(page, 'ИП Иванова А. С.');
    await expect(plates(page)).toContainText('Во время загрузки произошла ошибка.');
    // With the connection gone the app can't know whether the switch took place, so either name
    // could be wrong.
    await expect(header(page)).not.toContainText(/Ромашка|Иванова/);

    // The request was dropped before the bank acted on it, so after the reconnection the former
    // company turns out to be the active one.
    reconnect();
    await page.getByRole('dialog').getByRole('button', { name: 'Ок', exact: true }).click();
    await plates(page).getByRole('button', { name: 'Повторить' }).click();
    await expect(header(page)).toContainText('Ромашка');
    await expect(plates(page)).toContainText('1 284 350');
  },
);

test('a blocked company is told, with its arrested account', async ({ page }) => {
  await logIn(page);
  await chooseCompany(page, 'ООО "Лютик"');
  await expect(page.getByText('Проведение расчетных операций заблокировано')).toBeVisible();
  // The notice can be put away, but the header and the account go on telling of the block.
  await page.getByRole('button', { name: 'Понятно' }).click();
  await expect(header(page)).toContainText('Компания заблокирована');
  await expect(plates(page)).toContainText('Счет арестован');
});

test('pulling the page down reads the balances anew', async ({ page, bank }) => {
  await logIn(page);
  await expect(plates(page)).toContainText('1 284 350,20');
  // Opened after the plates were filled, so it can appear only if the pull reads the list again.
  bank.get(Accounts).open('1001', 'Новый счет', 777);
  // The delays stretch the time between the old and the new data, in which something on the plates
  // could vanish for a moment.
  bank.disturb('GET rest/corp/account/stays', { delay: 500 });
  bank.disturb('GET rest/corp/cardIndex', { delay: 500 });

  const touch = await page.context().newCDPSession(page);
  // A touchEnd carries no points, hence the empty list when y is left out. The finger stays at x
  // 190, so the movement is straight down.
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 190, y }] });
  await send('touchStart', 250);
  // 23 moves take the finger from 250 to 700 in small steps, so that the page sees a drag and not
  // a jump.
  for (let y = 260; y <= 700; y += 20) {
    await send('touchMove', y);
  }
  await send('touchEnd');
  // Waits for the new account; the text is then read once without retrying, since a retry would
  // hide restrictions that went and came back.
  await expect(plates(page)).toContainText('Новый счет');
  // Restrictions don't go and come again with the new balances.
  expect(await plates(page).textContent()).toContain('Имеются ограничения');
  await expect(page.locator('ion-refresher')).not.toHaveClass(/refresher-active/);
});

test('a payment begins with the choice of its kind', async ({ page }) => {
  await logIn(page);
  await page.getByRole('button', { name: 'Платеж', exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Бюджетный' }).click();
  await expect(page).toHaveURL(/\/cabinet\/operations\/payment-order-budget\/nalog$/);
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('a payment is signed from the main page before any other page was open', async ({ page, bank }) => {
  await logIn(page);
  // A press of 1.5 seconds, which brings up the actions for the payment instead of opening it.
  await page.locator('vn-history-item', { hasText: '48 600' }).getByRole('button').click({ delay: 1500 });
  await press(page, 'Подписать и отправить');
  await confirmBySms(page, bank);
  // Polled, as the bank may file the signature a little later. While no such payment is found the
  // value is undefined, and the poll goes on.
  await expect.poll(() => filed(bank).find(({ amount }) => amount === 48_600)?.signStatus).toBe(2);
});

test('the way to a payment stands still while the accounts load', async ({ page, bank }) => {
  bank.disturb('GET rest/corp/account', { delay: 2000 });
  await logIn(page);
  await expect(page.getByText('*0004821')).toBeHidden();
  // Runs inside the page, so the button is measured frame by frame. Checks made from outside could
  // miss a short jump.
  const places = await page.getByRole('button', { name: 'Платеж', exact: true }).evaluate(async (button) => {
    const seen = new Set<number>();
    for (let framesLeft = 20; framesLeft > 0; framesLeft--) {
      // While the account number is missing the countdown starts over, so it runs out some frames
      // after the accounts have appeared: the last reset to 20 leaves 19 more measurements.
      if (!document.body.textContent.includes('*0004821')) {
        framesLeft = 20;
      }
      seen.add(Math.round(button.getBoundingClientRect().y));
      await new Promise(requestAnimationFrame);
    }
    // Turned into an array to be handed from the page to the test. One value means that the button
    // stood at the same rounded height throughout.
    return [...seen];
  });
  expect(places).toHaveLength(1);
});

test('it stands still for a company with few accounts too, from the second start on', async ({
  page,
  bank,
}) => {
  // "as const" makes it a tuple, which TypeScript needs to spread it into the parameters of the
  // login.
  const user = ['egorova', 'Zima2026!'] as const;
  await logIn(page, ...user);
  // The first start has to get as far as showing the accounts, because the claim holds from the
  // second start on.
  await expect(page.getByText('*0004404')).toBeVisible();
  bank.disturb('GET rest/corp/account', { delay: 2000 });
  await logInAgain(page, ...user);
  const button = page.getByRole('button', { name: 'Платеж', exact: true });
  const top = async () => Math.round((await button.boundingBox())!.y);
  const place = await top();
  // Checked after the measurement, which proves that the height was taken while the accounts were
  // still loading.
  await expect(page.getByText('*0004404')).toBeHidden();
  await expect(page.getByText('*0004404')).toBeVisible();
  expect(await top()).toBe(place);
});
