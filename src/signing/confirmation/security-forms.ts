import { Signal, signal } from '@angular/core';
import { SecuritySettings } from '@/core/settings';
import {
  ControlModel,
  FormManagerBase,
  SelectControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms/basic';
import { CountdownTimer } from '@/ui/kit';
import { toCodeFormat } from './code-format';
import { CryptoTypeCode } from './crypto-type-code';
import { OtpSecurityModel, OtpToken, PayControlSecurityModel, SecurityModel } from './security-model';

/** What the bank said to the last code. */
export type CodeNotice = Pick<SecurityModel, 'ErrorText' | 'LeftAttempts' | 'IsBlocked'>;

/** The form behind one way to confirm. `toModel` writes what the user entered into its `SecurityModel`. */
export class SecurityFormBase<Model extends SecurityModel = SecurityModel> extends FormManagerBase<Model> {
  readonly TypeCode: CryptoTypeCode;
  /** What the bank says before the step. */
  readonly Message?: string;
  readonly notice: Signal<CodeNotice | undefined>;

  private readonly lastNotice = signal<CodeNotice | undefined>(undefined);

  constructor(protected readonly securityModel: Model) {
    super(() => securityModel);
    this.TypeCode = securityModel.Type;
    this.Message = securityModel.Message;
    this.notice = this.lastNotice.asReadonly();
    this.initialize();
  }

  /** Shows what the bank said to the code, and takes the next one. */
  override fromModel({ ErrorText, LeftAttempts, IsBlocked }: SecurityModel): void {
    this.lastNotice.set({ ErrorText, LeftAttempts, IsBlocked });
    if (ErrorText) {
      this.reset();
    }
  }

  /** Writes what the user entered into a later model of the same step. */
  writeInto(model: Model): void {
    this.updateModel(model);
  }

  protected override updateModel(model: Model): void {
    model.Input = this.getFormValue<string>('Code');
  }
}

/** The code from an SMS or a push notice. */
export class SmsCodeFormModel extends SecurityFormBase {
  readonly CodeLength = SecuritySettings.Instance.Sms.CodeLength;
  readonly CodeFormat = toCodeFormat(
    SecuritySettings.Instance.Sms.CodeFieldType,
    SecuritySettings.Instance.Sms.CodeFieldMask,
    this.CodeLength,
  );
  /** Seconds that the code lives. */
  readonly ExpireTime = this.securityModel.Timeout ?? SecuritySettings.Instance.Sms.CodeExpireTime;
  /** Seconds until another one may be asked for. */
  readonly ExpireTimeRepeat = this.securityModel.RepeatTimeout ?? this.ExpireTime;

  /** The code came by itself. */
  readonly isPushed = signal(false);

  /** A code of full length goes out by itself, if the user typed it. */
  get CodeAutoSubmit(): boolean {
    return SecuritySettings.Instance.Sms.CodeAutoSubmit && !this.isPushed();
  }

  /** Fills in a code that came by itself. Only the user sends it: it may be for something that they never began. */
  setCode(code: string): void {
    this.isPushed.set(true);
    this.setFormValue('Code', code);
  }

  protected override getControls(): ControlModel[] {
    const { CodeLength } = SecuritySettings.Instance.Sms;
    return [
      new TextControlModel('Code', '', {
        label: 'Пароль из SMS',
        required: true,
        minLength: CodeLength,
        maxLength: CodeLength,
        inputMode: 'numeric',
      }),
    ];
  }
}

/** A key from the list that the user got from the bank. */
export class OneTimeKeyForm extends SecurityFormBase {
  protected override getControls(): ControlModel[] {
    return [new TextControlModel('Code', '', { label: 'Одноразовый ключ', required: true })];
  }
}

/** The password that one of the user's devices shows. */
export class OtpTokenForm extends SecurityFormBase<OtpSecurityModel> {
  protected override getControls(): ControlModel[] {
    const tokens = this.securityModel.OtpTokens.map((token) => new SelectItem(token, token.Serial));
    return [
      new SelectControlModel('Otp', null, tokens, { label: 'Список токенов', required: true }),
      new TextControlModel('Code', '', { label: 'Код из смс', required: true }),
    ];
  }

  protected override updateModel(model: OtpSecurityModel): void {
    super.updateModel(model);
    model.SelectedToken = this.getFormValue<OtpToken>('Otp');
  }
}

/** The user decides in PayControl within some time; offline, PayControl shows a code for it. */
export class PayControlCodeForm extends SecurityFormBase<PayControlSecurityModel> {
  readonly timer = new CountdownTimer();
  readonly IsOfflineConfirm = signal(false);
  /** The address of the picture that PayControl scans. */
  readonly QrCode = this.securityModel.QrCode && `data:image/gif;base64,${this.securityModel.QrCode}`;
  readonly CodeAutoSubmit = SecuritySettings.Instance.PayControl.CodeAutoSubmit;
  readonly CodeLength = SecuritySettings.Instance.PayControl.CodeLength;
  readonly CodeFormat = toCodeFormat(
    SecuritySettings.Instance.PayControl.CodeFieldType,
    SecuritySettings.Instance.PayControl.CodeFieldMask,
    this.CodeLength,
  );

  constructor(model: PayControlSecurityModel) {
    super(model);
    this.timer.setTimeOut(SecuritySettings.Instance.PayControl.CodeExpireTime);
  }

  setOfflineConfirm(): void {
    this.IsOfflineConfirm.set(true);
  }

  protected override getControls(): ControlModel[] {
    const { CodeLength } = SecuritySettings.Instance.PayControl;
    return [
      new TextControlModel('Code', '', {
        label: 'Пароль из приложения pay-control',
        placeholder: 'Введите пароль',
        required: true,
        minLength: CodeLength,
        maxLength: CodeLength,
      }),
    ];
  }
}
