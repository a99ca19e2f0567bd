import { BudgetPayeeDetails, ContragentType } from '@/documents';
import { SelectItem } from '@/ui/forms';
import { ClassicRequisitesForm } from './classic-requisites-form';

const { NALOG, TAMOZH, UL } = ContragentType;

it.each([
  [NALOG, { Tax1: 'МС', Tax2: '02', Tax3: '2013' }, 'МС.02.2013'],
  [NALOG, { Tax1: '0' }, '0'],
  [TAMOZH, { Tax1: '10000010' }, '10000010'],
])('shows the period of kind %s, %o, in one field and writes it back', (kind, period, shown) => {
  const form = new ClassicRequisitesForm(kind);
  form.fromModel(Object.assign(new BudgetPayeeDetails(), period));
  expect([form.tax.getValue(), form.tax.Control.valid]).toEqual([shown, true]);
  expect(form.toModel()).toMatchObject(period);
});

it.each([
  [{}, true],
  [{ Inn: '502487190323', TaxType: '1' }, true],
  [{ TaxType: '2' }, false],
  [{ NumberPP: '1000' }, false],
])('needs none of the budget cells for another payee: %o', (more, isValid) => {
  const form = new ClassicRequisitesForm(UL);
  form.fromModel(Object.assign(new BudgetPayeeDetails(), { Fullname: 'Сад' }, more));
  expect(form.checkValid()).toBe(isValid);
});

it('has no document for a current payment', () => {
  vi.useFakeTimers();
  const form = new ClassicRequisitesForm(NALOG);
  form.onChagePayGround.next([new SelectItem('ТП', 'ТП')]);
  form.ground.setValue('ТП');
  vi.advanceTimersByTime(10);
  expect(form.documentNumber.getValue()).toBe('0');
  form.documentNumber.setValue('12');
  expect(form.documentNumber.Control.valid).toBe(false);
  vi.useRealTimers();
});
