import { TestBed } from '@angular/core/testing';
import { createInformPhoneControl } from './sms-inform-phone';
import { SmsPhoneRowComponent } from './sms-phone-row';

it.each(['9161234567', 9161234567, '89161234567', '+7 (916) 123-45-67'])(
  'the stored phone %s is valid with its 11 digits',
  (stored) => {
    const phone = createInformPhoneControl('Phone_1', stored);
    expect([phone.getValue(), phone.Control.valid, phone.Readonly]).toEqual(['79161234567', true, true]);
  },
);

it('a row shows its phone in the mask, and other buttons while it is changed', async () => {
  const row = TestBed.createComponent(SmsPhoneRowComponent);
  const element = row.nativeElement as HTMLElement;
  const buttonsWith = async (inputs: object) => {
    Object.entries(inputs).forEach(([name, value]) => row.componentRef.setInput(name, value));
    await row.whenStable();
    return [...element.querySelectorAll('.field button')].map((button) => button.getAttribute('aria-label'));
  };
  const model = createInformPhoneControl('Phone_1', '9161234567');

  expect(await buttonsWith({ model, canEdit: true, canRemove: true })).toEqual([
    'Изменить номер',
    'Удалить номер',
  ]);
  expect(element.querySelector('input')?.value).toBe('+7 (916) 123-45-67');
  expect(await buttonsWith({ editing: true })).toEqual(['Сохранить номер', 'Отменить изменение']);
});
