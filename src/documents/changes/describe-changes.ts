import { capitalizeFirst, escapeHtml, formatAmount } from '@/core/utilities';
import { Difference } from './differences';

/** What users call the members of the bank's records that matter most. The others are told in two words. */
const captions: Readonly<Record<string, string | undefined>> = {
  accCredit: 'счёт зачисления',
  account: 'счёт',
  accountBIK: 'БИК',
  accNumber: 'счёт',
  amount: 'сумма',
  amountCredit: 'сумма зачисления',
  amountDebit: 'сумма списания',
  amountSellCurr: 'сумма продажи',
  bic: 'БИК',
  caption: 'тема',
  cardNumber: 'карта',
  contractNum: 'договор',
  corrAccNumber: 'счёт получателя',
  corrAccNumberIntermediary: 'счёт банка-посредника',
  corrBankBik: 'БИК',
  corrBankClearingCode: 'клиринговый код банка получателя',
  corrBankSwift: 'SWIFT банка получателя',
  corrCardNumber: 'карта получателя',
  corrFullname: 'получатель',
  corrInn: 'ИНН',
  corrKpp: 'КПП',
  corrPhone: 'телефон получателя',
  creditBankSwift: 'SWIFT банка получателя',
  creditIban: 'счёт получателя',
  creditLineNumber: 'кредитная линия',
  currCode: 'код валюты',
  description: 'назначение',
  docDate: 'дата',
  email: 'email',
  endAccNumber: 'счёт возврата вклада',
  endBankBik: 'БИК банка возврата вклада',
  fileName: 'файл',
  fullName: 'ФИО',
  fullname: 'название',
  ground: 'основание платежа',
  inn: 'ИНН',
  intermediaryBankClearingCode: 'клиринговый код банка-посредника',
  intermediaryBankSwift: 'SWIFT банка-посредника',
  issueDate: 'дата получения',
  kbk: 'КБК',
  kpp: 'КПП',
  okato: 'ОКТМО',
  payAmount: 'сумма',
  percentAccNumber: 'счёт для процентов',
  percentBankBik: 'БИК банка для процентов',
  phone: 'телефон',
  progValidDay: 'срок в днях',
  providingDate: 'дата выдачи',
  receiverAccNumber: 'счёт списания',
  receiverBankBik: 'БИК',
  recvCurrSwift: 'SWIFT банка получателя',
  recvRurAcc: 'счёт зачисления рублей',
  recvRurBic: 'БИК',
  returnDate: 'дата возврата',
  revenueTypeCode: 'код вида дохода',
  socialPaymentAccNumber: 'счёт для социальных выплат',
  socialPaymentBikBank: 'БИК банка для социальных выплат',
  stat: 'статус плательщика',
  supplyConditionDate: 'дата расчётов',
  tax1: 'налоговый период или код таможни',
  tax2: 'налоговый период',
  tax3: 'налоговый период',
  uin: 'УИН',
};

/** Of these the bank's record has but a code, which says nothing to the user. */
const coded: typeof captions = {
  accCreditId: 'счёт зачисления',
  accId: 'счёт списания',
  chargesAccId: 'счёт для комиссии',
  chargesType: 'плательщик комиссии',
  corrAccId: 'счёт зачисления',
  creditAccId: 'счёт зачисления',
  creditContractNum: 'источник оплаты (счёт или кредит)',
  debitAccId: 'счёт списания',
  endAccId: 'счёт возврата вклада',
  officeCode: 'офис получения',
  payDate: 'день погашения',
  percentAccId: 'счёт для процентов',
  progContrId: 'вклад',
  recvRurAccId: 'счёт зачисления рублей',
  sendtype: 'вид отправки',
  transAccId: 'счёт списания',
  urgenttype: 'порядок оплаты',
};

/** The text of a letter is no purpose. */
const letterCaptions: typeof captions = { ...captions, description: 'сообщение' };

/** More than this nobody reads at once. */
const mostChanges = 6;

/** Stands for what the record says no more. */
const nothing = 'нет';

/** The changes in a sentence: "БИК 044525112, назначение «Возврат займа»". `now` is the changed record. */
export function nameChanges(differences: readonly Difference[], now: object): string {
  return describe(differences, now, (caption, text) => {
    if (text === undefined) {
      return `другой ${caption}`;
    }
    return text === nothing
      ? `${caption}: ${nothing}`
      : `${caption} ${/\p{L}\s/u.test(text) ? `«${text}»` : text}`;
  }).join(', ');
}

/** The changes as lines of a message, ready to be shown: "Сумма: 480 600,00". */
export function listChanges(differences: readonly Difference[], now: object): string {
  return describe(differences, now, (caption, text = 'другой') =>
    escapeHtml(`${capitalizeFirst(caption)}: ${text}`),
  ).join(';<br>');
}

function describe(
  differences: readonly Difference[],
  record: object,
  write: (caption: string, text?: string) => string,
): string[] {
  const names = 'caption' in record ? letterCaptions : captions;
  const findCaption = (key: string) => names[key] ?? coded[key];
  const changes = differences.flatMap(({ before, key, place, now }) => {
    const caption = findCaption(key);
    if (key === 'fileName' && now === undefined) {
      return [write('удалён файл', before)];
    }
    // A part that isn't there any more has nothing to tell.
    const isGone = now === undefined && place.includes('[');
    return caption && !isGone ? [write(caption, coded[key] ? undefined : format(key, now))] : [];
  });
  const all = [...new Set(changes)];
  // A changed part differs as a whole: what has a name in it is enough.
  const isNameless = ({ key, place }: Difference) => !findCaption(key) && !place.includes('[');
  const isCut = all.length > mostChanges || all.length === 0 || differences.some(isNameless);
  return [...all.slice(0, mostChanges), ...(isCut ? ['другие данные'] : [])];
}

function format(key: string, text = nothing): string {
  const [, year, month, day] = /^(\d{4})-(\d\d)-(\d\d)$/.exec(text) ?? [];
  if (year) {
    return `${day}.${month}.${year}`;
  }
  return /amount/i.test(key) && Number(text) ? formatAmount(Number(text)) : text;
}
