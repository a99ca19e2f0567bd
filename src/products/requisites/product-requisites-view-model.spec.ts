/*
 * Pins down two ways of building the copied text: one picks ruble or SWIFT rows and drops the
 * blank ones, the other keeps a fixed set of lines whatever is known.
 */
import { OrganizationModel } from '@/user';
import { AccountModel } from '../models/account-model';
import { ProductRequisitesViewModel } from './product-requisites-view-model';
import { accountRequisitesText } from './requisites-text';

// The `inn` of a single space is dropped like a missing one. Code 840 selects the SWIFT rows, of
// which only the beneficiary is filled; an empty code leaves the choice to `IsCurrency`.
it.each([
  ['810', 'Получатель: ООО "Ромашка"\r\nНомер счёта: 40702\r\nБИК: 044525881'],
  ['643', 'Получатель: ООО "Ромашка"\r\nНомер счёта: 40702\r\nБИК: 044525881'],
  ['840', 'Beneficiary (Получатель): Romashka'],
  ['', 'Получатель: ООО "Ромашка"\r\nНомер счёта: 40702\r\nБИК: 044525881'],
])('the requisites of an account in currency "%s" are copied without empty lines', (currencyCode, text) => {
  const account = new AccountModel({
    number: '40702',
    currencyCode,
    currency: currencyCode === '840' ? 'USD' : 'RUR',
    bankingInformation: { payee: 'ООО "Ромашка"', bic: '044525881', inn: ' ' },
    swiftBankingInformation: { beneficiary: 'Romashka' },
  });
  expect(new ProductRequisitesViewModel(account).getStringCurrencyCodeRequisites()).toBe(text);
});

// The missing correspondent account keeps its label, while the missing address loses its own, so
// the text ends in a line break.
it('keeps all seven lines for a payer, the last one empty without an address', () => {
  const account = new AccountModel({
    number: '40702',
    bankingInformation: { name: 'Банк', bic: '044525881' },
  });
  const company = new OrganizationModel({ fullName: 'ООО "Ромашка"', INN: '7709123453' });
  expect(accountRequisitesText(account, company).split('\r\n')).toEqual([
    'Банк',
    '044525881',
    'Корр. счет: ',
    'Расчетный счет: 40702',
    'Наименование: ООО "Ромашка"',
    'ИНН: 7709123453',
    '',
  ]);
});
