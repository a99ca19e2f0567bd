import { DocumentEndpoints } from '@/core/settings';
import { AccountModel } from '@/products';
import { DictionaryItem, NdsDictionaryItem, OrganizationModel, RussianBankItem } from '@/user';
import { PayCondition, PaymentRequestDocModel } from './payment-request-doc-model';
import { PaymentRequestFormModel } from './payment-request-form-model';

const stored = {
  accId: '1',
  amount: 700,
  docNumber: '18',
  corrFullname: 'ООО "Плательщик"',
  corrInn: '7709123453',
  corrKpp: '770901001',
  corrAccNumber: '40702810600000004821',
  corrBankBik: '044525881',
  payCondition: 2,
  acceptTerm: '7',
  description: 'По договору',
  ndsTypeId: '4084',
  urgenttype: '5',
};

function open(): PaymentRequestFormModel {
  const form = new PaymentRequestFormModel();
  form.initialize({
    products: [
      new AccountModel({ id: '1', currency: 'RUR', balance: '5' }),
      new AccountModel({ id: '2', currency: 'USD' }),
    ],
    priority: [new DictionaryItem({ code: '5' })],
    ndsType: [new NdsDictionaryItem({ id: '4084' })],
    banks: ['044525881', '044525112'].map((bik) => new RussianBankItem({ bik, typeCode: '20' })),
    organizationInfo: new OrganizationModel(),
  });
  const request = new PaymentRequestDocModel();
  request.fromDto({ ...stored, accId: undefined, payCondition: '2' });
  form.fromModel(request);
  return form;
}

it('saves a stored request as it was, into the only ruble account and whatever that holds', () => {
  const form = open();
  expect(form.checkValid()).toBe(true);
  expect(form.toModel()?.toDto()).toMatchObject({ ...stored, kpp: '0', agreeRules: true });
});

it('needs and sends a term only with acceptance', () => {
  const form = open();
  form.acceptTerm.setValue('');
  expect(form.checkValid()).toBe(false);
  form.condition.setValue(PayCondition.WithoutAcceptance);
  expect(form.checkValid()).toBe(true);
  expect(form.toModel()?.toDto()).not.toHaveProperty('acceptTerm');
});

it.each([
  ['DocNumber', '1000'],
  ['CorrInn', '1234567'],
  ['CorrInn', '7709123454'],
  ['CorrKpp', '001234567'],
  ['CorrBankBik', '044525999'],
  ['CorrBankBik', '044525112'],
  ['CorrAccNumber', '40702810600000004822'],
  ['CorrAccNumber', '4070281'],
  ['AcceptTerm', 'пять'],
])('refuses %s "%s"', (name, value) => {
  const form = open();
  form.setFormValue(name, value);
  expect(form.checkValid()).toBe(false);
});

it('shows the tick of consent only where it has to be given', () => {
  expect(open().agreement.Visible).toBe(false);
  DocumentEndpoints.Instance.DocumentOptions.setOptions({ transferAgreeRulesValue: false });
  const form = open();
  expect(form.checkValid()).toBe(false);
  expect(form.agreement.Visible).toBe(true);
  form.agreement.setValue(true);
  expect(form.checkValid()).toBe(true);
});
