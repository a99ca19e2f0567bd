import { accountNumber } from '../bank/core/requisites.ts';
import { Accounts } from '../bank/products/accounts.ts';
import { press } from './controls.ts';
import { logIn, openInApp } from './log-in.ts';
import { payeeBank, states } from './pay.ts';
import { startWithSettings } from './settings-layer.ts';
import { expect, test } from './test.ts';

test('the bank answers the requests that no page makes', async ({ page, bank }) => {
  const endpoints = {
    acquiringContracts: 'merchant/acquiring_contracts',
    encashmentContracts: 'merchant/encashment_contracts',
  };
  await startWithSettings(page, { document: { endpoints } });
  await logIn(page);
  await openInApp(page, '/cabinet/kit/documents');
  const outcome = page.getByText('Итог:');
  const payer = bank.get(Accounts).accounts.find(({ number }) => number.endsWith('4821'))!.number;

  for (const [request, answer] of [
    ['Счета для перевода на карту', payer],
    ['Цена перевода на карту', '"PayerAmount":1015'],
    ['Файл торговой точки', '"id"'],
    ['Договоры эквайринга', 'ЭК-1001'],
    ['Договоры инкассации', 'ИН-1001'],
  ]) {
    await press(page, request);
    await expect(outcome).toContainText(answer);
  }

  const order = (account: string) => [
    'СекцияДокумент=Платежное поручение',
    `Дата=${new Date().toLocaleDateString('ru-RU')}`,
    'Сумма=1250.50',
    `ПлательщикСчет=${account}`,
    'Получатель1=ООО «Ромашка»',
    'ПолучательИНН=7707083893',
    'ПолучательКПП=770701001',
    `ПолучательСчет=${accountNumber('40702', '810', '77', payeeBank)}`,
    `ПолучательБИК=${payeeBank}`,
    'НазначениеПлатежа=Оплата по счету 17. Без НДС',
    'КонецДокумента',
  ];
  const buffer = Buffer.from([...order(payer), ...order('0')].join('\r\n'));
  await page
    .getByLabel('Загрузить платежи')
    .setInputFiles({ name: 'orders.txt', mimeType: 'text/plain', buffer });
  await expect(outcome).toContainText('"CountLoaded":1,"CountNotLoaded":1');
  expect(states(bank)).toEqual(['imported']);
});
