/*
 * Connects letters to the bank's routes and documents. A letter from a company is saved as
 * `mail2bank`, checked by the kind below and, once executed, answered through Letters.deliver. The
 * answer counts as unread, so both unread routes report it until the PUT route marks it read. That
 * unread state is held by Letters, while the sections, types and settings here are constants.
 */
import { Refusal, asSent } from '../bank.ts';
import type { Bank } from '../bank.ts';
import type { Area } from '../core/area.ts';
import type { DocumentKind } from '../core/documents.ts';
import { saving } from '../core/saving.ts';
import { firstLetters } from './first-letters.ts';
import { Letters } from './letters.ts';

/**
 * Ids follow from the position, 1 to 3, so a new section belongs at the end. Putting it earlier
 * would change what the ids in existing letters mean.
 */
const sections = ['Расчетный отдел', 'Валютный контроль', 'Кредитный отдел'].map((name, index) => ({
  bankSectionId: index + 1,
  name,
}));
const types = [
  { id: '1', code: '1', caption: 'Произвольное письмо' },
  { id: '2', code: '2', caption: 'Зарплатный проект' },
  { id: '16', code: '16', caption: 'Уточнение платежа' },
];
const docSettings = [
  { name: 'ATTACH/FILESIZE_UNIT', value: 'Mb' },
  { name: 'ATTACH/MAX_TOTAL_SIZE', value: '5' },
  { name: 'ATTACH/FILE_EXTENSIONS', value: 'pdf, jpg, png, txt, docx, xlsx' },
];

/** Letters between a company and the bank. */
export const mail: Area = {
  routes: {
    'POST rest/corp/mail2bank': saving('mail2bank'),
    'GET rest/corp/mail2bank/info/setup': () => ({ docSettings }),
    'GET rest/corp/mail2bankfl/info/setup': () => ({ docSettings }),
    'GET rest/corp/dic/bank_section': () => sections,
    'GET rest/corp/dic/mail_type': () => types,

    'GET rest/corp/mail2client/unread': ({ bank, company, user }) => {
      // This form of the answer gives the ids as numbers, while v2 keeps them as they are and adds
      // whether reading is required.
      const ids = bank
        .get(Letters)
        .unreadOf(company.id, user.login)
        .map(({ id }) => Number(id));
      return { count: `${ids.length}`, ids: asSent(ids) };
    },
    'GET rest/corp/mail2client/unread/v2': ({ bank, company, user }) => {
      const unread = bank.get(Letters).unreadOf(company.id, user.login);
      return {
        count: `${unread.length}`,
        unreadMails: asSent(
          unread.map(({ id, isRequiredReading }) => ({ id, requiredReading: isRequiredReading })),
        ),
      };
    },
    'PUT rest/corp/mail2client/unread/:id': ({ bank, company, params }) =>
      bank.get(Letters).markRead(company.id, params['id']),
  },
  kinds: (bank) => ({ mail2bank: lettersToBank(bank) }),
  firstDocuments: firstLetters,
};

/** Each is answered after a short while. */
function lettersToBank(bank: Bank): DocumentKind {
  return {
    title: 'Письмо',
    working: 'send',
    // Spaces alone don't count as a subject or a text.
    check: ({ caption, description, sectionId }) => {
      if (!`${caption ?? ''}`.trim() || !`${description ?? ''}`.trim()) {
        throw new Refusal('5002', 'У письма должны быть тема и текст');
      }
      // A letter may leave out the section, but one that it names must exist. Both sides are
      // compared as text, since the list holds numbers and a letter may carry '2'.
      if (sectionId && !sections.some(({ bankSectionId }) => `${bankSectionId}` === `${sectionId}`)) {
        throw new Refusal('5002', 'Такого подразделения нет');
      }
    },
    // What a changed letter no longer names is gone.
    complete: ({ sectionId, mailType, parentId }) => ({ sectionId, mailType, parentId }),
    // The reply keeps the section and names the letter as its parent. Nothing is returned, so the
    // execution reports no reason for failure.
    execute: ({ id, companyId, caption, sectionId }) => {
      bank.get(Letters).deliver(companyId, {
        caption: `RE: ${caption}`,
        description:
          'Добрый день!↵Ваше письмо получено и передано специалисту. Мы ответим по существу в течение рабочего дня.',
        parentId: id,
        sectionId: sectionId as string | undefined,
      });
    },
  };
}
