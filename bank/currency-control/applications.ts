/*
 * Holds the rules for six kinds of application about contracts. In each, `check` throws a Refusal
 * when the fields don't add up, and `execute` works on the Register: a registration adds a
 * contract, a closing removes one, and the others only look theirs up. An `execute` that returns a
 * text means a decline; one that returns nothing has accepted the document and left the officer's
 * marks on it.
 */
import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { isoDay } from '../core/days.ts';
import type { Document, DocumentKind, Fields } from '../core/documents.ts';
import { isSet, need, needLines, needUniqueNumber } from './checks.ts';
import { closeGrounds } from './entries.ts';
import { Register } from './register.ts';

const unknownContract = 'Контракт с таким уникальным номером не стоит на учете в банке';
/**
 * The order matters: the parts are joined in it to make a unique number, and filled in it when a
 * number is split.
 */
const numberParts = ['dpNum1', 'dpNum2', 'dpNum3', 'dpNum4', 'dpNum5'];

/** Contracts and credit agreements say the same under different keys. */
const contractKeys = {
  currency: 'conCurrenceCode',
  number: 'conNumber',
  date: 'conDate',
  end: 'conEndDate',
  amount: 'conAmount',
  noNumber: 'isConNumber',
  noAmount: 'isConAmount',
};
/**
 * Needs the same names on the left as `contractKeys`, since `registration` reads either of them
 * through one variable.
 */
const creditKeys = {
  currency: 'contrCurrCode',
  number: 'contrNumber',
  date: 'contrDate',
  end: 'contrEndDate',
  amount: 'contrAmount',
  noNumber: 'isContrNumber',
  noAmount: 'isContrAmount',
};

/**
 * `psNumber` wins when it is there. Otherwise the five parts are joined, and a missing part adds
 * nothing, which leaves too few digits for `needUniqueNumber` to let through.
 */
const uniqueNumberOf = (fields: Fields) =>
  `${fields['psNumber'] ?? numberParts.map((key) => fields[key]).join('')}`.replaceAll('/', '');

/** What the bank's officer writes on a document that is accepted. */
export const officersMarks = (id: string) => ({ regNumber: `ВК-${id}`, executeRealName: 'Лебедева О. Н.' });

function accept(document: Document): void {
  Object.assign(document, officersMarks(document.id));
}

function registration(register: Register, isCredit: boolean): DocumentKind {
  const keys = isCredit ? creditKeys : contractKeys;
  return {
    title: `Заявление на постановку ${isCredit ? 'кредитного договора' : 'контракта'} на учет`,
    check: (fields) => {
      // A contract taken over from another bank already has its number, so that is checked and the
      // terms further down are not asked for.
      if (isSet(fields['transferContract'])) {
        needUniqueNumber(uniqueNumberOf(fields));
        if (!fields['dpDocType']) {
          need(fields, 'dpBankDate', 'bankRemovalDate', 'bankRemovalReasonCode', 'previousBankRegNumber');
        }
        return;
      }
      needLines(fields, 'nonresidentList', 'nonresidentName', 'countryCode');
      need(fields, keys.currency, keys.date, keys.end);
      // With the flag set, the flag itself is the field asked for, and it passes; that is how a
      // contract without a number gets through. The amount works the same way.
      need(fields, isSet(fields[keys.noNumber]) ? keys.noNumber : keys.number);
      need(fields, isSet(fields[keys.noAmount]) ? keys.noAmount : keys.amount);
      // Dates are compared as text, which works for days written year first: '2026-03-02' comes
      // before '2026-12-01'. Start and end on the same day pass.
      if (`${fields[keys.end]}` < `${fields[keys.date]}`) {
        throw new Refusal('5303', 'Обязательства не могут завершиться раньше, чем подписан договор');
      }
      if (isCredit) {
        needLines(fields, 'paymentReturnList', 'payDebtDate', 'payDebtAmount');
      }
    },
    execute: (document) => {
      const isTakenOver = isSet(document['transferContract']);
      const dpnum = isTakenOver ? uniqueNumberOf(document) : register.nextNumber(isCredit ? '6' : '1');
      if (register.find(document.companyId, dpnum)) {
        return 'Контракт уже стоит на учете в банке';
      }
      // The list may be one record, an array or absent. A takeover may name no party, and what it
      // lacks is stored as empty strings.
      const [party = {}] = [document['nonresidentList'] ?? []].flat() as Fields[];
      const text = (value: unknown) => `${value ?? ''}`;
      register.add(document.companyId, {
        dpnum,
        dpdate: isoDay(new Date()),
        corrName: text(party['nonresidentName']),
        corrCountryCode: text(party['countryCode']),
        contrNum: text(document[keys.number]),
        contrDate: text(document[keys.date]),
        contractCloseDate: text(document[keys.end]),
        contractIso: text(document[keys.currency]),
        contractAmount: text(document[keys.amount]),
      });
      // Eighteen digits split 8-4-4-1-1: 250400120881000011 gives 25040012, 0881, 0000, 1 and 1.
      // The parts go back on the document under the keys that `uniqueNumberOf` reads.
      const [, ...parts] = /(.{8})(.{4})(.{4})(.)(.)/.exec(dpnum) ?? [];
      numberParts.forEach((key, index) => (document[key] = parts[index]));
      return accept(document);
    },
  };
}

/** What the bank asks of each application, and what it does with it. */
export function applicationKinds(bank: Bank): Record<string, DocumentKind> {
  const register = bank.get(Register);
  const acceptIfKnown = (document: Document, ...numbers: unknown[]) =>
    numbers.every((number) => register.find(document.companyId, number)) ? accept(document) : unknownContract;
  // Serves `check` and `execute` alike: it refuses an empty list or a line without number or date,
  // then gives the number of the first line only.
  const contractIn = (fields: Fields, key: string) => needLines(fields, key, 'dpNum', 'dpDate')[0]['dpNum'];

  return {
    dealpass_contr_181: registration(register, false),
    dealpass_cred_181: registration(register, true),

    dealpass_renew_181: {
      title: 'Заявление на изменение контракта',
      check: (fields) => {
        const isCredit = `${fields['dpType']}` === '0';
        const told = ['section', 'sectionItem', 'currentValue', 'newValue', 'docInfo'];
        needUniqueNumber(contractIn(fields, 'dealpassNumbers'));
        needLines(
          fields,
          isCredit ? 'dpCredInfoChanges' : 'dpContrInfoChanges',
          ...told,
          ...(isCredit ? ['sectionSubitem'] : []),
        );
        needLines(fields, 'docsGroundReissue', 'documentDate');
      },
      execute: (document) => acceptIfKnown(document, contractIn(document, 'dealpassNumbers')),
    },

    dealpass_close_181: {
      title: 'Заявление о снятии с учета контракта/кредитного договора',
      check: (fields) => {
        needUniqueNumber(contractIn(fields, 'dealPassList'));
        if (!closeGrounds.some(({ code }) => code === fields['groundCode'])) {
          throw new Refusal('5304', 'Не указано основание для снятия с учета');
        }
        if (fields['groundCode'] === '6.1.3') {
          need(fields, 'contragentFullname', 'contragentInn', 'contragentOgrn', 'contragentConfirmDocNumber');
        }
      },
      execute: (document) => {
        const contract = register.find(document.companyId, contractIn(document, 'dealPassList'));
        if (!contract) {
          return unknownContract;
        }
        register.remove(contract);
        return accept(document);
      },
    },

    inq_curr_181: {
      title: 'Сведения о валютной операции',
      check: (fields) => {
        if (fields['accId'] && fields['bankCountryCode']) {
          throw new Refusal('5305', 'Укажите либо счет резидента, либо страну банка нерезидента');
        }
        const told = [
          'docNumber',
          'amount',
          'operCode',
          'payCurrCode',
          'payDirection',
          'operDate',
          'transDate',
        ];
        for (const line of needLines(fields, 'deal', ...told)) {
          // In mode 2 a line names its contract by number and date; in any other it needs the
          // 18-digit number.
          if (`${line['dealMode']}` === '2') {
            need(line, 'contrNumber', 'contrDate');
          } else {
            needUniqueNumber(line['psNumber']);
          }
        }
      },
      // Lines without a `psNumber` are skipped. An application made up only of such lines is
      // accepted without a lookup, because `every` holds for an empty list.
      execute: (document) =>
        acceptIfKnown(document, ...needLines(document, 'deal').flatMap(({ psNumber }) => psNumber ?? [])),
    },

    inq_conf_181: {
      title: 'Справка о подтверждающих документах',
      check: (fields) => {
        needUniqueNumber(fields['psnumber']);
        needLines(fields, 'confDoc', 'num', 'docNumber', 'docCode', 'currCode1', 'amountCurrency1');
      },
      execute: (document) => acceptIfKnown(document, document['psnumber']),
    },
  };
}
