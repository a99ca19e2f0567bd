import { API_END_POINT_KEY, ApiPaths, SettingsRegistry, UserSettings, applySettings } from '@/core/settings';
import {
  ControlInputType,
  ControlModel,
  FormManagerBase,
  SelectControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';

/** The fields of the login page and, in test mode, the tester's choice of a bank and a user. */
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

  readonly TestApiEndpoint = new SelectControlModel(
    'TestApiEndpoint',
    ApiPaths.BasePath,
    UserSettings.Instance.Testing.TestApiEndpoints.map(
      ({ path, description }) => new SelectItem(path, path, description),
    ),
    { label: 'Тестовые апи' },
  );
  readonly TestUsers = new SelectControlModel(
    'TestUsers',
    null,
    UserSettings.Instance.Testing.TestUsers.map(
      (user) => new SelectItem(user.login, user.login, user.description),
    ),
    { label: 'Тестовые логины' },
  );

  constructor() {
    super();
    this.initialize();
    this.TestApiEndpoint.ValueChanges.subscribe((apiEndpoint) => {
      applySettings({ apiEndpoint });
      localStorage.setItem(API_END_POINT_KEY, `${apiEndpoint}`);
    });
    this.TestUsers.ValueChanges.subscribe((login) => this.fillFrom(login));
  }

  protected override getControls(): ControlModel[] {
    return [this.Login, this.Password];
  }

  private fillFrom(login: unknown): void {
    const user = UserSettings.Instance.Testing.TestUsers.find((candidate) => candidate.login === login);
    if (user) {
      this.setFormValue('Login', user.login);
      this.setFormValue('Password', user.password);
    }
  }
}

/** The page says by its button whether something is missing. */
const quiet = { required: true, showLabel: false, showMessage: false };

function removedCharacters(field: 'login' | 'password'): RegExp {
  const pattern = UserSettings.Instance.Basic.LoginFormReplaceCharacter?.[field];
  return new RegExp(pattern ?? '[а-яё]+|\\s', 'g');
}
