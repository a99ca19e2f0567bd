import { AbstractControl, ValidationErrors } from '@angular/forms';
import { UserSettings } from '@/core/settings';
import { ControlInputType, ControlModel, FormManagerBase, TextControlModel } from '@/ui/forms';
import { PasswordSettings } from './password-settings';

/** The form in which a user replaces the password. */
export class ChangePasswordFormModel extends FormManagerBase {
  constructor(readonly settings: PasswordSettings) {
    super();
    this.initialize();
    this.valueChanges('NewPassword').subscribe(() =>
      this.getControl('RepeatNewPassword')?.Control.updateValueAndValidity(),
    );
  }

  get OldPassword(): string {
    return this.getFormValue<string>('OldPassword') ?? '';
  }

  get NewPassword(): string {
    return this.getFormValue<string>('NewPassword') ?? '';
  }

  /** False once two passwords of some length differ. */
  get EqualPasswords(): boolean {
    const repeated = this.getFormValue<string>('RepeatNewPassword') ?? '';
    return Math.max(this.NewPassword.length, repeated.length) < 6 || this.NewPassword === repeated;
  }

  protected override getControls(): ControlModel[] {
    const removed = UserSettings.Instance.Basic.SettingsReplaceCharacter?.password ?? '[а-яё]+|\\s';
    const secret = { inputType: ControlInputType.password, required: true };
    const newSecret = {
      ...secret,
      autocomplete: 'new-password',
      maxLength: 64,
      regexpReplaceMask: new RegExp(removed, 'gi'),
    };
    return [
      new TextControlModel('OldPassword', '', {
        ...secret,
        label: 'Текущий пароль',
        autocomplete: 'current-password',
        regexpReplaceMask: /^\s/,
      }),
      new TextControlModel('NewPassword', '', {
        ...newSecret,
        label: 'Новый пароль',
        customValidators: [(control) => this.checkRules(control)],
      }),
      new TextControlModel('RepeatNewPassword', '', {
        ...newSecret,
        label: 'Повторите новый пароль',
        customValidators: [
          ({ value }) => (value === this.NewPassword ? null : { passwordFormat: { message: '' } }),
        ],
      }),
    ];
  }

  private checkRules({ value }: AbstractControl): ValidationErrors | null {
    const [message] = this.settings.getErrors(value ?? '');
    return message ? { passwordFormat: { message } } : null;
  }
}
