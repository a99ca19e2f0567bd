import { DocumentAttachment } from '@/documents';
import { AccountModel } from '@/products';
import { BankDirectoryItem } from '@/user';
import { CardOrderFormModel } from './card-order-form';
import { CorporateCardProgram } from './corporate-card-program';

const branches = [
  new BankDirectoryItem({ id: 5, shortName: 'Центральный', absCode: '001', bik: '044525000' }),
];
const cardAccount = (id: string, branchName: string) =>
  new AccountModel({ id, type: '7', subtype: '7', bankingInformation: { branchName } });
const operating = new AccountModel({ id: '1', type: '1', subtype: '0' });

const formOf = (accounts = [operating, cardAccount('2', 'Центральный')], programId = '1') =>
  new CardOrderFormModel(programId).fill(accounts, branches, false);
const bodyOf = (form: CardOrderFormModel) => form.toModel()!.toDto();

it('offers the card accounts, and without any has one opened', () => {
  expect(bodyOf(formOf())).toMatchObject({ accId: '2', agreeOpenCardAcc: 'false', employeeSex: '0' });
  expect(bodyOf(formOf([operating]))).toMatchObject({ accId: '1', agreeOpenCardAcc: 'true' });
});

it("delivers to the account's branch, and lets the user choose where that isn't known", () => {
  const form = formOf([cardAccount('2', 'Центральный'), cardAccount('3', 'Закрытый')]);
  form.account.setValue('2');
  expect(bodyOf(form)).not.toHaveProperty('giveBranchId');
  form.needsDelivery.setValue(true);
  expect(bodyOf(form)).toMatchObject({ giveBranchId: '5', giveBranchCode: '001', giveBankBik: '044525000' });
  expect(form.branch.Readonly).toBe(true);

  form.account.setValue('3');
  expect([form.branch.getValue(), form.branch.Readonly]).toEqual([null, false]);
  expect(formOf(undefined, '153011').branch.Readonly).toBe(false);
});

it.each([
  ['044030000', '7', true],
  ['044099999', undefined, false],
])('of branches with one name takes the one whose BIK is %s: %s', (bic, id, isLocked) => {
  const namesakes = ['044525000', '044030000'].map(
    (bik, index) => new BankDirectoryItem({ id: 6 + index, shortName: 'Центральный', bik }),
  );
  const bankingInformation = { branchName: 'Центральный', bic };
  const account = new AccountModel({ id: '2', type: '7', subtype: '7', bankingInformation });
  const form = new CardOrderFormModel('1').fill([account], namesakes, false);
  form.needsDelivery.setValue(true);
  expect([bodyOf(form)['giveBranchId'], form.branch.Readonly]).toEqual([id, isLocked]);
});

it('neither checks nor sends a half-typed phone and a migration card that are hidden again', () => {
  const form = formOf();
  form.wantsSms.setValue(true);
  form.smsPhone.setValue('7912');
  form.isResident.setValue(false);
  form.migrationCard.setValue('4617');
  expect(form.ControlsInvalid).toEqual(expect.arrayContaining([form.smsPhone, form.permitName]));

  form.wantsSms.setValue(false);
  form.isResident.setValue(true);
  expect([form.smsPhone.Control.valid, form.permitName.Control.valid]).toEqual([true, true]);
  expect(Object.keys(bodyOf(form)).filter((key) => ['smsnumber', 'migCard'].includes(key))).toEqual([]);
  // The bank may have them from a save before.
  form.Id = '7';
  expect(bodyOf(form)).toMatchObject({ smsnumber: '', migCard: '', employeeSecondname: '' });
  expect(bodyOf(form)).not.toHaveProperty('nonresidentDocdateEnd');
});

it.each([
  ['Паспорт гражданина РФ', false],
  ['Иностранный паспорт', true],
  ['Вид на жительство', true],
])('takes a number of seven digits without a series for "%s": %s', (name, isTaken) => {
  const form = formOf();
  form.documentName.setValue(name);
  form.documentNumber.setValue('1234567');
  const fields = [form.documentSerial, form.documentNumber];
  expect([fields.every(({ Control }) => Control.valid), form.issuerCode.Visible]).toEqual([
    isTaken,
    !isTaken,
  ]);
});

it('needs no new scan while the bank has one, and again when that is removed', () => {
  const form = formOf();
  const scan = { Id: '9' } as DocumentAttachment;
  form.setAttachments([scan]);
  expect(form.files.Control.valid).toBe(true);
  form.deleteAttach(scan);
  expect([form.files.Control.valid, form.FilesForDelete]).toEqual([false, [scan]]);
});

it('sends no address and phone that are hidden again', () => {
  const form = formOf();
  const filled = () => Object.keys(bodyOf(form)).filter((key) => /^(actualAddress|smsnumber)$/.test(key));
  form.actualAddress.setValue('Тула');
  form.wantsSms.setValue(true);
  form.smsPhone.setValue('79120000000');
  expect(filled()).toHaveLength(2);
  form.livesThere.setValue(true);
  form.wantsSms.setValue(false);
  expect(filled()).toEqual([]);
});

it.each([
  ["['Выпуск бесплатно', 'Кешбэк 1%, без лимита']", ['Выпуск бесплатно', ' Кешбэк 1%, без лимита']],
  ['Первая\n\nвторая', ['Первая', 'вторая']],
])('reads the features %j', (description, features) => {
  expect(new CorporateCardProgram({ description }).FormattedDescription).toEqual(features);
});
