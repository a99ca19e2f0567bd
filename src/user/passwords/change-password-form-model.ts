import { AbstractControl, ValidationErrors } from '@angular/forms';
import { UserSettings } from '@/core/settings';
import { ControlInputType, ControlModel, FormManagerBase, TextControlModel } from '@/ui/forms';
import { PasswordSettings } from './password-settings';

/** The form in which a user replaces the password. */
export class ChangePasswordFormModel extends FormManagerBase {
  readonly OldPassword = new TextControlModel('OldPassword', '', {
    label: 'Текущий пароль',
    required: true,
    inputType: ControlInputType.password,
    autocomplete: 'current-password',
    regexpReplaceMask: /^\s/,
  });
  readonly NewPassword = new TextControlModel('NewPassword', '', {
    ...newPassword(),
    label: 'Новый пароль',
    customValidators: [(control) => this.checkRules(control)],
  });
  readonly RepeatNewPassword = new TextControlModel('RepeatNewPassword', '', {
    ...newPassword(),
    label: 'Повторите новый пароль',
    customValidators: [(control) => this.checkEqual(control)],
  });

  constructor(readonly settings: PasswordSettings) {
    super();
    this.initialize();
    this.NewPassword.ValueChanges.subscribe(() => this.RepeatNewPassword.Control.updateValueAndValidity());
  }

  /** False once two passwords of some length differ. */
  get EqualPasswords(): boolean {
    const password = this.NewPassword.getValue() ?? '';
    const repeated = this.RepeatNewPassword.getValue() ?? '';
    return Math.max(password.length, repeated.length) < 6 || password === repeated;
  }

  protected override getControls(): ControlModel[] {
    return [this.OldPassword, this.NewPassword, this.RepeatNewPassword];
  }

  private checkRules({ value }: AbstractControl): ValidationErrors | null {
    // The fields are made before the settings are there.
    const [message] = this.settings?.getErrors(`${value ?? ''}`) ?? [];
    return message ? { passwordFormat: { message } } : null;
  }

  private checkEqual({ value }: AbstractControl): ValidationErrors | null {
    return value === this.NewPassword.getValue() ? null : { passwordFormat: { message: '' } };
  }
}

function newPassword() {
  const removed = UserSettings.Instance.Basic.SettingsReplaceCharacter?.password ?? '[а-яё]+|\\s';
  return {
    required: true,
    inputType: ControlInputType.password,
    autocomplete: 'new-password',
    maxLength: 64,
    regexpReplaceMask: new RegExp(removed, 'gi'),
  };
}
