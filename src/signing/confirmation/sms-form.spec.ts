import { TestBed } from '@angular/core/testing';
import { SecuritySettings } from '@/core/settings';
import { CryptoTypeCode } from './crypto-type-code';
import { SmsCodeFormModel } from './security-forms';
import { SecurityModel } from './security-model';
import { SmsFormComponent } from './sms-form';

it.each<[type: string, mask: string, pasted: string, sent: string[], keyboard: string]>([
  ['number', '**********', 'Код: 123 456', ['123456'], 'numeric'],
  ['number', '**********', '1234567', [], 'numeric'],
  ['text', '999999', '1234567', [], 'numeric'],
  ['text', '999-999', '123-456', ['123456'], 'numeric'],
  ['text', '**********', 'A1b2C3', ['A1b2C3'], 'text'],
])(
  'a field of type %s with the mask %s takes "%s" and sends %j',
  async (codeFieldType, codeFieldMask, pasted, codes, keyboard) => {
    SecuritySettings.setOptions({
      sms: { codeLength: 6, codeAutoSubmit: true, codeFieldType, codeFieldMask },
    });
    const form = new SmsCodeFormModel(new SecurityModel(CryptoTypeCode.NOTIFY));
    const fixture = TestBed.createComponent(SmsFormComponent);
    fixture.componentRef.setInput('Model', form);
    const sent: unknown[] = [];
    fixture.componentInstance.submit.subscribe(() => sent.push(form.toModel()?.Input));
    await fixture.whenStable();

    const field = (fixture.nativeElement as HTMLElement).querySelector('input')!;
    field.value = pasted;
    field.dispatchEvent(new Event('input'));
    await fixture.whenStable();
    expect([sent, field.getAttribute('inputmode')]).toEqual([codes, keyboard]);
  },
);
