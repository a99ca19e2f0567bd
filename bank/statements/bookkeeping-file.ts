/*
 * Writes statements as one text file in the 1C exchange format and returns it as a download. The
 * text is built in order: a common header, a section of balances for each account, then a section
 * for each document, all joined with CRLF. Only the finished text is turned into windows-1251
 * bytes, so the helpers work with ordinary strings.
 */
import { Answer } from '../bank.ts';
import { dottedDay } from '../core/days.ts';
import type { Entry, Party } from '../core/ledger.ts';
import { ownBank } from '../core/requisites.ts';
import { describeTax } from '../payments/tax-fields.ts';
import type { Statement } from './statement.ts';

const money = (amount: number) => amount.toFixed(2);

/** Statements as bookkeepers' programs read them: lines of "name=value" in the encoding that they expect. */
export function bookkeepingFile(statements: readonly Statement[], version: string): Answer {
  const now = new Date();
  // The list must not be empty, because the header takes its period from the first statement.
  // Statements.make gives all statements of one call the same dates.
  const [first] = statements;
  // Statement lines are kept newest first and written here oldest first; toReversed copies, so the
  // stored statement keeps its order. The empty last string ends the file with a line break.
  const text = [
    '1CClientBankExchange',
    `ВерсияФормата=${version}`,
    'Кодировка=Windows',
    `Отправитель=${ownBank.name}`,
    'Получатель=',
    `ДатаСоздания=${dottedDay(now)}`,
    `ВремяСоздания=${now.toLocaleTimeString('ru-RU')}`,
    `ДатаНачала=${dottedDay(first.from)}`,
    `ДатаКонца=${dottedDay(first.to)}`,
    ...statements.map(({ account }) => `РасчСчет=${account}`),
    ...statements.flatMap(describeAccount),
    ...statements.flatMap(({ lines }) => lines.toReversed().flatMap(describeLine)),
    'КонецФайла',
    '',
  ].join('\r\n');
  return new Answer(200, toWindows1251(text), {
    'Content-Type': 'text/plain; charset=windows-1251',
    'Content-Disposition': 'attachment; filename="kl_to_1c.txt"',
  });
}

function describeAccount({ account, from, to, opening, closing, credited, debited }: Statement): string[] {
  return [
    'СекцияРасчСчет',
    `ДатаНачала=${dottedDay(from)}`,
    `ДатаКонца=${dottedDay(to)}`,
    `РасчСчет=${account}`,
    `НачальныйОстаток=${money(opening)}`,
    `ВсегоПоступило=${money(credited)}`,
    `ВсегоСписано=${money(debited)}`,
    `КонечныйОстаток=${money(closing)}`,
    'КонецРасчСчет',
  ];
}

function describeLine({
  amount,
  at,
  debit,
  docNumber,
  payer,
  payee,
  priority = '5',
  purpose,
  tax,
}: Entry): string[] {
  // The direction decides which date is written: ДатаСписано after the payer for a debit,
  // ДатаПоступило after the payee for a credit.
  return [
    'СекцияДокумент=Платежное поручение',
    `Номер=${docNumber}`,
    `Дата=${dottedDay(at)}`,
    `Сумма=${money(amount)}`,
    ...describeParty('Плательщик', payer),
    ...(debit ? [`ДатаСписано=${dottedDay(at)}`] : []),
    ...describeParty('Получатель', payee),
    ...(debit ? [] : [`ДатаПоступило=${dottedDay(at)}`]),
    'ВидОплаты=01',
    ...describeTax(tax).map(({ name, value }) => `${name}=${value}`),
    `Очередность=${priority}`,
    `НазначениеПлатежа=${purpose}`,
    'КонецДокумента',
  ];
}

function describeParty(side: string, party: Party): string[] {
  // A missing requisite leaves an empty value, so its key is still written.
  return [
    `${side}Счет=${party.account}`,
    `${side}=${party.inn ? `ИНН ${party.inn} ` : ''}${party.name}`,
    `${side}ИНН=${party.inn ?? ''}`,
    `${side}КПП=${party.kpp ?? ''}`,
    `${side}1=${party.name}`,
    `${side}РасчСчет=${party.account}`,
    `${side}Банк1=${party.bankName ?? ''}`,
    `${side}БИК=${party.bankBik ?? ''}`,
    `${side}Корсчет=${party.bankCorrAccount ?? ''}`,
  ];
}

function toWindows1251(text: string): Buffer {
  // Decoding bytes 0 to 255 gives a string in which the index of a character is its byte: А stands
  // at 192. A character that isn't there goes from -1 to 0 and then to a question mark, as ₽ does.
  const known = new TextDecoder('windows-1251').decode(Uint8Array.from({ length: 256 }, (_, byte) => byte));
  return Buffer.from(
    [...text].map((character) => Math.max(known.indexOf(character), 0) || '?'.charCodeAt(0)),
  );
}
