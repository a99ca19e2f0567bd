import { SecuritySettings } from '@/core/settings';
import {
  CheckboxControlModel,
  ControlInputType,
  ControlModel,
  FormManagerBase,
  PhoneControlModel,
  TextControlModel,
  TextOptions,
} from '@/ui/forms';
import type { CaptchaModel } from '@/user/captcha';
import { RegistrationDto } from './registration-dto';

/** The text fields that go to the bank under their own names and come back from it. */
const keptFields = [
  'CardNumber',
  'AccNumber',
  'PassportSeries',
  'PassportNumber',
  'PhoneNumber',
  'PhoneSmsNumber',
  'UserName',
  'Password',
  'CardExpDate',
  'CardSecretWord',
] as const;

type RequiredFlag = `${(typeof keptFields)[number] | 'AuthCode' | 'RegisterMode'}Required` | 'CaptchaAnswer';

/** Which fields have to be filled; one that isn't named needn't. */
export type RegistrationConfig = Readonly<Partial<Record<RequiredFlag, boolean>>>;

const defaultConfig: RegistrationConfig = {
  CardNumberRequired: true,
  PassportNumberRequired: true,
  PassportSeriesRequired: true,
  PhoneNumberRequired: true,
  UserNameRequired: true,
  CaptchaAnswer: true,
};

/** Every field that a bank may ask a new user for; a page shows those that its bank wants. */
export class RegistrationFormModel extends FormManagerBase<RegistrationDto> {
  readonly AuthCode = new TextControlModel('AuthCode', '', smsCode());
  readonly CardNumber = new TextControlModel('CardNumber', '', {
    ...digits('9999 9999 9999 9999', /^\d{16}$/),
    label: 'Номер карты',
  });
  readonly AccNumber = new TextControlModel('AccNumber', '', {
    ...digits('9'.repeat(20), /^\d{20}$/),
    label: 'Номер банковского счета',
  });
  readonly PassportSeries = new TextControlModel('PassportSeries', '', { label: 'Серия' });
  readonly PassportNumber = new TextControlModel('PassportNumber', '', { label: 'Номер' });
  readonly PhoneNumber = new PhoneControlModel('PhoneNumber', '', { label: 'Телефон' });
  readonly PhoneSmsNumber = new PhoneControlModel('PhoneSmsNumber', '', { label: 'Телефон' });
  readonly UserName = new TextControlModel('UserName', '', { label: 'Логин', autocomplete: 'username' });
  readonly Password = new TextControlModel('Password', '', { label: 'Пароль', autocomplete: 'new-password' });
  readonly CardExpDate = new TextControlModel('CardExpDate', '', {
    label: 'Срок действия',
    placeholder: 'ММ/ГГ',
    inputType: ControlInputType.tel,
    autocomplete: 'off',
    vnMask: { mask: '99/99' },
    regexp: /^(0[1-9]|1[0-2])\/?\d{2}$/,
  });
  readonly CardSecretWord = new TextControlModel('CardSecretWord', '', {
    label: 'Кодовое слово',
    maxLength: 50,
    autocomplete: 'off',
  });
  readonly CaptchaAnswer = new TextControlModel('CaptchaAnswer', '', {
    label: 'Символы с картинки',
    minLength: 6,
    maxLength: 6,
  });
  readonly RegisterMode = new TextControlModel('RegisterMode', '', { showMessage: false });
  /** Marked as required, but the form is valid without it. */
  readonly IsAgree = new CheckboxControlModel('IsAgree', false, {
    label: 'Подтверждаю свое согласие на присоединение к',
    required: true,
  });

  CaptchaModel?: CaptchaModel;
  /** The card's number or the account's, whichever the mode asks for. */
  ActiveRegisterModeControl?: TextControlModel;

  constructor(config = defaultConfig) {
    super(() => new RegistrationDto());
    for (const name of [...keptFields, 'AuthCode', 'RegisterMode'] as const) {
      this[name].replaceOptions({ required: !!config[`${name}Required`] });
    }
    this.CaptchaAnswer.replaceOptions({ required: !!config.CaptchaAnswer });
    this.initialize();
  }

  setCaptchaModel(captcha?: CaptchaModel): void {
    this.CaptchaModel = captcha ?? this.CaptchaModel;
  }

  /** The answer to the former picture is of no use for the new one. */
  refreshCaptcha(captcha?: CaptchaModel): void {
    this.CaptchaAnswer.resetValue();
    this.setCaptchaModel(captcha);
  }

  /** With 1 the user registers by an account, otherwise by a card. */
  SetRegisterMode(mode: number): void {
    this.RegisterMode.setValue(`${mode}`);
    this.ActiveRegisterModeControl = mode === 1 ? this.AccNumber : this.CardNumber;
    for (const control of [this.CardNumber, this.AccNumber]) {
      control.replaceOptions({ required: control === this.ActiveRegisterModeControl });
      control.resetValue();
    }
  }

  override fromModel(model?: RegistrationDto): void {
    if (!model) {
      return;
    }
    for (const name of keptFields) {
      this[name].setValue(model[name]);
    }
    this.RegisterMode.setValue(model.RegisterMode?.toString());
    this.IsAgree.setValue(model.IsAgree);
  }

  protected override getControls(): ControlModel[] {
    const kept = keptFields.map((name) => this[name]);
    return [this.AuthCode, ...kept, this.CaptchaAnswer, this.RegisterMode, this.IsAgree];
  }

  protected override updateModel(model: RegistrationDto): void {
    for (const name of [...keptFields, 'CaptchaAnswer'] as const) {
      model[name] = this[name].getValue() ?? '';
    }
    model.CaptchaEncodedAnswer = this.CaptchaModel?.EncodedCaptcha ?? '';
    model.RegisterMode = Number(this.RegisterMode.getValue());
    model.IsAgree = this.IsAgree.getValue();
  }
}

function smsCode(): TextOptions {
  const { CodeLength, CodeFieldType, CodeFieldMask } = SecuritySettings.Instance.Sms;
  return { label: 'Код', maxLength: CodeLength, inputType: CodeFieldType, vnMask: { mask: CodeFieldMask } };
}

/** A number that the browser mustn't remember. */
function digits(mask: string, regexp: RegExp): TextOptions {
  return { inputType: ControlInputType.tel, autocomplete: 'off', vnMask: { mask, unMask: true }, regexp };
}
