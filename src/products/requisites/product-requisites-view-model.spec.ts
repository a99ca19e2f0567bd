import { AccountModel } from '../models/account-model';
import { ProductRequisitesViewModel } from './product-requisites-view-model';

it.each([
  ['810', 'Получатель: ООО "Ромашка"\r\nНомер счёта: 40702\r\nБИК: 044525881'],
  ['643', 'Получатель: ООО "Ромашка"\r\nНомер счёта: 40702\r\nБИК: 044525881'],
  ['840', 'Beneficiary (Получатель): Romashka'],
  ['', 'Beneficiary (Получатель): Romashka'],
])('the requisites of an account in currency "%s" are copied without empty lines', (currencyCode, text) => {
  const account = new AccountModel({
    number: '40702',
    currencyCode,
    bankingInformation: { payee: 'ООО "Ромашка"', bic: '044525881', inn: ' ' },
    swiftBankingInformation: { beneficiary: 'Romashka' },
  });
  expect(new ProductRequisitesViewModel(account).getStringCurrencyCodeRequisites()).toBe(text);
});
