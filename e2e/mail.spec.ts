/*
 * Walks the app's mail through a browser page against a running test bank, from writing and
 * signing a letter to the unread badge, the look of letters on a small phone and the letters that
 * must be read. One helper logs in and fills in a new letter but leaves it unsaved; the helpers
 * that save or sign go on from that page, so they need it to have run first. Scenarios arrange
 * trouble at the bank just before the action it should hit. Results are judged by the screen and,
 * where it matters, by the letters and files that the bank itself holds.
 */
import type { Locator, Page } from '@playwright/test';
import { Answer } from '../bank/bank.ts';
import { Documents } from '../bank/core/documents.ts';
import { Attachments } from '../bank/documents/attachments.ts';
import { Letters } from '../bank/mail/letters.ts';
import type { RunningBank } from '../bank/server.ts';
import { choose, press, pressAction } from './controls.ts';
import { filed } from './filed.ts';
import { logIn, openInApp } from './log-in.ts';
import { closeMessage } from './other.ts';
import { confirmBySms, logInOnPhone, onPhone, typePin } from './phone.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

/**
 * Typed into the form, looked for as a link in the list, and used to pick these letters out of
 * what the bank has filed. A letter saved under another caption would be missing from lettersOf.
 */
const subject = 'Выписка за год';
/**
 * The status is 200 and the refusal stands in the body, so a page that looked at the status alone
 * would take it for success. It is used up by one request, which lets the next attempt go through.
 */
const refusal = { answer: new Answer(200, { errorCode: '9', errorText: 'Банк отказал' }), times: 1 };
/**
 * Matched by how the accessible name begins, so the link is found with a count and without one.
 * Its visible text is the bare number that the tests compare.
 */
const badge = (page: Page) => page.getByRole('link', { name: /^Сообщения/ });
const lettersOf = (bank: RunningBank) => filed(bank).filter(({ caption }) => caption === subject);
/**
 * Names are gathered over the letters with this subject and sorted, so the order of uploads
 * doesn't matter. Duplicates are kept on purpose of the checks: a file stored twice appears twice
 * and fails toEqual.
 */
const filesOf = (bank: RunningBank) =>
  lettersOf(bank)
    .flatMap(({ id }) =>
      bank
        .get(Attachments)
        .of(id)
        .map(({ file }) => file.name),
    )
    .sort();

/**
 * Files are made in memory with their own name as content. setInputFiles replaces what the input
 * held before, so a second call hands over the new files alone; keeping the earlier ones is up to
 * the page.
 */
const attach = (page: Page, ...names: string[]) =>
  page
    .locator('input[type=file]')
    .setInputFiles(names.map((name) => ({ name, mimeType: 'text/plain', buffer: Buffer.from(name) })));

async function write(page: Page): Promise<void> {
  await logIn(page);
  await badge(page).click();
  await press(page, 'Написать в банк');
  await page.getByLabel('Тема').fill(subject);
  // The long text isn't typed in the form itself: a button opens a dialog with the real text box,
  // and "Готово" takes the text back.
  await page.locator('textarea-long-form-control').getByRole('button').click();
  await page.getByRole('dialog').getByRole('textbox').fill('Просим прислать выписку.');
  await press(page, 'Готово');
  // Later steps look for a dialog by role, so this one has to be gone before they can mean
  // another.
  await expect(page.getByRole('dialog')).toBeHidden();
}

async function saveAndReopen(page: Page): Promise<void> {
  await pressAction(page, 'Сохранить');
  await closeMessage(page, 'Сообщение создано для дальнейшего подписания и отправки.');
  // Without this wait the check of the subject below could pass on the form that is just closing,
  // and nothing would have been reopened.
  await expect(page.locator('vn-mail-message-edit-page')).toHaveCount(0);
  await page.getByRole('link', { name: subject }).click();
  await expect(page.getByLabel('Тема')).toHaveValue(subject);
}

/**
 * Stops after the confirmation and doesn't check the outcome, because one caller expects success
 * and another a refusal.
 */
async function sign(page: Page, bank: RunningBank): Promise<void> {
  await pressAction(page, 'Отправить');
  await confirmBySms(page, bank);
}

test('a letter is saved, edited, signed and answered; its files are those on the screen', async ({
  page,
  bank,
}) => {
  // Triples the time limit, as this scenario goes through four attempts to send and then an
  // answer.
  test.slow();
  // Set before the letter is sent, since the status is expected to be "end" at once, with no
  // polling.
  bank.get(Documents).processing = 0;
  await write(page);
  await choose(page, 'Подразделение банка', 'Валютный контроль');
  await attach(page, 'a.txt', 'b.txt');
  await saveAndReopen(page);

  await press(page, 'Удалить a.txt');
  await attach(page, 'c.txt');
  // The first attempt fails at deleting the stored a.txt, so the letter must not go on to signing.
  bank.disturb('DELETE rest/corp/attachment', refusal);
  await pressAction(page, 'Отправить');
  await closeMessage(page, 'Банк отказал');
  // The button is there again after the refusal: the file is still at the bank, so the screen
  // shows it and its removal has to be asked for anew.
  await press(page, 'Удалить a.txt');
  // With "afterwards" the bank does the work and then the answer is lost. So c.txt is stored,
  // while the page sees a failed upload.
  bank.disturb('POST rest/corp/attachment', { drop: true, afterwards: true, times: 1 });
  await pressAction(page, 'Отправить');
  await closeMessage(page, 'Не все файлы дошли');
  await pressAction(page, 'Отправить');
  // The third attempt gets as far as the confirmation and is cancelled there. Either caption may
  // close it, and first() keeps the click valid if both are present.
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /Отмена|Закрыть/ })
    .first()
    .click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await sign(page, bank);
  await closeMessage(page, 'Сообщение отправлено в банк.');
  // An array in toMatchObject must also agree in length, so this proves that four attempts to send
  // left one letter and not several.
  expect(lettersOf(bank)).toMatchObject([{ status: 'end', sectionId: '2' }]);
  // a.txt went with the second request to delete it, and c.txt is there once although its first
  // answer was lost.
  expect(filesOf(bank)).toEqual(['b.txt', 'c.txt']);

  await expect(page).toHaveURL(/list\/outbox/);
  // The other tests start with 2 unread letters, so 3 includes the bank's reply to this one.
  await page.getByRole('button', { name: /^Входящие 3/ }).click();
  await page.getByRole('link', { name: `RE: ${subject}` }).click();
  await expect(page.locator('vn-letter-text')).toContainText('Ваше письмо получено');
  await press(page, 'Ответить');
  // Each reply puts its own prefix in front; the one that is already there isn't merged with it.
  await expect(page.getByLabel('Тема')).toHaveValue(`RE: RE: ${subject}`);
});

test('of files whose answers were lost, none is sent twice and a removed one is deleted', async ({
  page,
  bank,
}) => {
  await write(page);
  await saveAndReopen(page);
  await attach(page, 'a.txt', 'b.txt');
  // Both uploads reach the bank and both answers are lost, so the page can't tell from them that
  // a.txt and b.txt are stored.
  bank.disturb('POST rest/corp/attachment', { drop: true, afterwards: true, times: 2 });
  // The request that could tell which files arrived is refused as well, which leaves the page in
  // doubt until the next save.
  bank.disturb('GET rest/corp/attachment', refusal);
  await pressAction(page, 'Сохранить');
  await closeMessage(page, 'Не все файлы дошли');
  const list = page.getByRole('button', { name: /^Загружено/ });
  // The list may be folded or open at this point, and a click on an open one would fold it and
  // hide the button needed next.
  if ((await list.getAttribute('aria-expanded')) === 'false') {
    await list.click();
  }
  await press(page, 'Удалить a.txt');
  await pressAction(page, 'Сохранить');
  await closeMessage(page, 'Сообщение создано');
  // One b.txt means that it wasn't sent again; no a.txt means that its removal reached the bank,
  // though the page had no answer about its upload.
  expect(filesOf(bank)).toEqual(['b.txt']);
});

test('a letter whose deletion gets no answer is gone, or said to be there', async ({ page, bank }) => {
  await write(page);
  await saveAndReopen(page);
  // Starts from the letter's own page and leaves the outcome to the caller. It can run twice in a
  // row because a failed deletion keeps that page open.
  const remove = async () => {
    await press(page, 'Действия');
    await page.getByRole('dialog').getByRole('button', { name: 'Удалить' }).click();
    await press(page, 'Да');
  };
  bank.disturb('DELETE rest/corp/delete', { answer: new Answer(500), times: 1 });
  await remove();
  await closeMessage(page, 'Сообщение не удалено.');
  // This time the letter is deleted and the answer lost. The page has to find out that the letter
  // is gone, and leave without an error dialog.
  bank.disturb('DELETE rest/corp/delete', { drop: true, afterwards: true, times: 1 });
  await remove();
  await expect(page.getByLabel('Тема')).toHaveCount(0);
  expect(lettersOf(bank)).toEqual([]);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('a letter that is signed and not sent says why, and is sent from its page', async ({ page, bank }) => {
  await write(page);
  // The signature is accepted and the sending after it refused once, which leaves a letter that is
  // signed but still at the writer's side.
  bank.disturb('PUT rest/corp/document/send', refusal);
  await sign(page, bank);
  await closeMessage(page, 'Банк отказал');
  await expect(page.locator('vn-mail-message-edit-page')).toHaveCount(0);
  await page.getByRole('link', { name: subject }).click();
  await expect(page.getByText('Сообщение ещё не отправлено в банк.')).toBeVisible();
  await press(page, 'Отправить');
  await expect(page.getByText('Сообщение ещё не отправлено в банк.')).toBeHidden();
  // Processing time isn't set to 0 here, so the exact status isn't fixed; it is enough that the
  // letter has left "new".
  expect(lettersOf(bank)[0].status).not.toBe('new');
});

test('with the other options on, types are offered and stored files stand in the field', async ({
  page,
  bank,
}) => {
  const mailOptions = {
    useDefaultCreate: false,
    attachmentInBase64: true,
    overwriteAttachmentForEdit: true,
    onMailType: true,
  };
  // Replaced files are deleted at the mail's own address, not at that of other documents.
  const endpoints = { deleteAttachFile: 'nowhere' };
  // Comes before write, which logs in, so that the app starts with these options.
  await startWithSettings(page, { mail: { mailOptions }, document: { endpoints } });
  await write(page);
  await choose(page, 'Тип', 'Произвольное письмо');
  await attach(page, 'a.txt', 'b.txt');
  // One of the two uploads gets a 504. The save reports missing files, and the saveAndReopen below
  // repeats it from the same form.
  bank.disturb('POST rest/corp/attachment', { answer: new Answer(504, ''), times: 1 });
  await pressAction(page, 'Сохранить');
  await closeMessage(page, 'Не все файлы дошли');
  await saveAndReopen(page);
  // With these options a stored file stands in the upload field itself, and a click on it there
  // takes it out. The bank's copy goes with the next save.
  await page
    .locator('file-uploader-control')
    .getByRole('button', { name: /a\.txt/ })
    .click();
  await saveAndReopen(page);
  expect(filesOf(bank)).toEqual(['b.txt']);

  await openInApp(page, '/cabinet/kit/mail');
  await press(page, 'Сохранить с файлом и убрать файл');
  await expect(page.getByText('Файл проба.txt принят и удалён')).toBeVisible();
});

test('the badge follows reading, new letters and the company; a filter keeps the unread', async ({
  page,
  bank,
}) => {
  await logIn(page);
  await expect(badge(page)).toHaveText('2');
  // Delivered after the badge has shown 2, so the bank now has 3 unread. Opening one letter below
  // makes it 2, opening this one makes it 1, and that is what the badge must show at the end.
  bank.get(Letters).deliver('1001', { caption: 'Давнее', description: 'Текст', daysAgo: 200 });
  await badge(page).click();
  await page.getByRole('link', { name: 'Режим работы' }).click();
  await expect(page.getByRole('link', { name: 'https://bank.example/holidays', exact: true })).toBeVisible();
  // Polled, because the text may be on the screen before the bank has recorded the reading.
  await expect.poll(() => bank.get(Letters).unreadOf('1001', 'ivanova').length).toBe(2);
  await page.goBack();

  await press(page, 'Фильтр');
  await page.getByPlaceholder('Слово или фраза для поиска').fill('справка');
  await expect(page.getByRole('button', { name: 'Сбросить фильтр' })).toBeVisible();
  await press(page, 'Применить');
  // The word matches "RE: Справка"; the other two stay because they are unread.
  await expect(page.locator('mail-item')).toHaveText([/Запрос об уточнении/, /RE: Справка/, /Давнее/]);
  await page.getByRole('link', { name: 'Давнее' }).click();
  await expect.poll(() => bank.get(Letters).unreadOf('1001', 'ivanova').length).toBe(1);
  await page.goBack();
  await press(page, 'Исходящие');
  // Limited to visible items, so that letters of a list that is hidden but still in the page don't
  // count.
  await expect(page.locator('mail-item:visible')).toHaveText([/^Справка об оборотах/]);
  await press(page, 'Назад');
  await expect(badge(page)).toHaveText('1');

  await page.locator('user-info').getByRole('button').click();
  await page.getByRole('dialog').getByText('ИП Иванова А. С.').click();
  // The full name without a number: the second company has nothing unread, and the former
  // company's count must not stay behind.
  await expect(badge(page)).toHaveAccessibleName('Сообщения');
});

test('the badge counts a new letter for who keeps working, and stays when the bank fails to count', async ({
  page,
  bank,
}) => {
  // Installed before the login so that the app's timers run on the test's clock from the start.
  await page.clock.install();
  await logIn(page);
  await expect(badge(page)).toHaveText('2');
  const workOn = async () => {
    // Three minutes pass at once, and the change of tab that follows makes the app ask for the
    // count again.
    await page.clock.fastForward(3 * 60_000);
    // Set up before the click, as an answer that came earlier than the wait would be missed. A
    // failed answer ends the wait too, which the second call relies on.
    const counted = page.waitForResponse(/mail2client\/unread$/);
    await page.getByRole('tab', { name: 'История' }).click();
    await counted;
    await page.getByRole('tab', { name: 'Главная' }).click();
  };
  bank.get(Letters).deliver('1001', { caption: 'Новое', description: 'Текст' });
  await workOn();
  await expect(badge(page)).toHaveText('3');
  // Without "times" the failure isn't limited to one request. The last known count has to stay,
  // and neither vanish nor turn to zero.
  bank.disturb('GET rest/corp/mail2client/unread', { answer: new Answer(500) });
  await workOn();
  await expect(badge(page)).toHaveText('3');
});

test('a letter made for wide pages can be read on a small phone', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 700 });
  await logIn(page);
  await badge(page).click();
  const listed = page.getByRole('link', { name: 'Новые тарифы' });
  await expect(listed).toContainText('Уважаемые клиенты! С 1 февраля');
  await listed.click();
  const letter = page.locator('vn-letter-text');
  const greeting = letter.getByText('Уважаемые клиенты!');
  await expect(greeting).toBeInViewport();
  // boundingBox gives null for an element that isn't visible; the greeting has been found in the
  // viewport before this is used.
  const topOf = async (text: Locator) => (await text.boundingBox())!.y;
  // Less than 20 pixels from the top, so no empty space left by the wide layout stands above the
  // text.
  expect((await topOf(greeting)) - (await topOf(letter))).toBeLessThan(20);
  const colourOf = (text: Locator) => text.evaluate((element) => getComputedStyle(element).color);
  expect(await colourOf(greeting)).toBe(await colourOf(letter));

  // Only the table of figures is wider, and can be moved.
  expect(await letter.evaluate(({ clientWidth, scrollWidth }) => scrollWidth - clientWidth)).toBe(0);
  const lastColumn = letter.getByText('+200 ₽');
  // Less than the whole cell is visible at first, which shows that the table really is wider than
  // the screen and that the scroll below does something.
  await expect(lastColumn).not.toBeInViewport({ ratio: 1 });
  await lastColumn.scrollIntoViewIfNeeded();
  // A table moves by whole pixels.
  await expect(lastColumn).toBeInViewport({ ratio: 0.99 });
});

test('on a small phone a letter keeps its words whole, and each value under its caption', async ({
  page,
  bank,
}) => {
  // Each piece has its check below. The 280-pixel image would push "Менеджер" aside on a 320-pixel
  // screen, and the long clause would squeeze "Пункт" into several lines. Further on come values
  // under their captions, an account number beside an amount, and a table with an image row above
  // its captions and a heading across both columns. Nine nested quotes at the browser's usual 40
  // pixels would indent by 360, more than the screen is wide.
  const description = `
    <table width="640"><tr><td><img width="280"></td><td>Менеджер</td></tr></table>
    <table width="640"><tr><td>Пункт</td><td>${'Банк вправе изменить тарифы. '.repeat(9)}</td></tr></table>
    <table><tr><th>Карта</th><th>Вид</th></tr><tr><td>Мир</td><td><img width="280">Дебетовая</td></tr></table>
    <table border="1"><tr><td>40702810900000001234</td><td>1&nbsp;250&nbsp;000,00&nbsp;₽</td></tr></table>
    <table><tr><td><img></td></tr><tr><td>Было</td><td>Стало</td></tr><tr><td colspan="2">Платежи</td></tr>
      <tr><td>35 ₽</td><td style="background:yellow">42 ₽ <font color="red">с мая</font></td></tr></table>
    ${'<blockquote>'.repeat(9)}Договор до <span style="text-decoration: line-through">18:00</span>`;
  bank.get(Letters).deliver('1001', { caption: 'Изменения', description });
  await page.setViewportSize({ width: 320, height: 700 });
  await logIn(page);
  await badge(page).click();
  await page.getByRole('link', { name: 'Изменения' }).click();
  const letter = page.locator('vn-letter-text');
  const placeOf = async (text: string) => (await letter.getByText(text, { exact: true }).boundingBox())!;
  const left = (await letter.boundingBox())!.x;
  expect((await placeOf('Менеджер')).x).toBe(left);
  // A height under 30 pixels means one line, so the word wasn't broken.
  expect((await placeOf('Пункт')).height).toBeLessThan(30);
  expect((await placeOf('Дебетовая')).x).toBe((await placeOf('Вид')).x);
  // The letter has no-break spaces here. Playwright treats runs of whitespace as one plain space
  // when it looks for text, so the plain spaces match.
  await expect(letter.getByText('1 250 000,00 ₽')).toBeInViewport({ ratio: 1 });
  expect((await placeOf('1 250 000,00 ₽')).height).toBeLessThan(30);
  expect((await placeOf('Договор до')).x).toBeLessThan(left + 80);
  expect((await placeOf('42 ₽')).x).toBe((await placeOf('Стало')).x);
  // Reads the style from the parent of the element that holds the text. The checks compare two
  // places in the same letter, so they don't depend on exact shades.
  const colourOf = (text: string, property: string) =>
    letter
      .getByText(text, { exact: true })
      .locator('..')
      .evaluate((element, name) => getComputedStyle(element).getPropertyValue(name), property);
  expect(await colourOf('42 ₽', 'background-color')).not.toBe(await colourOf('35 ₽', 'background-color'));
  expect(await colourOf('с мая', 'color')).not.toBe(await colourOf('42 ₽', 'color'));
  await expect(letter.locator('.struck')).toHaveCSS('text-decoration-line', 'line-through');
});

test('the lines of a letter are those that its writer saw', async ({ page, bank }) => {
  // Pairs of markup and the text expected on the screen. A line end counts as a break in loosely
  // written text, but not straight after a br, where it would double, and inside a paragraph it is
  // a mere space. A typed backslash and "n" is a break too, except in a path: in
  // "C:\temp\new.txt\ninfo" the first two backslashes stay and the last one starts a new line.
  const letters = [
    ['Готово.<br>\nС уважением,\nБанк', 'Готово.\nС уважением,\nБанк'],
    ['Готово.\nБанк\n\n<div>Петрова\nтел. 12</div>', 'Готово.\nБанк\n\nПетрова\nтел. 12'],
    ['<div>Готово.\n\n<b>Банк</b></div><div>Письмо\nсоздано</div>', 'Готово.\n\nБанк\nПисьмо создано'],
    ['<p>Счёт\nзакрыт.</p>\n\n<p>Банк</p>\n', 'Счёт закрыт.\n\nБанк'],
    ['<div style="white-space: pre-wrap">Готово.\nБанк</div>', 'Готово.\nБанк'],
    ['Готово.\\r\\nБанк\n', 'Готово.\nБанк\n'],
    ['Файл C:\\temp\\new.txt\\ninfo@bank.example', 'Файл C:\\temp\\new.txt\ninfo@bank.example'],
    ['<section>\n<title>v3</title><style>p {}</style>\n<h5>Счёт</h5>\n<p>Банк</p></section>', 'Счёт\n\nБанк'],
    ['Готово.<br class="">\nБанк', 'Готово.\nБанк'],
    ['<b style="display:block">Сумма</b>\n<a style="display: block">5 ₽</a>', 'Сумма\n5 ₽'],
  ].map(([description, lines], index) => ({ caption: `Письмо ${index}`, description, lines }));
  letters.forEach(({ caption, description }) => bank.get(Letters).deliver('1001', { caption, description }));
  await logIn(page);
  await badge(page).click();
  // Links are matched by part of their name. Numbers 0 to 9 keep the captions apart; with an
  // eleventh letter "Письмо 1" would also match "Письмо 10".
  for (const { caption, lines } of letters) {
    await page.getByRole('link', { name: caption }).click();
    // innerText below is read once without retrying, so the right letter has to be open by then.
    await expect(page.locator('article')).toContainText(caption);
    const shown = await page.locator('vn-letter-text').innerText();
    // Longer runs of line ends are cut to two, because innerText adds its own around paragraphs.
    // One empty line and several are therefore the same to this test.
    expect(shown.replace(/\n{2,}/g, '\n\n')).toBe(lines);
    await press(page, 'Назад');
  }
});

test('a list of letters that comes late takes no letter back that was read meanwhile', async ({
  page,
  bank,
}) => {
  await page.clock.install();
  await logIn(page);
  await badge(page).click();
  const letter = page.getByRole('link', { name: 'Режим работы' });
  // The first list has to be in before the waits below are set up, or they would catch that one
  // and not the repeated one.
  await letter.waitFor();
  const isList = /fordates.*mail2client/;
  const asked = page.waitForRequest(isList);
  const listed = page.waitForResponse(isList);
  // Done when the reading has been reported by PUT and the count asked for after it has come back.
  const counted = page
    .waitForResponse((response) => response.request().method() === 'PUT')
    .then(() => page.waitForResponse(/mail2client\/unread$/));
  // Holds the repeated list back until the letter is read and counted, which forces the order that
  // the test is about. The later requests pass freely.
  await page.route(isList, (route) => counted.then(() => route.continue()), { times: 1 });
  // The list is read anew for somebody who was away.
  await page.clock.fastForward(6 * 60_000);
  await page.mouse.move(5, 5);
  // The request must be on its way before the letter is opened; otherwise there would be no late
  // list at all.
  await asked;
  await letter.click();
  await listed;
  // Holds a fresh count for a minute, so the 1 at the end comes from what the app already knows
  // and not from the bank putting it right.
  bank.disturb('GET rest/corp/mail2client/unread', { delay: 60_000 });
  await press(page, 'Назад');
  await expect(letter).toBeVisible();
  await press(page, 'Назад');
  await expect(badge(page)).toHaveText('1');
});

test('required letters are not passed by back, a refusal or the lock', async ({ page, bank }) => {
  // Long enough that its end and its caption don't fit on the screen together, which the check
  // after the scroll relies on.
  const description = `${'Текст↵'.repeat(80)}<b>Конец</b>`;
  for (const caption of ['Первое', 'Второе']) {
    bank.get(Letters).deliver('1001', { caption, description, isRequiredReading: true });
  }
  await page.clock.install();
  await logInOnPhone(page, bank);
  const dialog = page.getByRole('dialog', { name: 'Письмо из банка' });
  await expect(dialog).toContainText('Первое');
  // Neither the phone's back nor Escape may close the dialog; the steps below still find it.
  await onPhone(page, (phone) => phone.back());
  await page.keyboard.press('Escape');
  bank.disturb('PUT rest/corp/mail2client/unread', refusal);
  await press(page, 'Прочитано');
  await closeMessage(page, 'Банк отказал');
  // After the refusal the first of two letters is still the current one.
  await expect(dialog).toContainText('1/2');

  await onPhone(page, (phone) => phone.pause());
  // 31 seconds in the background are enough for the app to ask for the PIN on return. The dialog
  // must be there again behind the lock.
  await page.clock.fastForward(31_000);
  await onPhone(page, (phone) => phone.resume());
  await typePin(page, '01234');
  await dialog.getByText('Конец').hover();
  await expect(dialog.getByText('Первое')).not.toBeInViewport();
  await press(page, 'Прочитано');
  // The former letter was scrolled to its end, so this shows that the next one starts from its
  // top.
  await expect(dialog.getByText('Второе')).toBeInViewport();
  await pressAction(page, 'Прочитано');
  await expect(dialog).toBeHidden();
  // Both required letters are read and no longer counted, which leaves the 2 that were unread
  // before.
  await expect(badge(page)).toHaveText('2');
});

test('the only other way past a required letter is the logout', async ({ page }) => {
  // This user has at least two required letters from the start, so none is delivered here.
  await logIn(page, 'smirnova', 'Leto2026!');
  const dialog = page.getByRole('dialog', { name: 'Письмо из банка' });
  const read = dialog.getByRole('button', { name: 'Прочитано' });
  await press(page, 'Следующее письмо');
  await read.click();
  // The second letter is read first. The button follows the letter on show: disabled for the one
  // just read, enabled again for the previous one.
  await expect(read).toBeDisabled();
  await press(page, 'Предыдущее письмо');
  await expect(read).toBeEnabled();
  await dialog.getByRole('button', { name: 'Выйти' }).click();
  await expect(page.getByLabel('Логин')).toBeEditable();
  // The dialog must not outlive the session and cover the login form.
  await expect(page.getByText('Письмо из банка')).toBeHidden();
});
