/*
 * Follows the salary project from the list of employees to payrolls that are signed, paid,
 * recalled or deleted. The tests drive the page, but also read and change the records of the
 * running bank directly, so they can compare what the user is told with what was really stored.
 * `bank.disturb` spoils chosen answers; with `afterwards` the bank does the work first and only
 * its answer is lost. Company 1001 starts with three payrolls, №12 to №14, and the expected counts
 * and numbers build on that.
 */
import type { Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Organizations } from '../bank/companies/companies.ts';
import { Documents } from '../bank/core/documents.ts';
import { ownBank } from '../bank/core/requisites.ts';
import { Users } from '../bank/core/users.ts';
import { Employees } from '../bank/salary/employees.ts';
import { personalAccount } from '../bank/salary/first-data.ts';
import type { Line } from '../bank/salary/payroll-files.ts';
import { linesOf, receivers } from '../bank/salary/payrolls.ts';
import type { RunningBank } from '../bank/server.ts';
import { choose, press, pressAction, shown, tapBlindly } from './controls.ts';
import { countDrawn, crowds } from './crowds.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage, saveForOtherCompany } from './other.ts';
import { signBySms } from './pay.ts';
import { confirmBySms, leaveFor, logInOnPhone, typePin } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

const saved = 'Документ сохранен для дальнейшего подписания.';

/**
 * Reads the bank's records afresh on each call, newest first: a payroll just made is at index 0,
 * and №12 is the last of the three that are there from the start.
 */
const payrolls = (bank: RunningBank, companyId = '1001') =>
  bank
    .get(Documents)
    .of(companyId)
    .filter(({ docType }) => docType === 'payroll');
/**
 * Finds only lines that are drawn at the moment, which in a long payroll is a small part of them.
 */
const rows = (page: Page) => page.locator('salary-project-create-payroll-line');

async function open(page: Page, path = ''): Promise<void> {
  await logIn(page);
  await openInApp(page, `/cabinet/salary-project${path}`);
}

/**
 * Opens the menu of actions and picks one. With `row` it takes the list item containing that text;
 * without it the page must have a single such button, as Playwright refuses to click when several
 * match.
 */
async function act(page: Page, action: string, row?: string): Promise<void> {
  const owner = row ? page.getByRole('listitem').filter({ hasText: row }) : page;
  const dialog = page.getByRole('dialog');
  // A tap goes astray when the list is drawn anew just then.
  await expect(async () => {
    // The menu may have opened late, after the former try gave up. Another click would then aim at
    // a button behind the dialog.
    if (!(await dialog.isVisible())) {
      await owner.getByRole('button', { name: 'Действия' }).click({ timeout: 10_000 });
    }
    await expect(dialog).toBeVisible({ timeout: 5000 });
  }).toPass();
  // `exact` keeps an action from matching another whose name merely contains it.
  await dialog.getByRole('button', { name: action, exact: true }).click();
}

/** The field rewrites its text when it gets the focus, so it is entered first. */
async function retypeAmount(page: Page, amount: string): Promise<void> {
  const field = rows(page).first().getByLabel('Сумма');
  await field.click();
  await field.fill(amount);
}

/**
 * Adds a line by hand and returns once the dialog has closed, which is the sign that the line was
 * accepted. Account 900 belongs to none of the bank's employees, whereas 701 and 702 are taken.
 */
async function addLine(page: Page): Promise<void> {
  await press(page, 'Добавить сотрудника');
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('ФИО').fill('Лебедев Петр');
  await dialog.getByRole('textbox', { name: 'Номер счета' }).fill(personalAccount(900));
  await dialog.getByLabel('Сумма', { exact: true }).fill('1000,10');
  await dialog.getByRole('button', { name: 'Сохранить' }).click();
  await expect(dialog).toBeHidden();
}

test('employees are added once, edited with their codes kept, and deleted', async ({ page, bank }) => {
  // In these records `firstName` holds the surname, `secondName` the given name and `lastName` the
  // patronymic, as the expectations below show.
  const find = (surname: string) =>
    bank
      .get(Employees)
      .of('1001')
      .filter(({ firstName }) => firstName === surname);
  await open(page, '/employees/edit?id=1');
  await closeMessage(page, 'Сотрудник не найден');
  await press(page, 'Добавить сотрудника');
  // The space at the end must not reach the record: the stored given name is expected without it.
  await page.getByRole('textbox', { name: 'ФИО' }).fill('Лебедев Петр ');
  await page.getByRole('textbox', { name: 'Номер счета' }).fill(personalAccount(701));
  await press(page, 'Сохранить');
  await closeMessage(page, 'Сотрудник с таким номером счета/карты уже есть в Вашем списке');
  await page.getByRole('textbox', { name: 'Номер счета' }).fill(personalAccount(900));
  await saveForOtherCompany(page, bank);
  await press(page, 'Сохранить');
  await expect(page.getByText('Новый сотрудник сохранен')).toBeVisible();
  // The address gains no id after saving, and the form stays until the message is closed.
  await expect(page).toHaveURL(/employees\/edit$/);
  await closeMessage(page, 'Новый сотрудник сохранен');
  expect(find('Лебедев')).toMatchObject([{ secondName: 'Петр', userCardNumber: '' }]);

  await act(page, 'Редактировать', 'Орлов');
  await page.getByRole('textbox', { name: 'ФИО' }).fill('Орлов Иван Павлович');
  await press(page, 'Сохранить');
  await closeMessage(page, 'Данные сотрудника отредактированы');
  // The third word of the name arrives as `lastName`, while the code and the deduction, which the
  // test never touches, have to survive the edit.
  expect(find('Орлов')).toMatchObject([{ lastName: 'Павлович', code2Ndfl: '2000', deductionAmount: 1500 }]);

  await shown(page, 'Лебедев Петр').click();
  await shown(page, 'Ким Анна').click();
  // A refusal can come with status 200 and be told only by `errorCode`. It is given twice, once
  // for each ticked employee, and the message has to name both.
  const used = new Answer(200, { errorCode: '9', errorText: 'Есть в ведомости' });
  bank.disturb('DELETE rest/corp/delete/document', { answer: used, times: 2 });
  await press(page, 'Удалить');
  await press(page, 'Да, удалить');
  await closeMessage(page, /Ким Анна.* Есть в ведомости.*Лебедев Петр. Есть в ведомости/);
  // With the id in the path, only this one deletion fails. The other goes through, so the list
  // loses one employee and the failed one stays ticked for another try.
  bank.disturb(`DELETE rest/corp/delete/document/${find('Ким')[0].id}`, { answer: new Answer(500) });
  await press(page, 'Удалить');
  await press(page, 'Да, удалить');
  await closeMessage(page, 'Кто удален, покажет список сотрудников.');
  await expect(shown(page, 'Лебедев Петр')).toHaveCount(0);
  await expect(page.getByRole('checkbox', { name: 'Ким Анна' })).toBeChecked();
});

test('an employee is saved when the bank has them, whatever became of its answer', async ({ page, bank }) => {
  // `times` stands after the spread, so only one answer is spoilt whatever the caller passes. What
  // the page asks next gets a true answer, and from that it can learn whether the employee was
  // stored.
  const save = async (name: string, disturbance: Parameters<typeof bank.disturb>[1]) => {
    bank.disturb('POST rest/corp/salary_list', { ...disturbance, times: 1 });
    await page.getByRole('textbox', { name: 'ФИО' }).fill(name);
    await press(page, 'Сохранить');
  };
  await open(page, '/employees/edit');
  await page.getByRole('textbox', { name: 'Номер счета' }).fill(personalAccount(900));
  // An empty answer with status 200 proves nothing: here the bank has stored nothing, so the page
  // must report a failure. In the next call the bank stores the employee and then drops the
  // connection, and the page must report success.
  await save('Лебедев Петр', { answer: new Answer(200) });
  await closeMessage(page, 'Сотрудник не сохранен.');
  await save('Лебедев Петр', { drop: true, afterwards: true });
  await closeMessage(page, 'Новый сотрудник сохранен');

  await act(page, 'Редактировать', 'Лебедев');
  // The same pair for an edit, with the answers swapped round: an error with nothing stored, then
  // an empty success after the change was made.
  await save('Лебедев Павел', { answer: new Answer(500) });
  await closeMessage(page, 'Сотрудник не сохранен.');
  await save('Лебедев Павел', { answer: new Answer(200), afterwards: true });
  await closeMessage(page, 'Данные сотрудника отредактированы');
});

test('a file whose answer is lost becomes one payroll', async ({ page, bank }) => {
  await open(page, '/history');
  await press(page, 'Новая ведомость');
  const upload = () =>
    page.getByLabel('Загрузить в формате 1С').setInputFiles('bank/salary/samples/payroll.xml');
  const route = 'POST rest/corp/velk/request/payroll/import';
  bank.disturb(route, { answer: new Answer(500), times: 1 });
  await upload();
  await closeMessage(page, 'Загружена ли ведомость, покажет список.');
  // Counted after the upload that stored nothing, so the sum at the end covers the second upload
  // alone: one payroll more, even though its answer was an error.
  const before = payrolls(bank).length;
  bank.disturb(route, { answer: new Answer(500), afterwards: true, times: 1 });
  await upload();
  await expect(page.getByRole('dialog', { name: 'Это ведомость из файла?' })).toContainText('Сотрудников: ');
  await press(page, 'Да, открыть');
  await expect(rows(page).first()).toBeVisible();
  expect(payrolls(bank)).toHaveLength(before + 1);
});

test('who has closed the dialog before the answer is lost is not asked about the payroll', async ({
  page,
  bank,
}) => {
  await open(page, '/history');
  await press(page, 'Новая ведомость');
  bank.disturb('POST rest/corp/velk/request/payroll/import', { answer: new Answer(500), afterwards: true });
  // Holds the upload back in the browser until the import dialog has left the page. Otherwise the
  // lost answer could come before the user closes the dialog, and the question about the payroll
  // would be in order.
  await page.route(/payroll\/import/, async (route) => {
    await page.locator('vn-salary-project-import-modal').waitFor({ state: 'detached' });
    await route.continue();
  });
  await page.getByLabel('Загрузить в формате 1С').setInputFiles('bank/salary/samples/payroll.xml');
  await page.getByRole('dialog').getByRole('button', { name: 'Закрыть' }).click();
  await closeMessage(page, 'Загружена ли ведомость, покажет список.');
});

test('a payroll waits for the list of accounts, in which the salary account stands', async ({
  page,
  bank,
}) => {
  // The list of accounts fails until `answerAgain` is called, so the payroll form can offer only a
  // retry and no button to sign.
  const answerAgain = bank.disturb('GET rest/corp/account', { answer: new Answer(500) });
  await open(page, '/create-payroll');
  // The main page, which is still in sight at first, has such a button too.
  const again = page.locator('salary-project-create-payroll').getByRole('button', { name: 'Повторить' });
  await expect(again).toBeVisible();
  await expect(page.getByRole('button', { name: 'Подписать и отправить' })).toHaveCount(0);
  answerAgain();
  await again.click();
  await expect(page.getByRole('button', { name: 'Подписать и отправить' })).toBeVisible();
  await expect(page.getByLabel('Номер зарплатного счёта юр. лица')).toHaveCount(0);
});

test('ticked employees are paid what the screen shows, though the payroll is refused at first', async ({
  page,
  bank,
}) => {
  // With no processing time the bank can finish the payroll while the last poll of this test is
  // waiting.
  bank.get(Documents).processing = 0;
  await open(page);
  await press(page, 'Сотрудники');
  await shown(page, 'Белова Мария').click();
  await shown(page, 'Зайцев Олег').click();
  await press(page, 'Выплатить зарплату');
  await rows(page).nth(0).getByLabel('Сумма').fill('100,10');
  await rows(page).nth(1).getByLabel('Сумма').fill('200,20');
  await expect(shown(page, 'Сумма выплат:')).toContainText(/300,30/);
  await expect(shown(page, 'Количество сотрудников:')).toContainText('2');
  const refusal = new Answer(200, { errorCode: '3024', errorText: 'Сервис занят' });
  // Only the sending is refused, after the payroll has been saved and signed. That is why the
  // lines are locked afterwards, and why the next press sends the same document without another
  // SMS code.
  bank.disturb('PUT rest/corp/document/send', { answer: refusal, times: 1 });
  await signBySms(page, bank);
  await closeMessage(page, 'Сервис занят');
  await expect(page.getByRole('button', { name: 'Добавить сотрудника' })).toBeDisabled();
  await expect(rows(page).nth(0).getByLabel('Сумма')).toBeDisabled();
  await pressAction(page, 'Отправить');
  await closeMessage(page, 'Документ подписан и отправлен в банк.');
  await expect(shown(page, 'Зарплатная ведомость отправлена в банк')).toBeVisible();
  // The last line of the test polls this same object, so it relies on the bank changing its record
  // in place.
  const [payroll] = payrolls(bank);
  // Amounts are stored with a point and no closing zero: `100,10` becomes `100.1`. The line paid
  // to an account carries the bank's code, the one paid to a card does not.
  expect(linesOf(payroll)).toEqual([
    { fullName: 'Белова Мария Андреевна', account: personalAccount(702), amount: '100.1', bic: ownBank.bik },
    { fullName: 'Зайцев Олег Ильич', cardNumber: '2200701234567890', amount: '200.2' },
  ]);

  await press(page, 'Создать платеж на основании');
  await expect(page.getByRole('textbox', { name: /^Сумма/ })).toHaveValue('300,30');
  await choose(page, 'Откуда списать', '*4821');
  await choose(page, 'Вид платежа', 'Зарплата');
  await pressAction(page, 'Подписать и отправить');
  await expect(page.locator('cm-signing vn-operation-subject')).toContainText('счет *6118');
  await confirmBySms(page, bank);
  // The payroll itself is never sent again; it ends because the payment made from it was carried
  // out.
  await expect.poll(() => payroll.status).toBe('end');
});

test('a payroll for a third party keeps its payee through editing and copying, is sent and recalled', async ({
  page,
  bank,
}) => {
  const [{ accNumber, companyName }] = receivers;
  await open(page, '/history');
  await press(page, 'Новая ведомость');
  await press(page, 'Создать новую ведомость');
  await addLine(page);
  await shown(page, 'Создать ведомость за третье лицо').click();
  await choose(page, 'Наименование юр.лица', 'Кадровый');
  // The first answer is lost: the second save must find that payroll.
  bank.disturb('POST rest/corp/velk/request/payroll', {
    answer: new Answer(502),
    afterwards: true,
    times: 1,
  });
  await pressAction(page, 'Сохранить');
  await closeMessage(page, 'Неизвестно, сохранён ли документ');
  // The bank already has the payroll, so this save must lead to a question about the existing one
  // and not to a second copy.
  await pressAction(page, 'Сохранить');
  await press(page, 'Это он, продолжить');
  await closeMessage(page, saved);
  await expect(shown(page, 'Зарплатная ведомость сохранена')).toBeVisible();
  await press(page, 'Готово');
  // The 2 in the button is a check as well: a copy made by the repeated save would raise it to 3.
  await page.getByRole('button', { name: /^На подпись\s*2/ }).click();

  await act(page, 'Редактировать', '№15');
  await retypeAmount(page, '500');
  await pressAction(page, 'Сохранить');
  await closeMessage(page, saved);
  await press(page, 'Готово');
  // Repeating №15 makes №16, which is the one that gets signed, sent and later recalled.
  await act(page, 'Повторить операцию', '№15');
  await signBySms(page, bank);
  await closeMessage(page, 'Документ подписан и отправлен в банк.');
  const same = {
    receiverAccNumber: accNumber,
    thirdPersonCompany: companyName,
    payrollLines: [{ amount: '500' }],
  };
  // Cutting off the last three leaves the payrolls made here, №16 and №15. Both must have the same
  // payee and the edited sum.
  expect(payrolls(bank).slice(0, -3)).toMatchObject([same, same]);

  await press(page, 'Создать платеж на основании');
  await expect(page).toHaveURL(
    new RegExp(`payment-order-rub\\?amount=500&tgtNumber=${accNumber}&tgtBankBik=044525881`),
  );
  await expect(page.getByLabel('Сумма перевода')).toHaveValue(/^500/);
  await press(page, 'Назад');
  await press(page, 'Готово');
  await press(page, 'Все');
  await page.getByRole('button', { name: /^№16/ }).click();
  await expect(shown(page, 'Сотрудники получат деньги после его исполнения')).toBeVisible();
  await page.goBack();
  await act(page, 'Отозвать', '№16');
  await page.getByLabel('Причина отзыва').fill('Ошиблись в сумме');
  await press(page, 'Отправить заявку');
  await confirmBySms(page, bank);
  await closeMessage(page, 'Запрос успешно отправлен');
  await expect(page.getByRole('listitem').filter({ hasText: '№16' })).toContainText('Отозван');
});

test('files become payrolls, and leaving deletes none but an unsound one that was just imported', async ({
  page,
  bank,
}) => {
  // Builds an upload in memory, which lets a test choose the name and the contents separately.
  const file = (name: string, text: string) => ({ name, mimeType: 'text/plain', buffer: Buffer.from(text) });
  const picker = page.getByLabel('Загрузить в формате текстового файла');
  await open(page, '/history');
  await press(page, 'Новая ведомость');
  // The first file fails by its extension and the second by its contents, each with a message of
  // its own. The dialog must stay usable after both.
  await picker.setInputFiles(file('list.pdf', ''));
  await closeMessage(page, 'не поддерживаемое разрешение файла');
  await picker.setInputFiles(file('list.txt', 'ничего'));
  await closeMessage(page, 'Ошибка импорта');
  // Goes through both ways of leaving. The first round finds the import dialog open already; the
  // second has to come back to the list and open it.
  for (const [index, way] of ['Назад', 'Отменить'].entries()) {
    if (index) {
      await openInApp(page, '/cabinet/salary-project/history');
      await press(page, 'Новая ведомость');
    }
    // The name checks two things at once: an extension in capitals is accepted, and `<b>` appears
    // in the message as plain text. The Latin letters make the line faulty, so this payroll is
    // unsound from the start.
    await picker.setInputFiles(file('<b>.TXT', `Ivan Orlov;${personalAccount(701)};10`));
    await closeMessage(page, 'Загрузка файла <b>.TXT завершена.');
    await expect(rows(page)).toContainText('ФИО: неверный формат');
    // The import is stored at once, three payrolls and one more. Leaving has to delete it again,
    // which takes a moment, hence the poll for 3.
    expect(payrolls(bank)).toHaveLength(4);
    await press(page, way);
    await expect.poll(() => payrolls(bank).length).toBe(3);
  }

  // №14 is unsound now as well, but only on the screen and not freshly imported, so leaving must
  // not delete it.
  await act(page, 'Редактировать', '№14');
  await retypeAmount(page, '');
  await expect(shown(page, 'Найдено ошибок в документе: 1')).toBeVisible();
  await press(page, 'Отменить');

  const importSound = async () => {
    await press(page, 'Новая ведомость');
    await page.getByLabel('Загрузить в формате 1С').setInputFiles('bank/salary/samples/payroll.xml');
    await closeMessage(page, 'завершена.');
  };
  // This import was sound and is spoilt by hand afterwards. It must stay when the user leaves, and
  // so counts in the 5 below: three from the start, this one and the next.
  await importSound();
  await retypeAmount(page, '');
  await expect(shown(page, 'Найдено ошибок в документе: 1')).toBeVisible();
  await press(page, 'Отменить');
  await importSound();
  await rows(page)
    .getByRole('button', { name: /^Орлов/ })
    .click();
  // The dialog is cancelled, so the name typed here must not get into the saved line. The line
  // also has to keep the birth date and the code that came with the file.
  await page.getByRole('dialog').getByLabel('ФИО').fill('Чужой Человек');
  await press(page, 'Отмена');
  await pressAction(page, 'Сохранить');
  await closeMessage(page, saved);
  expect(payrolls(bank)).toHaveLength(5);
  expect(linesOf(payrolls(bank)[0])[0]).toMatchObject({
    fullName: 'Орлов Иван Петрович',
    birthDate: '1984-03-17',
    revenueTypeCode: '1',
  });
});

test('a corrected account goes out without the bank of the former one', async ({ page }) => {
  await open(page, '/history');
  await press(page, 'Новая ведомость');
  // Both lines have the same name and sum and differ only in the account, so a mix-up of the banks
  // can be seen by account.
  const lines = [701, 702].map((serial) => `Орлов Иван;${personalAccount(serial)};10`);
  await page
    .getByLabel('Загрузить в формате текстового файла')
    .setInputFiles({ name: 'list.txt', mimeType: 'text/plain', buffer: Buffer.from(lines.join('\n')) });
  await closeMessage(page, 'завершена.');
  await rows(page)
    .first()
    .getByRole('button', { name: /^Орлов/ })
    .click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('textbox', { name: 'Номер счета' }).fill(personalAccount(900));
  await dialog.getByRole('button', { name: 'Сохранить' }).click();
  // The wait begins before the press, since the request may be over by the time `pressAction`
  // returns.
  const saving = page.waitForRequest(/request\/payroll/);
  await pressAction(page, 'Сохранить');
  await closeMessage(page, saved);
  const { payrollLines } = (await saving).postDataJSON() as { payrollLines: Line[] };
  // The corrected line has no `bic`, because the former one belonged to the replaced account. The
  // untouched line keeps its own.
  expect(payrollLines.map(({ account, bic }) => [account, bic])).toEqual([
    [personalAccount(900), undefined],
    [personalAccount(702), ownBank.bik],
  ]);
});

// Each entry pairs a change with the steps that make it. Inside this loop `act` is the function of
// the entry and hides the helper above. Four changes would be lost by leaving, so the page must
// stay; a search changes nothing in the payroll, so the page may go.
for (const [change, act] of [
  ['a sum', (page) => retypeAmount(page, '700')],
  [
    'a removed employee',
    (page) =>
      page
        .getByRole('button', { name: /^Удалить: / })
        .first()
        .click(),
  ],
  [
    'a half-typed employee',
    async (page) => {
      await press(page, 'Добавить сотрудника');
      await page.getByRole('dialog').getByLabel('ФИО').fill('Лебедев');
    },
  ],
  [
    'ticked employees',
    async (page) => {
      // This entry leaves the payroll that was opened and starts a new one from the ticks. Its
      // unsaved content is just the choice of employees.
      await openInApp(page, '/cabinet/salary-project');
      await press(page, 'Сотрудники');
      await shown(page, 'Белова Мария').click();
      await press(page, 'Выплатить зарплату');
      await expect(shown(page, 'Количество сотрудников:')).toContainText('1');
    },
  ],
  ['only a search', (page) => page.getByPlaceholder('Поиск').fill('а')],
] satisfies [string, (page: Page) => Promise<void>][]) {
  const stays = change !== 'only a search';
  test(`a payroll with ${change} ${stays ? 'stays' : 'goes'} when another company is chosen elsewhere`, async ({
    page,
    bank,
  }) => {
    await open(page, `/update-payroll/${payrolls(bank)[0].id}`);
    await expect(rows(page)).not.toHaveCount(0);
    await act(page);
    // The bank has to know the new company before the page is told, because the page then asks the
    // bank which one is active.
    bank.get(Users).byLogin('ivanova')!.activeCompanyId = '1002';
    const asked = page.waitForResponse(/rest\/corp\/company/);
    // Plays another tab. A message does not return to the channel object that sent it, but other
    // objects with the same name receive it, even in the same page.
    await page.evaluate(() => new BroadcastChannel('company').postMessage('1002'));
    await asked;
    if (stays) {
      // The rows are there from the beginning, so checking at once would prove nothing. The pause
      // gives the page time to leave wrongly.
      await page.waitForTimeout(500);
      await expect(rows(page)).not.toHaveCount(0);
    } else {
      await closeMessage(page, 'Вы перешли к компании');
    }
  });
}

test('an employee who is being typed outlasts the lock', async ({ page, bank }) => {
  await logInOnPhone(page, bank);
  await openInApp(page, '/cabinet/salary-project/create-payroll');
  await press(page, 'Добавить сотрудника');
  await page.getByRole('dialog').getByLabel('ФИО').fill('Лебедев');
  // The absence is long enough for the app to ask for the PIN; after that the dialog must be back
  // with its text.
  await leaveFor(page, 31);
  await typePin(page, '01234');
  await expect(page.getByRole('dialog').getByLabel('ФИО')).toHaveValue('Лебедев');
});

test('a double tap takes employees once and removes one; a deleted payroll gives way to the list', async ({
  page,
  bank,
}) => {
  await open(page, '/employees');
  await shown(page, 'ФИО, счет').click();
  // `delay` is the time each press is held down, which makes the two taps more like those of a
  // finger.
  await page.getByRole('button', { name: 'Выплатить зарплату' }).dblclick({ delay: 60 });
  await expect(page.locator('salary-project-employees')).toBeHidden();
  await page.getByRole('button', { name: /^Удалить: Белова/ }).dblclick({ delay: 60 });
  // Five employees were taken and one removed. Had the second tap on either button counted, there
  // would be more than 4 rows, or only 3.
  await expect(rows(page)).toHaveCount(4);
  await press(page, 'Отменить');
  await expect(rows(page)).toHaveCount(0);

  await page.getByRole('button', { name: /^№14/ }).click();
  await expect(page.locator('salary-project-history')).toBeHidden();
  await act(page, 'Удалить');
  await press(page, 'Да, удалить');
  await closeMessage(page, 'удален.');
  await expect(page.locator('salary-project-payroll-info')).toHaveCount(0);
  expect(payrolls(bank)).toHaveLength(2);

  // A new payroll must start empty, with nothing left of the lines that were given up earlier.
  await press(page, 'Новая ведомость');
  await press(page, 'Создать новую ведомость');
  await expect(shown(page, 'В ведомости пока нет сотрудников')).toBeVisible();
});

test('a payroll that was carried out names the payments that the bank refused', async ({ page, bank }) => {
  const refused = { documentNumber: '102', amount: '34499.50', declineInfo: 'Счет закрыт' };
  // Of the two payments only the second has a reason for refusal, so only that one may be named.
  // In the pattern below the dot between the digits accepts whichever space separates the
  // thousands.
  Object.assign(payrolls(bank).at(-1)!, { paymentOrderList: [{ ...refused, declineInfo: '' }, refused] });
  await open(page, '/history');
  await page.getByRole('button', { name: /^№12.*Исполнен/ }).click();
  await expect(page.getByRole('alert')).toContainText(/№ 102 на 34.499,50₽: Счет закрыт/);
});

test('a payroll that a colleague has deleted leaves the list when it is tapped', async ({ page, bank }) => {
  await open(page, '/history');
  const row = page.getByRole('button', { name: /^№14/ });
  // The row must be on the screen before the record is deleted; otherwise the list would simply
  // load without it and there would be nothing to tap.
  await expect(row).toBeVisible();
  bank.get(Documents).delete('1001', payrolls(bank)[0].id);
  await row.dblclick({ delay: 60 });
  await expect(page.getByRole('button', { name: /^№13/ })).toBeVisible();
  await expect(row).toHaveCount(0);
});

test('a social payment that its user may not send is only called saved', async ({ page, bank }) => {
  Object.assign(bank.get(Users).byLogin('ivanova')!, { activeCompanyId: '1002', mayNotSend: true });
  // The contract number gives this company the salary project; without one it would only be
  // offered the connection, as the next test shows.
  bank.get(Organizations).get('1002')!.paymentContractNumber = 'ЗП-7';
  await open(page, '/create-payroll');
  await addLine(page);
  await shown(page, 'Создать ведомость за третье лицо').click();
  // Naming the payout and typing an account, instead of choosing a company, is what makes this a
  // social payment in the record.
  await page.getByLabel('Наименование выплаты').fill('Матпомощь');
  await page.getByLabel('Номер счета поступления выплат').fill(personalAccount(990));
  await signBySms(page, bank);
  // Signing succeeds but the user lacks the right to send, so every later text has to speak of a
  // saved payroll and not of a sent one.
  await closeMessage(page, 'Недостаточно прав для отправки документа в Банк');
  await expect(shown(page, 'Зарплатная ведомость сохранена')).toBeVisible();
  await expect(shown(page, /второе не нужно\.\s+Сама ведомость еще не отправлена в банк/)).toBeVisible();
  expect(payrolls(bank, '1002')).toMatchObject([
    { isSocialPayment: true, socialPaymentBikBank: '044525881' },
  ]);
  await press(page, 'Создать платеж на основании');
  await expect(page).toHaveURL(new RegExp(`tgtNumber=${personalAccount(990)}`));
});

test('a company without the project is offered it and asks for it', async ({ page, bank }) => {
  bank.get(Users).byLogin('ivanova')!.activeCompanyId = '1002';
  // The processing time is long, so that the claim is still under way when the test looks at the
  // history.
  bank.get(Documents).processing = 600_000;
  // Without the company's claims nobody knows whether it has asked already.
  const answerAgain = bank.disturb('GET rest/corp/document/', { answer: new Answer(500) });
  await open(page);
  await expect(shown(page, 'Не удалось открыть зарплатный проект')).toBeVisible();
  answerAgain();
  await press(page, 'Повторить');
  await press(page, 'Подключить');
  await page.getByLabel('Количество сотрудников').fill('4');
  await page.getByLabel('ФИО контактного лица').fill('Иванова Анна');
  await page.getByLabel('Телефон контактного лица').fill('9161234567');
  await page.getByText('С условиями и тарифами банка согласен').click();
  await pressAction(page, 'Отправить');
  await confirmBySms(page, bank);
  await closeMessage(page, 'Заявление на подключение Зарплатного проекта отправлено в банк.');
  await expect(shown(page, 'История заявок')).toBeVisible();
  // Only visible items count, as pages out of sight may hold items of the same kind.
  await expect(page.locator('vn-history-item').filter({ visible: true })).toHaveCount(1);
});

test('of a payroll with 500 lines only those near the screen are drawn, and a press leads to the faulty one', async ({
  page,
  bank,
}) => {
  const { fill, open: openPayroll, move: search } = crowds.employees;
  fill(bank);
  await logIn(page);
  // Counting starts before the payroll is opened, or the lines of the first drawing would be
  // missed.
  const drawn = await countDrawn(page, 'salary-project-create-payroll-line');
  await openPayroll(page, bank);
  await search(page);
  // The search leaves one line on the screen, yet the total below must still say 500.
  await expect(rows(page)).toHaveCount(1);
  const { inFrame, atOnce } = await drawn();
  expect(inFrame).toBeLessThanOrEqual(8);
  expect(atOnce).toBeLessThan(80);
  await expect(shown(page, 'Количество сотрудников:')).toContainText('500');

  // While the search is on, the first line is the one that was found, so the emptied sum belongs
  // to that employee. The press to sign must then bring this very line into view and focus its
  // sum.
  await retypeAmount(page, '');
  await tapBlindly(page.getByRole('button', { name: 'Подписать и отправить' }));
  await expect(rows(page).filter({ hasText: 'Яковлева Юлия' }).getByLabel('Сумма')).toBeFocused();
});

test('the kit shows the dismissed, the registers and the contracts', async ({ page }) => {
  // The tab of the dismissed depends on this setting, which is put in place before the login.
  await startWithSettings(page, { salaryProject: { basic: { enabledFired: true } } });
  await logIn(page);
  await openInApp(page, '/cabinet/kit/salary');
  await expect(shown(page, 'ЗП-2024/118 от 12.02.2024')).toBeVisible();
  await shown(page, /^\s*Уволены\s*$/).click();
  await expect(shown(page, 'Выбран 1 сотрудник')).toBeVisible();
  await shown(page, 'Выбрать все').click();
  await press(page, 'Добавить');
  await expect(shown(page, 'Сумма поручения: 5000')).toBeVisible();
  await expect(shown(page, 'Громов Павел Сергеевич: Исполнен')).toBeVisible();
  await page.getByRole('button', { name: 'Сохранить копию' }).last().click();
  await expect(shown(page, 'Реестр на увольнение сотрудников №11')).toBeVisible();
  // This list takes a name and an account only, without the sum that a line of a payroll file has.
  const buffer = Buffer.from(`Лебедев Петр;${personalAccount(900)}`);
  await page
    .getByLabel('Список сотрудников')
    .setInputFiles({ name: 'list.txt', mimeType: 'text/plain', buffer });
  await expect(shown(page, 'Лебедев Петр').first()).toBeVisible();
});
