/*
 * Builds the fixed set of parties that stand on the other side of the companies' payments. `party`
 * derives the tax numbers, account and bank details of a Russian party from a few digits, looking
 * the bank up in `russianBanks`; this happens while the module loads, so that list must be ready
 * by then. Treasuries, the bank itself, the staff and foreign firms do not fit the pattern and are
 * written out, the foreign ones without INN or BIK. `satisfies` checks each entry as a `Party` yet
 * keeps the exact keys, so a misspelt one fails the type check.
 */
import { russianBanks } from './banks.ts';
import type { Party } from './ledger.ts';
import { accountNumber, ownBank, taxNumber } from './requisites.ts';

/** Without a kind of account, that of a company or a sole trader. */
function party(name: string, taxDigits: string, serial: string, bik: string, kind?: string): Party {
  // The digits come in nines for a company and in tens for a person. This length alone decides
  // whether there is a KPP and which kind of account is the default.
  const isPerson = taxDigits.length > 9;
  // An unknown BIK raises no error here: the party simply has no bank name or correspondent
  // account. Add the bank to `names` in `banks.ts` before using its BIK.
  const bank = russianBanks.find((candidate) => candidate.bik === bik);
  // For '780254011' the KPP becomes '7802' and '01001', that is '780201001'. A given `kind`
  // replaces only the start of the account: with '40817' and ten digits the party still counts as
  // a person and has no KPP.
  return {
    name,
    inn: taxNumber(taxDigits),
    kpp: isPerson ? undefined : `${taxDigits.slice(0, 4)}01001`,
    account: accountNumber(kind ?? (isPerson ? '40802' : '40702'), '810', serial, bik),
    bankBik: bik,
    bankName: bank?.name,
    bankCorrAccount: bank?.corrAccount,
  };
}

/** Whom the companies of this bank pay, and who pays them. */
export const counterparties = {
  forest: party('ООО "Северный лес"', '780254011', '32000001107', '044030702'),
  /** "Северный лес" once more, with an account at another bank. */
  forestNursery: party('ООО "Северный лес"', '780254011', '10000020874', '044525112'),
  kotov: party('ИП Котов Павел Андреевич', '7719430218', '10000004418', '044525237'),
  gardens: party('ООО "Городские сады"', '772261093', '38000012054', '044525112'),
  parks: party('АО "Парковое хозяйство"', '771580462', '41000000933', '044525974'),
  flowers: party('ООО "Цветочный двор"', '166033870', '62000007715', '049205603'),
  greenhouse: party('ООО "Тепличный комбинат Заря"', '631650724', '54000002262', '043601607'),
  heating: party('АО "Теплый дом"', '770348955', '38000003120', '044525468'),
  landlord: party('ООО "Аренда-Центр"', '770971266', '38000010006', '044525341'),
  transport: party('ИП Мельник Ольга Викторовна', '5024871903', '10000000871', '044525766'),
  transportCard: party('ИП Мельник Ольга Викторовна', '5024871903', '10000014470', ownBank.bik),
  gardener: party('Лебедев Николай Ильич', '7715038264', '38000745519', '044525237', '40817'),
  designer: party('Соколова Вера Дмитриевна', '7728450917', '10000336108', ownBank.bik, '40817'),
  telecom: party('ООО "Городская связь"', '770455190', '38000005533', '044525593'),
  taxOffice: {
    name: 'Казначейство России (ФНС России)',
    inn: '7727406020',
    kpp: '770801001',
    account: '03100643000000018500',
    bankBik: '017003983',
    bankName: 'ОТДЕЛЕНИЕ ТУЛА БАНКА РОССИИ//УФК по Тульской области, г. Тула',
    bankCorrAccount: '40102810445370000059',
  },
  customs: {
    name: 'Межрегиональное операционное УФК (ФТС России)',
    inn: '7730176610',
    kpp: '773001001',
    account: '03100643000000019502',
    bankBik: '024501901',
    bankName: 'ОПЕРАЦИОННЫЙ ДЕПАРТАМЕНТ БАНКА РОССИИ//Межрегиональное операционное УФК',
    bankCorrAccount: '40102810045370000002',
  },
  bank: {
    name: ownBank.name,
    inn: taxNumber('770200188'),
    kpp: '770201001',
    account: accountNumber('70601', '810', '27102'),
    bankBik: ownBank.bik,
    bankName: ownBank.name,
    bankCorrAccount: ownBank.corrAccount,
  },
  staff: {
    name: 'Сотрудники по реестру',
    account: accountNumber('47422', '810', '51'),
    bankBik: ownBank.bik,
    bankName: ownBank.name,
    bankCorrAccount: ownBank.corrAccount,
  },
  emirates: {
    name: 'GREEN FIELDS TRADING FZE',
    account: 'AE070331234567890123456',
    bankName: 'Gulf Exchange Bank',
  },
  holland: {
    name: 'HOLLAND BULBS BV',
    account: 'NL96TULP0417164300',
    bankName: 'Tulpen Handelsbank',
  },
  shenzhen: {
    name: 'SHENZHEN GARDEN TOOLS CO LTD',
    account: '6222021001098550814',
    bankName: 'Shenzhen Trade Bank',
  },
} satisfies Record<string, Party>;
