import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Document } from '../core/documents.ts';
import { openBank } from '../open-bank.ts';
import { Accounts } from '../products/accounts.ts';
import { describeDocument } from './describe-document.ts';

test('every kind says its name and the sum that it moves, and a recall those of what it takes back', () => {
  const bank = openBank();
  const { accounts } = bank.get(Accounts);
  const accountIn = (currency: string) =>
    accounts.find((account) => account.companyId === '1001' && account.currency === currency)!.id;
  const describe = (docType: string, fields: object) =>
    describeDocument(bank, { companyId: '1001', docNumber: '7', docType, ...fields } as Document);
  const lines = [{ amount: '100.10' }, { amount: '200.20' }];

  for (const [docType, fields, text] of [
    [
      'doc_platpor',
      { corrFullname: 'ООО "Лес"', amount: 48_600 },
      /^Платёжное поручение № 7\n.*ООО "Лес".*48\s600,00\s₽/s,
    ],
    ['payroll', { payrollLines: lines }, /300,30\s₽/],
    [
      'doc_currbuy',
      {
        debitAccId: accountIn('RUR'),
        amountDebit: 46_250,
        creditAccId: accountIn('USD'),
        amountCredit: 500,
      },
      /46\s250,00\s₽/,
    ],
    ['doc_platpor_curr', { payAmount: 900, accCurrIso: 'EUR' }, /900,00\s€/],
    ['doc_platpor_curr', { isMultiCurr: true, payAmount: 1, amount: 50, currCode: '840' }, /50,00\s\$/],
    ['request_close_cred_velk', { payAmount: '5000' }, /5\s000,00\s₽/],
    ['mail2bank', { caption: 'Справка' }, /^Письмо № 7$/],
    ['client_request', { typeId: '31' }, /^Заявление на подключение Эквайринга № 7$/],
    ['doc_service', {}, /^Документ № 7$/],
    [
      'request_cancel',
      { cancelDocId: '490401' },
      /^Отзыв документа «Платёжное поручение № \d+»\n.*48\s600,00\s₽/s,
    ],
  ] as const) {
    assert.match(describe(docType, fields), text);
  }
});
