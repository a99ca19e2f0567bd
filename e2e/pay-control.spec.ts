/*
 * Checks how the app brings PayControl questions before the user, how the decisions reach the
 * bank, and how the key itself is obtained, switched and given back. A typical test logs in, lets
 * the bank ask something, acts on the page that appears, and then compares what the screen says
 * with the decision the bank has recorded. Failures, delays and lost answers are arranged at the
 * bank before the step whose request they should meet. Where the bank may record a decision later
 * than the screen shows it, the test polls instead of looking once.
 */
import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Certificates } from '../bank/signing/certificates.ts';
import { Documents } from '../bank/core/documents.ts';
import { PayControl } from '../bank/signing/pay-control.ts';
import { Users } from '../bank/core/users.ts';
import type { RunningBank } from '../bank/server.ts';
import { filed } from './filed.ts';
import { press, stopClock, tapBlindly } from './controls.ts';
import { openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { codeField, lastCode, logInOnPhone, logInWithKey, onPhone, typePin } from './phone.ts';
import { expect, test } from './test.ts';

/** The bank asks the user for a word about something; tells what the user decided. */
function ask(bank: RunningBank, title: string): { decision(): string; decideElsewhere(): void } {
  const user = bank.get(Users).byLogin('ivanova')!;
  const payControl = bank.get(PayControl);
  // The title makes the first line, by which tests with several questions tell them apart. The
  // time is a fixed text that one of the tests looks for on the page.
  const text = `${title}\nПолучатель: ООО «Северный лес»\nВремя: 12:30`;
  // The callback does nothing, so no document hangs on these questions and the recorded decision
  // is what there is to check.
  const transaction = payControl.ask(user, [text], () => {});
  return {
    // Asks the bank anew at each call, which is what lets a test poll it.
    decision: () => payControl.statusOf(user, transaction.id),
    // Declines straight at the bank, past the app, which still shows the question and does not
    // know.
    decideElsewhere: () => payControl.decide(transaction, false),
  };
}

const question = (page: Page) => page.getByRole('heading', { name: 'Подтверждение операции' });

test('the notice that opened the app leads to what waits once the user is in', async ({ page, bank }) => {
  await logInWithKey(page, bank);
  // The reload brings back the code entry, so the question below arrives while the app is still
  // locked.
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Введите код' })).toBeVisible();
  ask(bank, 'Платёж № 7');
  await onPhone(page, (phone) => phone.push({ type: 'PayControl_transaction' }));
  // The notice must not lead past the lock: the app stays at the code entry, and the question
  // appears after the code is typed.
  await expect(page).toHaveURL(/\/pincode\/login/);
  await typePin(page, '01234');
  // The bank's own notice may come as well, and opens the page anew.
  await expect(question(page).first()).toBeVisible();
});

test('who comes back by the icon is led to what waits, though no notice comes', async ({ page, bank }) => {
  await logInWithKey(page, bank);
  // With the notices cut off, coming back to the app is the one thing left that can make it look
  // for waiting questions.
  await page.route(/bank\/notices/, (route) => route.abort());
  // The app is put aside before the bank asks and brought back after, as when the user taps its
  // icon.
  await onPhone(page, (phone) => phone.pause());
  const payment = ask(bank, 'Платёж № 7');
  await onPhone(page, (phone) => phone.resume());
  await page.getByRole('button', { name: 'Подтвердить' }).click();
  await expect(page).toHaveURL(/\/cabinet\/main/);
  expect(payment.decision()).toBe('SUCCEEDED');
});

test('a notice leads to what waits in PayControl, and back when it is decided', async ({ page, bank }) => {
  await logInWithKey(page, bank);
  const payment = ask(bank, 'Платёж № 7');
  await expect(question(page)).toBeVisible();
  await expect(page.getByText('12:30')).toBeVisible();
  // The first decision fails and the second goes through, because the disturbance is used up after
  // one request. The question must therefore survive the failure and take another press.
  bank.disturb('POST /bank/pay-control/decide', { answer: new Answer(500, {}), times: 1 });
  await page.getByRole('button', { name: 'Подтвердить' }).click();
  await page.getByRole('button', { name: 'Ок' }).click();
  await page.getByRole('button', { name: 'Подтвердить' }).click();
  await expect(page).toHaveURL(/\/cabinet\/main/);
  expect(payment.decision()).toBe('SUCCEEDED');
});

// Each row holds the way to decide, the message to look for if there is one, and the states of the
// enquiry documents left at the bank. Confirming leaves one that is sent; the other three ways
// leave none.
for (const [decision, outcome, left] of [
  ['Подтвердить', 'Заявка отправлена в банк.', ['send']],
  ['Отменить', '', []],
  // The button of the phone.
  ['back', '', []],
  ['a failure', '', []],
] as const) {
  // The back button belongs to Android phones, so just that row carries the tag by which a run can
  // select or skip it.
  const tag = decision === 'back' ? '@android' : [];
  test(`a document in the middle of signing goes on after "${decision}"`, { tag }, async ({ page, bank }) => {
    await logInWithKey(page, bank);
    await openInApp(page, '/cabinet/sample-document');
    await page.getByLabel('Ваш вопрос').fill('Когда откроется отделение?');
    await page.getByRole('button', { name: 'Подписать и отправить' }).click();
    await page.getByRole('button', { name: 'PayControl' }).click();
    await expect(page).toHaveURL(/documents\/pay-control/);
    if (decision === 'back') {
      // A question takes no press until it has been in view for a moment, and that includes the
      // phone's back button. Going back before the button works would do nothing.
      await expect(page.getByRole('button', { name: 'Отменить' })).toBeEnabled();
      await onPhone(page, (phone) => phone.back());
    } else if (decision === 'a failure') {
      bank.disturb('POST /bank/pay-control/decide', { answer: new Answer(500, {}), times: 1 });
      await page.getByRole('button', { name: 'Подтвердить' }).click();
      await closeMessage(page, 'Сервис временно недоступен');
      // Sought in the bar with this heading, since a page kept beneath may have a back button with
      // the same label.
      await page.locator('vn-navbar', { hasText: 'Подтверждение операции' }).getByLabel('Назад').click();
    } else {
      // The signing hears of it before the page that asks has gone.
      bank.disturb('POST /bank/pay-control/decide', { delay: 4000, afterwards: true, times: 1 });
      // In the two remaining rows the decision is itself the label of the button.
      await page.getByRole('button', { name: decision }).click();
    }
    await expect(page).toHaveURL(/sample-document/);
    if (outcome) {
      await expect(page.getByText(outcome)).toBeVisible();
    }
    const documents = () => filed(bank, 'enquiry_request');
    // Polled, because the bank may drop or send the document a little after the app has returned
    // to the form.
    await expect.poll(() => documents().map(({ status }) => status)).toEqual(left);
  });
}

test('confirms several at once, tells what failed, and declines what is left on the way back', async ({
  page,
  bank,
}) => {
  await logInWithKey(page, bank);
  const notices = [ask(bank, 'Платёж № 1'), ask(bank, 'Платёж № 2'), ask(bank, 'Платёж № 3')];
  const decisions = () => notices.map(({ decision }) => decision());
  // Waits for the last of the three, so that the press on "confirm all" covers them all.
  await expect(page.getByText('Платёж № 3')).toBeVisible();
  bank.disturb('POST /bank/pay-control/decide', { answer: new Answer(500, {}), times: 2 });
  await page.getByRole('button', { name: 'Подтвердить все' }).click();
  await expect(page.getByText('Не удалось подтвердить операции: 2')).toBeVisible();
  await page.getByRole('button', { name: 'Ок' }).click();
  // Which two of the three fail is left open, so the decisions are sorted before they are
  // compared.
  expect(decisions().sort()).toEqual(['SUCCEEDED', 'WAITING', 'WAITING']);
  await page.getByRole('button', { name: 'Назад' }).click();
  await expect(page).toHaveURL(/\/cabinet\/main/);
  // Going back declines the two that were still waiting and leaves the confirmed one alone:
  // SUCCEEDED, WAITING, WAITING becomes DECLINED, DECLINED, SUCCEEDED in sorted order.
  await expect.poll(() => decisions().sort()).toEqual(['DECLINED', 'DECLINED', 'SUCCEEDED']);
});

test('a key for an activation code stays usable after the next start', async ({ page, bank }) => {
  // Set before the login, because the key is registered during it and the app asks for the
  // activation code there.
  bank.get(PayControl).codeType = 'NOTIFY';
  await logInOnPhone(page, bank);
  const code = codeField(page);
  await expect(page.getByText('Введите код активации')).toBeVisible();
  const right = lastCode(bank);
  // Makes sure the first code is wrong: if the right one happens to be 000000, 111111 is typed
  // instead.
  await code.fill(right === '000000' ? '111111' : '000000');
  await expect(page.getByText('Введён неверный пароль')).toBeVisible();
  // The wait begins before the code is filled in; begun afterwards, it could miss a quick answer.
  const registered = page.waitForResponse(/pay-control\/register/);
  await code.fill(right);
  await registered;
  await expect(page.getByText('Введите код активации')).toBeHidden();

  // A new start of the app, after which the key must still be switched on and able to confirm a
  // payment without another activation.
  await page.reload();
  await typePin(page, '01234');
  await expect(page).toHaveURL(/\/cabinet/);
  await openInApp(page, '/cabinet/settings/pay-control');
  await expect(page.getByRole('switch')).toBeChecked();
  const payment = ask(bank, 'Платёж № 7');
  await expect(question(page)).toBeVisible();
  await page.getByRole('button', { name: 'Подтвердить' }).click();
  await expect.poll(() => payment.decision()).toBe('SUCCEEDED');
});

test('the key is switched off and on, and given back with a signed request', async ({ page, bank }) => {
  bank.get(Documents).processing = 0;
  await logInWithKey(page, bank);
  const asked: string[] = [];
  // Listens before the page opens, so that the check below can tell that the list of certificates
  // is fetched exactly once.
  page.on('request', (request) => asked.push(request.url()));
  await openInApp(page, '/cabinet/settings/pay-control');
  const key = page.getByRole('switch');
  await expect(key).toBeChecked();
  expect(asked.filter((url) => /crypto\/certificate$/.test(url))).toHaveLength(1);
  await key.click();
  await expect(page.getByText('Пуш-уведомления отключены')).toBeVisible();
  await page.getByRole('button', { name: 'Ок' }).click();
  await key.click();
  await expect(page.getByText('Пуш-уведомления активированы')).toBeVisible();
  await page.getByRole('button', { name: 'Ок' }).click();
  await page.locator('[page-menu]').click();
  await page.getByText('О ключе').click();
  await expect(page.getByText('Текст открытого ключа')).toBeVisible();
  await page.locator('vn-navbar', { hasText: 'О ключе' }).getByLabel('Назад').click();
  await page.locator('[page-menu]').click();
  await page.getByText('Отключить').click();
  await expect(page.getByText('Заявление на отключение PayControl')).toBeVisible();
  // Closing the sheet without signing must change nothing: the switch is still on, and the request
  // can be begun again from the menu.
  await page.getByRole('button', { name: 'Закрыть' }).click();
  await expect(key).toBeChecked();
  await page.locator('[page-menu]').click();
  await page.getByText('Отключить').click();
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await expect(codeField(page)).toBeEditable();
  // The code is read once the field can be typed in. Read sooner, it might not yet be the one that
  // belongs to this signature.
  await codeField(page).fill(lastCode(bank));
  await page.getByRole('button', { name: 'Ок' }).click();
  // The button to connect a certificate returns when the old key is gone. The longer limit leaves
  // the bank time to carry out the request.
  await expect(page.getByRole('button', { name: 'Подключить сертификат' })).toBeVisible({ timeout: 15000 });
});

test('a certificate is asked for, and its key signs from then on', async ({ page, bank }) => {
  bank.get(Documents).processing = 0;
  // Takes the key away before the login, so that the settings offer to connect one instead of
  // showing the switch.
  bank.get(Certificates).withdraw(bank.get(Users).byLogin('ivanova')!, 'PAYCONTROL');
  await logInOnPhone(page, bank);
  await openInApp(page, '/cabinet/settings/pay-control');
  // The first application reaches the bank but its answer is lost. The app cannot know the outcome
  // and points to the history, where the application is then found.
  bank.disturb('POST rest/corp/request/paycontrol_on', { drop: true, afterwards: true, times: 1 });
  await page.getByRole('button', { name: 'Подключить сертификат' }).click();
  await closeMessage(page, 'покажет «История заявок»');
  const title = 'Заявление на подключение PayControl';
  await expect(page.locator('vn-simple-corporate-history-list').getByText(title)).toBeVisible();

  await page.getByRole('button', { name: 'Подключить сертификат' }).click();
  // Looked for inside the dialog, because the first application already stands in the history
  // below with the same title.
  await expect(page.getByRole('dialog').getByText(title)).toBeVisible();
  await page.getByRole('button', { name: 'SMS-подпись' }).click();
  await expect(codeField(page)).toBeEditable();
  await codeField(page).fill(lastCode(bank));
  await page.getByRole('button', { name: 'Ок' }).click();
  await expect(page.getByText('Заявка отправлена.')).toBeVisible();
  await expect(page.getByText('Документ Исполнен')).toBeVisible({ timeout: 30_000 });
  await page.getByRole('button', { name: 'Ок' }).click();
  const key = page.getByRole('switch');
  // A newly granted key starts switched off. It signs after the user has turned it on here, which
  // the payment at the end proves.
  await expect(key).not.toBeChecked();
  await key.click();
  await expect(page.getByText('Пуш-уведомления активированы')).toBeVisible();
  await page.getByRole('button', { name: 'Ок' }).click();
  await expect(key).toBeChecked();
  const payment = ask(bank, 'Платёж № 7');
  await expect(question(page)).toBeVisible();
  await page.getByRole('button', { name: 'Подтвердить' }).click();
  await expect.poll(() => payment.decision()).toBe('SUCCEEDED');
  // The user is brought back to the settings, where the question found them, and not to the main
  // page.
  await expect(page).toHaveURL(/settings\/pay-control/);
});

test('who leaves before the list has come stays where they went', async ({ page, bank }) => {
  await logInWithKey(page, bank);
  // Holds back the list of questions for five seconds, so that the user can leave the page while
  // it is still empty.
  bank.disturb('POST /bank/pay-control/transactions', { delay: 5000, times: 1 });
  const payment = ask(bank, 'Платёж № 7');
  const list = page.waitForResponse(/pay-control\/transactions/);
  await expect(page).toHaveURL(/documents\/pay-control/);
  await page.getByRole('button', { name: 'Назад' }).click();
  await expect(page).toHaveURL(/\/cabinet\/main/);
  await list;
  // The late list has just arrived, and the app gets a second to react to it. Checked at once, the
  // address would be right even if the app were about to move the user.
  await page.waitForTimeout(1000);
  await expect(page).toHaveURL(/\/cabinet\/main/);
  // Leaving before the question was shown must not decline it, whereas going back from questions
  // that were shown does.
  expect(payment.decision()).toBe('WAITING');
});

test('a second notice adds to what the user is reading, and decides nothing', async ({ page, bank }) => {
  await logInWithKey(page, bank);
  const notices = [ask(bank, 'Платёж № 1')];
  await expect(question(page)).toBeVisible();
  // Asked after the first is on the screen, so it has to join an open page. The statuses below
  // show that its coming neither confirms nor declines the first.
  notices.push(ask(bank, 'Платёж № 2'));
  await expect(page.getByText('Подтвердить все')).toBeVisible();
  await expect(page.getByText('Платёж № 2')).toBeVisible();
  expect(notices.map(({ decision }) => decision())).toEqual(['WAITING', 'WAITING']);
  await page.getByRole('button', { name: 'Подтвердить все' }).click();
  await expect(page).toHaveURL(/\/cabinet\/main/);
  expect(notices.map(({ decision }) => decision())).toEqual(['SUCCEEDED', 'SUCCEEDED']);
});

test('another notice that comes while the first is being opened takes nobody from their payment', async ({
  page,
  bank,
}) => {
  await logInWithKey(page, bank);
  await openInApp(page, '/cabinet/operations/payment-order-rub');
  // Unfinished work that the question interrupts. It must still be there when the user is brought
  // back.
  await page.getByLabel('Сумма перевода').fill('7300');
  // Holds back the script that contains the question page until a second notice has come and the
  // list has been fetched for it. That puts the second notice into the short time in which the
  // page is still loading. Other scripts pass through unchanged.
  await page.route(/\.js$/, async (route) => {
    const response = await route.fetch();
    if ((await response.text()).includes('vn-pay-control-transaction-page')) {
      // Started before the push, so that the answer to the call it sets off cannot be missed.
      const list = page.waitForResponse(/pay-control\/transactions/);
      await onPhone(page, (phone) => phone.push({ type: 'PayControl_transaction' }));
      await list;
    }
    await route.fulfill({ response });
  });
  const payment = ask(bank, 'Платёж № 7');
  await page.getByRole('button', { name: 'Подтвердить' }).click();
  await expect.poll(() => payment.decision()).toBe('SUCCEEDED');
  await expect(page).toHaveURL(/payment-order-rub/);
  // The field groups the digits, so 7300 reads as 7 300; \s accepts an ordinary space as well as a
  // non-breaking one.
  await expect(page.getByLabel('Сумма перевода')).toHaveValue(/7\s300/);
});

test('a question is answered only after it was seen for a second, and so is the next one', async ({
  page,
  bank,
}) => {
  // Installed before the app loads, so that its timers run on the clock that the test later stops.
  await page.clock.install();
  await logInWithKey(page, bank);
  await stopClock(page);
  const payments = [ask(bank, 'Платёж № 1'), ask(bank, 'Платёж № 2'), ask(bank, 'Платёж № 3')];
  const decisions = () => payments.map(({ decision }) => decision());
  // An exact name is needed, for "Подтвердить" is also the beginning of "Подтвердить все" and
  // would match both buttons.
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  const passUntil = (isReached: () => Promise<boolean>) =>
    expect
      .poll(
        async () => {
          // Moves the page's time on by 20 ms per look, so a state is caught soon after it is
          // reached. The limit of 60 seconds is real time, not the page's.
          await page.clock.runFor(20);
          return isReached();
        },
        { intervals: [20], timeout: 60_000 },
      )
      .toBe(true);
  /** Taps as soon as the page has come, which does nothing, and then when the button works. */
  const tapTooEarlyAndAgain = async (name: string, former: string) => {
    const before = decisions();
    // The former question must be gone and the new button there exactly once. While the pages
    // change, both may be present, and the early tap could land on the old one.
    await passUntil(async () => !(await button(former).count()) && (await button(name).count()) === 1);
    // An ordinary click waits until the button is enabled, and so could never try the press that
    // comes too early. The back button is tried right after it for the same reason.
    await tapBlindly(button(name));
    await onPhone(page, (phone) => phone.back());
    // isEnabled throws if the button is not found in time; that counts as "not yet", and the clock
    // moves on.
    await passUntil(() =>
      button(name)
        .isEnabled({ timeout: 1000 })
        .catch(() => false),
    );
    // By now the button works, yet neither the early tap nor the back button has changed a
    // decision. The click that follows is the first to count.
    expect(decisions()).toEqual(before);
    await button(name).click();
  };

  const first = page.getByRole('button', { name: 'Платёж № 1' });
  await passUntil(async () => (await first.count()) === 1 && first.isEnabled());
  await first.click();
  // Confirming the first question leads back to the other two, whose button is new again and has
  // to be waited for in the same way.
  await tapTooEarlyAndAgain('Подтвердить', 'Подтвердить все');
  await expect.poll(decisions).toEqual(['SUCCEEDED', 'WAITING', 'WAITING']);
  await tapTooEarlyAndAgain('Подтвердить все', 'Подтвердить');
  await expect.poll(decisions).toEqual(['SUCCEEDED', 'SUCCEEDED', 'SUCCEEDED']);
});

test('a question waits until the sheet above the page is closed', async ({ page, bank }) => {
  await logInWithKey(page, bank);
  await press(page, 'Платеж');
  // Answers with an empty list are passed over, so this ends with the one that really carries the
  // question. It is set up before the bank asks.
  const notice = page.waitForResponse(
    async (answer) => /bank\/notices/.test(answer.url()) && (await answer.json()).length > 0,
  );
  const payment = ask(bank, 'Платёж № 7');
  await notice;
  // Gives the app time to move wrongly; that the address is unchanged right after the notice would
  // prove little.
  await page.waitForTimeout(1000);
  await expect(page).toHaveURL(/\/cabinet\/main/);
  await page.getByRole('button', { name: 'Закрыть' }).click();
  await expect(question(page)).toBeVisible();
  // The question came into view once the sheet was closed, and waiting behind it has neither
  // confirmed nor declined anything.
  expect(payment.decision()).toBe('WAITING');
});

test('a question that was decided elsewhere says so, and can be left', async ({ page, bank }) => {
  await logInWithKey(page, bank);
  const payment = ask(bank, 'Платёж № 7');
  await expect(question(page)).toBeVisible();
  // Decided behind the app's back while the question is open, so the press that follows comes too
  // late.
  payment.decideElsewhere();
  await page.getByRole('button', { name: 'Подтвердить' }).click();
  await expect(page.getByText('Этой операции больше нет')).toBeVisible();
  await page.getByRole('button', { name: 'Назад' }).click();
  await expect(page).toHaveURL(/\/cabinet\/main/);
  // The earlier decision stands: the late confirmation has not turned DECLINED into SUCCEEDED.
  expect(payment.decision()).toBe('DECLINED');
});
