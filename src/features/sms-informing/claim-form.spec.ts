import { AccountModel } from '@/products';
import { SmsInformClaimForm } from './claim-form';

const account = (id: string, subtype: string) =>
  new AccountModel({ id, number: id, subtype, currency: 'RUR', currencyCode: '810', smsInformCheck: 'true' });
const [main, second, card] = [account('main', '0'), account('second', '0'), account('card', '7')];

function filled(accounts: AccountModel[], wanted?: AccountModel): SmsInformClaimForm {
  const form = new SmsInformClaimForm(accounts, wanted);
  form.PhoneControls()[0].setValue('79161234567');
  return form;
}

it.each([
  ['no account can pay', [card], undefined, { box: false, list: true, payer: '', isValid: false }],
  ['one other can pay', [card, main], card, { box: false, list: true, payer: 'main', isValid: true }],
  ['it can pay itself', [main, second], second, { box: true, list: false, payer: 'second', isValid: true }],
])('finds who pays the fee when %s', (_case, accounts, wanted, expected) => {
  const form = filled(accounts, wanted);
  expect({
    box: form.paysItself.Visible,
    list: form.feeAccount.Visible,
    payer: form.toModel().AccComission,
    isValid: form.checkValid(),
  }).toEqual(expected);
});

it('follows the chosen account and the box', () => {
  const form = filled([main, second, card]);
  form.account.setValue('card');
  expect(form.toModel()).toMatchObject({ Account: 'card', AccComission: 'main' });
  form.account.setValue('second');
  expect(form.toModel().AccComission).toBe('second');
  form.paysItself.setValue(false);
  expect([form.feeAccount.Visible, form.toModel().AccComission]).toEqual([true, 'main']);
});

it('waits for an added phone until it is filled in or removed', () => {
  const form = filled([main]);
  form.addPhoneControl();
  expect(form.Valid).toBe(false);
  form.removePhoneControl(1);
  expect(form.Valid).toBe(true);
});
