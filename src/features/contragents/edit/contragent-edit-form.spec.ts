import { Contragent, ContragentType } from '@/documents';
import { RussianBankItem } from '@/user';
import { ContragentEditForm } from './contragent-edit-form';
import { findDuplicate } from './find-duplicate';

const bik = '044525112';
const banks = [{ Bik: bik, Name: 'Банк' } as RussianBankItem];
const account = (id: string) => ({
  id,
  corrAccNumber: id.padStart(20, '4'),
  corrBankBik: bik,
  corrAccPrimary: id === '1',
});
const company = {
  id: '7',
  corrType: 'UL',
  status: 'trusted',
  fullname: 'Сад',
  inn: '7709123453',
  kpp: '770901001',
};
const open = () =>
  new ContragentEditForm(banks, new Contragent({ ...company, accList: [account('1'), account('2')] }));

it('saves what has no field as it was, and tells the bank of a removed account', () => {
  const form = open();
  const [first, second] = form.ActiveAccountForms;
  second.bik.setValue('000');
  form.removeAccountForm(second);
  form.removeAccountForm(first);
  expect(form.checkValid()).toBe(true);
  expect(form.toModel()!.toDto()).toMatchObject({
    ...company,
    accList: [account('1'), { ...account('2'), deleted: true }],
  });
});

it('refuses an account twice, until one of the two changes', () => {
  const form = open();
  const [first, second] = form.ActiveAccountForms;
  second.number.setValue(first.number.getValue());
  expect([first.number.Control.valid, second.number.Control.valid, form.checkValid()]).toEqual([
    false,
    false,
    false,
  ]);
  first.number.setValue(account('3').corrAccNumber);
  expect(form.checkValid()).toBe(true);
});

it('carries only the names of a person over to another kind', () => {
  const form = open();
  form.setCorrType(ContragentType.FL);
  expect(form.toModel()).toMatchObject({ Fullname: '', Inn: '', Kpp: undefined });
  form.CorrRequisitesForm.fromModel(new Contragent({ fullname: 'Котов Павел', inn: '502487190323' }));
  form.setCorrType(ContragentType.IP);
  expect(form.toModel()).toMatchObject({ Firstname: 'Котов', Inn: '' });
  expect(form.checkValid()).toBe(false);
});

it.each([
  ['UL', ''],
  ['FL', 'Котов'],
])('a person who was stored as %s has the contact "%s"', (corrType, contact) => {
  const form = new ContragentEditForm(banks, new Contragent({ ...company, corrType, description: 'Котов' }));
  form.setCorrType(ContragentType.IP);
  form.setCorrType(ContragentType.FL);
  expect(form.toModel()!.Description).toBe(contact);
});

it.each([
  [{ inn: '1', kpp: '2' }, { inn: '1', kpp: '2' }, true],
  [{ inn: '1', kpp: '2' }, { inn: '1', kpp: '3' }, false],
  [{ inn: '1' }, { inn: '1', kpp: '' }, true],
  [{ inn: '1' }, { inn: '1', kpp: null }, true],
  [{ inn: '' }, { inn: '' }, false],
  [{ id: '9', inn: '1' }, { inn: '1' }, false],
])('holds %o against the listed %o', (saved, listed, isDuplicate) => {
  expect(!!findDuplicate(new Contragent(saved), [new Contragent({ id: '9', ...listed })])).toBe(isDuplicate);
});
