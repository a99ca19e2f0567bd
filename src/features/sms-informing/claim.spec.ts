import { AccountModel } from '@/products';
import { changeClaim } from './claim';

it.each([
  ['another', 'fee', ['79161111111'], 'EDIT', 'fee'],
  ['another', 'fee', [], 'DEL', 'fee'],
  ['no', '', ['79161111111'], 'EDIT', 'main'],
])(
  'leaves the fee with %s account that paid it (%j), with the phones %j',
  (_case, payer, phones, operation, fee) => {
    const account = new AccountModel({
      number: 'main',
      additionalParam: JSON.stringify({ SmsInform: { SmsInformAccComission: payer } }),
    });
    expect(changeClaim(account, phones)).toEqual({
      Operation: operation,
      Account: 'main',
      AccComission: fee,
      PhoneNew: phones,
    });
  },
);
