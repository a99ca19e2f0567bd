import { CaptchaModel } from '@/user/captcha';
import { RegistrationDto } from './registration-dto';
import { RegistrationFormModel } from './registration-form-model';

const missing = (form: RegistrationFormModel) => form.ControlsInvalid.map(({ Name }) => Name);

it('requires what its configuration names, and nothing of the default one then', () => {
  expect(missing(new RegistrationFormModel())).toEqual([
    'CardNumber',
    'PassportSeries',
    'PassportNumber',
    'PhoneNumber',
    'UserName',
    'CaptchaAnswer',
  ]);
  expect(missing(new RegistrationFormModel({ CardExpDateRequired: true }))).toEqual(['CardExpDate']);
});

it.each([
  ['CardNumber', '220012345678901', false],
  ['CardNumber', '2200123456789012', true],
  ['CardExpDate', '13/29', false],
  ['CardExpDate', '1229', true],
  ['PhoneNumber', '912123', false],
] as const)('%s "%s" is valid: %s', (name, value, isValid) => {
  const form = new RegistrationFormModel({});
  form[name].setValue(value);
  expect(form.checkValid()).toBe(isValid);
});

it('asks for the account in place of the card in mode 1 only', () => {
  const form = new RegistrationFormModel({ CardNumberRequired: true });
  form.CardNumber.setValue('2200123456789012');
  form.SetRegisterMode(1);
  expect(missing(form)).toEqual(['AccNumber']);
  expect(form.toModel()?.toDto()).toEqual({ agreeRules: false, mode: 1 });
  form.SetRegisterMode(5);
  expect(missing(form)).toEqual(['CardNumber']);
});

it("sends what is filled under the bank's keys, and the answer with the captcha that it belongs to", () => {
  const form = new RegistrationFormModel();
  form.fromModel(
    Object.assign(new RegistrationDto(), {
      CardNumber: '2200123456789012',
      PassportSeries: '4510',
      PhoneNumber: '79121234589',
      UserName: 'anna',
      Password: 'Leto2027!',
      RegisterMode: 0,
      IsAgree: true,
    }),
  );
  form.CaptchaAnswer.setValue('111111');
  form.refreshCaptcha(new CaptchaModel({ encodedCaptcha: 'second' }));
  expect(form.toModel()?.CaptchaAnswer).toBe('');
  form.CaptchaAnswer.setValue('222222');
  expect(form.toModel()?.toDto()).toEqual({
    agreeRules: true,
    cardNumber: '2200123456789012',
    docSer: '4510',
    phone: '79121234589',
    username: 'anna',
    passwd: 'Leto2027!',
    captchaAnswer: '222222',
    captchaEncodedAnswer: 'second',
  });
});
