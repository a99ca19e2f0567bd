import { SettingsRegistry, UserSettings } from '@/core/settings';
import {
  CheckboxControlModel,
  ControlInputType,
  ControlModel,
  FormManagerBase,
  TextControlModel,
} from '@/ui/forms/text';

/** The fields of the login page. */
export class LoginFormModel extends FormManagerBase {
  readonly OnTestMode = UserSettings.Instance.Testing.OnTestMode;

  readonly Login = new TextControlModel('Login', SettingsRegistry.Instance.DefaultLogin, {
    ...quiet,
    label: 'Логин',
    placeholder: 'Логин',
    autocomplete: 'username',
    regexpReplaceMask: removedCharacters('login'),
  });
  readonly Password = new TextControlModel('Password', SettingsRegistry.Instance.DefaultPassword, {
    ...quiet,
    label: 'Пароль',
    placeholder: 'Пароль',
    inputType: ControlInputType.password,
    autocomplete: 'current-password',
    regexpReplaceMask: removedCharacters('password'),
  });
  /** No page shows it. */
  readonly saveLogin = new CheckboxControlModel('saveLogin', false, { label: 'Запомнить логин' });

  constructor() {
    super();
    this.initialize();
  }

  protected override getControls(): ControlModel[] {
    return [this.Login, this.Password, this.saveLogin];
  }
}

/** The page says by its button whether something is missing. */
const quiet = { required: true, showLabel: false, showMessage: false };

function removedCharacters(field: 'login' | 'password'): RegExp {
  const pattern = UserSettings.Instance.Basic.LoginFormReplaceCharacter?.[field];
  return new RegExp(pattern ?? '[а-яё]+|\\s', 'g');
}
