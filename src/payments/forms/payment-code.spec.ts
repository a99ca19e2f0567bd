import { TestBed } from '@angular/core/testing';
import { TextControlComponent } from '@/ui/forms';
import { PaymentCodeControlModel } from './payment-code';

const company = '40702810900000000001';
const treasury = '03100643000000018500';
const budgetPayee = '40822810900000000001';

it.each([
  [false, company, '', true],
  [false, company, 'что угодно', true],
  [false, budgetPayee, '', false],
  [false, budgetPayee, '0', false],
  [true, company, '', false],
  [true, company, '0', true],
  [true, company, '1', false],
  [true, company, '1234', false],
  [true, treasury, '1234', true],
  [true, treasury, '0000', false],
  [true, treasury, '0', true],
])('budget %s, account %s: the code "%s" is right: %s', (isBudget, account, code, isRight) => {
  const field = new PaymentCodeControlModel({ SettingContoFor107N: ['03100'] });
  field.follow({ isBudget, account });
  field.setValue(code);
  expect(field.Control.valid).toBe(isRight);
});

it('says of fines what is missing', () => {
  const field = new PaymentCodeControlModel({ SettingContoFor107N: [] });
  field.follow({ isBudget: true, account: company, kbk: '18811630000000000140' });
  field.setValue('');
  expect(JSON.stringify(field.Control.errors)).toContain('Для оплаты штрафа укажите номер постановления');
  field.setValue('1881019208543251298');
  expect(JSON.stringify(field.Control.errors)).toContain('20 или 25 символов');
});

it('takes a code that was copied in groups of four', async () => {
  const field = new PaymentCodeControlModel({ SettingContoFor107N: [] });
  field.follow({ isBudget: true, account: company });
  const fixture = TestBed.createComponent(TextControlComponent);
  fixture.componentRef.setInput('model', field);
  await fixture.whenStable();
  const input = (fixture.nativeElement as HTMLElement).querySelector('input')!;
  input.value = '1881 0192 0854 3251 2985';
  input.dispatchEvent(new InputEvent('input', { inputType: 'insertFromPaste', data: input.value }));
  expect(field.CurrentValue).toBe('18810192085432512985');
});
