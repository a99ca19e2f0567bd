import type { Bank } from '../bank.ts';
import { daysAgo } from '../core/days.ts';
import type { Document } from '../core/documents.ts';
import { Ledger } from '../core/ledger.ts';
import { Accounts } from '../products/accounts.ts';
import { Letters } from './letters.ts';
import type { Letter } from './letters.ts';

/** The correspondence that is there at the start. */
export function firstLetters(bank: Bank): Document[] {
  const letters = bank.get(Letters);
  const fromBank = (letter: Letter, companyId = '1001') => letters.write(companyId, 'mail2client', letter);
  const [main] = bank.get(Accounts).accounts;
  const paid = bank
    .get(Ledger)
    .lines(main.number, new Date(0), daysAgo(2))
    .find(({ debit, documentId }) => debit && documentId)!;
  const question = letters.write('1001', 'mail2bank', {
    caption: 'Справка об оборотах за полугодие',
    description:
      'Добрый день!\nПросим подготовить справку об оборотах по основному счёту для участия в тендере.',
    sectionId: '1',
    daysAgo: 21,
  });
  const draft = letters.write('1001', 'mail2bank', {
    caption: 'Смена главного бухгалтера',
    description: 'Сообщаем о смене главного бухгалтера. Приказ прилагается.',
    sectionId: '1',
    daysAgo: 3,
    files: { 'Приказ № 14.txt': 'О назначении главного бухгалтера' },
  });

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
