/*
 * Sample data for tests of the ruble payment form: payees, banks, dictionaries and the payer's own
 * account, all tied together by the same few bank codes. accountOf builds account numbers that
 * pass the key check for a bank, and orderSetup gathers everything into one setup that a test can
 * partly replace. The records are made once per module load and shared by every setup.
 */
import { Contragent, ContragentType, DocumentSettings } from '@/documents';
import type { FormKind, PaymentOrderSetup } from '@/payments/forms';
import { AccountModel } from '@/products';
import { checkAccountBikKey } from '@/ui/forms';
import { DictionaryItem, NdsDictionaryItem, OrganizationModel, RussianBankItem } from '@/user';

export const capital = '044525112';
export const merchant = '044525237';
export const treasury = '017003983';

/** An account of this kind whose key fits the bank. */
export function accountOf(kind: string, bik: string, serial = '1'): string {
  // Five digits of kind, 810, the key and eleven digits of serial make twenty; serial '2' becomes
  // 00000000002.
  const withKey = (key: number) => `${kind}810${key}${serial.padStart(11, '0')}`;
  // Tries the ten possible keys in turn and keeps the first that checkAccountBikKey accepts for
  // this bank.
  return withKey([0, 1, 2, 3, 4, 5, 6, 7, 8, 9].find((key) => checkAccountBikKey(withKey(key), bik, '20'))!);
}

export const forestAccount = accountOf('40702', capital);
/**
 * Different serials keep these apart from forestAccount and from each other; the second belongs to
 * another bank.
 */
export const gardenAccounts = [accountOf('40702', capital, '2'), accountOf('40702', merchant, '3')];
export const abroad = accountOf('30111', capital);
/**
 * Written out in full, because accountOf puts 810 after the kind and this number has 643 there.
 */
export const taxAccount = '03100643000000018500';

/**
 * The first payee has accList as a single object, the second as an array, so both shapes go
 * through Contragent.
 */
export const directory = [
  {
    fullname: 'ООО "Лес"',
    inn: '7802540116',
    kpp: '780201001',
    corrType: 'UL',
    accList: { corrAccNumber: forestAccount, corrBankBik: capital },
  },
  {
    fullname: 'ООО "Сад"',
    inn: '7722610939',
    kpp: '772201001',
    corrType: 'UL',
    accList: [
      { id: 'a', corrAccNumber: gardenAccounts[0], corrBankBik: capital, corrAccPrimary: true },
      { id: 'b', corrAccNumber: gardenAccounts[1], corrBankBik: merchant },
    ],
  },
].map((record) => new Contragent(record));

/**
 * Only the treasury lists accounts of its own, and its typeCode differs from the '20' that
 * accountOf passes to the key check.
 */
const banks = [
  { bik: capital, name: 'Столичный', typeCode: '20', uercode: '1' },
  { bik: merchant, name: 'Торговый', typeCode: '20', uercode: '0' },
  {
    bik: treasury,
    name: 'УФК',
    typeCode: '52',
    accounts: [
      { id: '1', number: '401' },
      { id: '2', number: '402' },
    ],
  },
].map((record) => new RussianBankItem(record));

const vatKinds = [
  {
    id: '1',
    caption: 'НДС 20%',
    ndsRate: '20',
    ndsInAmount: 'true',
    ndsTemplate: 'В том числе НДС 20% {NDS}',
  },
  { id: '2', caption: 'Без НДС', ndsRate: '0', ndsInAmount: 'true', ndsTemplate: 'НДС не облагается' },
].map((record) => new NdsDictionaryItem(record));

/**
 * Each code serves as its own id: '3' gives id '3', code '3' and caption 'Код 3'.
 */
const codes = (...list: string[]) =>
  list.map((code) => new DictionaryItem({ id: code, code, caption: `Код ${code}` }));

const organization = new OrganizationModel({
  INN: '7702001884',
  KPP: '770201001',
  fullName: 'ООО "Мы"',
  paymentByCredit: 'true',
});

const docSettings = new DocumentSettings([
  { name: 'SETTING_CONTO/CONTO_CURR_OPER_CODE', value: '30111' },
  { name: 'SETTING_CONTO/CONTO_CORR_ACC_FL', value: '40817' },
  { name: 'SEND_PRINT_FORM/ACTIVE', value: '1' },
  { name: 'DOC_DATE_BETWEEN/BEFORE_DAYS', value: '1' },
]);

export const source = new AccountModel({
  id: '7',
  number: '40702810000000000007',
  currency: 'RUR',
  balance: '500',
});

/** What a bank with these payees, banks and dictionaries gives the form of a payment in rubles. */
export function orderSetup(kind: FormKind, setup: object = {}): PaymentOrderSetup {
  // setup is spread last, so a field given there replaces the default whole: a partial budget is
  // not merged with the lists below. For the kind UL budget stays undefined unless setup brings
  // one.
  return {
    kind,
    products: [source],
    docSettings,
    organization,
    canSign: true,
    directory,
    banks,
    ownAccounts: [],
    smsAccounts: [],
    credits: [],
    creditlines: [],
    vatKinds,
    priorities: codes('3', '5'),
    sendTypes: codes('1', '4', 'L'),
    revenueTypes: codes('1'),
    currencyOperations: codes('10100'),
    budget:
      kind === ContragentType.UL
        ? undefined
        : {
            kbk: codes('18201061201010000510', '18811601123010001140'),
            stats: codes('01', '13'),
            grounds: codes('ТП', 'АП'),
            periods: codes('МС', '0'),
          },
    ...setup,
  };
}
