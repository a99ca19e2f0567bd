import { ImportResultModel } from './document-import-service';
import { DocumentSetup } from './document-setup';
import { TransferCommissionInfo } from './transfer-commission-info';

it('lets the payer pay what the payee gets unless the bank says more, and links only to the web', () => {
  expect(new TransferCommissionInfo({ payeeAmount: '100' })).toMatchObject({
    PayerAmount: 100,
    Offer: undefined,
  });
  const info = new TransferCommissionInfo({
    payeeAmount: '100',
    payerAmount: '101,5',
    offer: { url: 'javascript:go()' },
  });
  expect(info).toMatchObject({ PayerAmount: 101.5, Offer: { Url: '' } });
});

it('reads lists of one', () => {
  expect(new ImportResultModel({ items: { message: 'Нет счета' } }).Messages).toEqual(['Нет счета']);
  expect(new DocumentSetup({ accIdProducts: { otherBankCards: { id: 4 } } }).OtherBankCards).toMatchObject([
    { Id: '4' },
  ]);
});
