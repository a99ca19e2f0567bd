/*
 * Builds the letters that exist when the bank starts: a question with its reply, a draft, notices
 * and letters that must be read. Each is made by Letters.write, which also stores its files, and
 * some are then marked unread. The records are returned rather than added to the documents here,
 * so the caller has to store them. The ledger and accounts must be filled beforehand, because one
 * letter quotes a real payment.
 */
import type { Bank } from '../bank.ts';
import { daysAgo } from '../core/days.ts';
import type { Document } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { Accounts } from '../products/accounts.ts';
import { Letters } from './letters.ts';
import type { Letter } from './letters.ts';

/** As mail programs write them: for a wide page with grounds of its own, and a tag a line. */
const newTariffs = `
<div style="display:none">Что меняется с 1 февраля</div>
<table width="640" cellpadding="0" cellspacing="0" bgcolor="#eeeeee">
  <tr>
    <td style="background:#1a3a5c;padding:24px">
      <font color="#ffffff" size="5"><b>Уважаемые клиенты!</b></font>
    </td>
  </tr>
  <tr>
    <td class="row">
      С&nbsp;1&nbsp;февраля меняются тарифы на&nbsp;расчётно-кассовое обслуживание.<br>
      Выбрать другой пакет услуг можно до&nbsp;31&nbsp;января.
    </td>
  </tr>
  <tr>
    <td>
      <table width="592" border="1" cellpadding="6">
        <tr><th>Услуга</th><th>Сейчас</th><th>С 1 февраля</th><th>Изменение</th></tr>
        <tr><td>Платёж в другой банк</td><td>35 ₽</td><td>42 ₽</td><td>+7 ₽</td></tr>
        <tr><td>Ведение счёта</td><td>1 900 ₽</td><td>2 100 ₽</td><td>+200 ₽</td></tr>
      </table>
    </td>
  </tr>
  <tr>
    <td align="center">
      <a href="https://bank.example/tariffs" style="color:#fff">Подробнее о тарифах</a>
    </td>
  </tr>
</table>`;

/** The correspondence that is there at the start. */
export function firstLetters(bank: Bank): Document[] {
  const letters = bank.get(Letters);
  // Letters go to company 1001 unless another is named, as the welcome to 1002 does.
  const fromBank = (letter: Letter, companyId = '1001') => letters.write(companyId, 'mail2client', letter);
  const [main] = bank.get(Accounts).accounts;
  // The letter about this payment is dated one day back, so the payment is sought among lines up
  // to two days back. The ledger must hold a debit with a document there; otherwise reading its
  // number below throws.
  const paid = bank
    .get(Ledger)
    .lines(main.number, new Date(0), daysAgo(2))
    .find(({ debit, documentId }) => debit && documentId)!;
  // Written before the list because the reply repeats its caption and points to its id. At 21 days
  // back it precedes the reply, which is at 20.
  const question = letters.write('1001', 'mail2bank', {
    caption: 'Справка об оборотах за полугодие',
    description:
      'Добрый день!\nПросим подготовить справку об оборотах по основному счёту для участия в тендере.',
    sectionId: '1',
    daysAgo: 21,
  });
  // The attached file is stored under the letter's id, so it stays with the copy made below.
  const draft = letters.write('1001', 'mail2bank', {
    caption: 'Смена главного бухгалтера',
    description: 'Сообщаем о смене главного бухгалтера. Приказ прилагается.',
    sectionId: '1',
    daysAgo: 3,
    files: { 'Приказ № 14.txt': 'О назначении главного бухгалтера' },
  });

  // Letters.write marks every record as finished and signed, so the draft overrides both fields. A
  // letter left unread without a login is unread for each user of the company until one of them
  // reads it; the last two wait for `smirnova` alone. Their dates come from the index, 12 and 13
  // days back.
  return [
    question,
    { ...draft, status: 'new', signStatus: 0 },
    fromBank({
      caption: `RE: ${question['caption']}`,
      description:
        'Добрый день!↵Справка готова, она во вложении. Оригинал можно получить в офисе "Таганский".',
      parentId: question.id,
      sectionId: '1',
      daysAgo: 20,
      files: { 'Справка об оборотах.txt': 'Справка об оборотах по счёту ООО "Ромашка"' },
    }),
    letters.leaveUnread(
      fromBank({
        caption: 'Запрос об уточнении реквизитов отправленного Вами платежа',
        description: `Банк получателя просит уточнить назначение платежа по Вашему поручению № ${paid.docNumber}.↵Ответьте, пожалуйста, в течение пяти рабочих дней.`,
        sectionId: '1',
        daysAgo: 1,
      }),
    ),
    letters.leaveUnread(
      fromBank({
        caption: 'Режим работы в праздничные дни',
        description:
          'Платежи внутри банка проходят <b>без перерыва</b>.↵Часы работы офисов: https://bank.example/holidays',
        daysAgo: 6,
      }),
    ),
    fromBank({ caption: 'Новые тарифы', description: newTariffs, daysAgo: 9 }),
    fromBank(
      { caption: 'Добро пожаловать', description: 'Счёт открыт. Рады работать с Вами!', daysAgo: 40 },
      '1002',
    ),
    ...[
      {
        caption: 'Обновите сведения о компании',
        description:
          'Раз в год банк обязан обновлять сведения о клиентах.↵Заполните анкету и пришлите её ответным письмом.',
        files: { 'Анкета юридического лица для ежегодного обновления.txt': 'Анкета' },
      },
      {
        caption: 'Новые правила безопасности',
        description: 'Сотрудники банка никогда не спрашивают коды из SMS. Никому их не сообщайте.',
      },
    ].map((letter: Letter, index) =>
      letters.leaveUnread(fromBank({ ...letter, isRequiredReading: true, daysAgo: 12 + index }), 'smirnova'),
    ),
  ];
}
