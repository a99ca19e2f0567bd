import { ApiPaths, SettingsRegistry, UserSettings, applySettings } from '@/core/settings';
import {
  ControlInputType,
  ControlModel,
  FormManagerBase,
  SelectControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';

/** Where a tester's choice of a bank is kept for the next start. */
const API_END_POINT_KEY = 'API_END_POINT_KEY';

/** The fields of the login page and, in test mode, the tester's choice of a bank and a user. */
export class LoginFormModel extends FormManagerBase {
  readonly OnTestMode = UserSettings.Instance.Testing.OnTestMode;

  constructor() {
    super();
    this.initialize();
    this.valueChanges<string>('TestApiEndpoint').subscribe((apiEndpoint) => {
      applySettings({ apiEndpoint });
      localStorage.setItem(API_END_POINT_KEY, apiEndpoint);
    });
    this.valueChanges<string>('TestUsers').subscribe((login) => this.fillFrom(login));
  }

  get Login(): string {
    return this.getFormValue<string>('Login') ?? '';
  }

  get Password(): string {
    return this.getFormValue<string>('Password') ?? '';
  }

  protected override getControls(): ControlModel[] {
    const { DefaultLogin, DefaultPassword } = SettingsRegistry.Instance;
    const { login, password } = UserSettings.Instance.Basic.LoginFormReplaceCharacter ?? {
      login: '[а-яё]+|\\s',
      password: '[а-яё]+|\\s',
    };
    const quiet = { required: true, showLabel: false, showMessage: false };
    return [
      ...(UserSettings.Instance.Testing.OnTestMode ? this.getTestControls() : []),
      new TextControlModel('Login', DefaultLogin, {
        ...quiet,
        label: 'Логин',
        placeholder: 'Логин',
        autocomplete: 'username',
        regexpReplaceMask: new RegExp(login, 'g'),
      }),
      new TextControlModel('Password', DefaultPassword, {
        ...quiet,
        label: 'Пароль',
        placeholder: 'Пароль',
        inputType: ControlInputType.password,
        autocomplete: 'current-password',
        regexpReplaceMask: new RegExp(password, 'g'),
      }),
    ];
  }

  private getTestControls(): ControlModel[] {
    const { TestApiEndpoints, TestUsers } = UserSettings.Instance.Testing;
    return [
      new SelectControlModel(
        'TestApiEndpoint',
        ApiPaths.BasePath,
        TestApiEndpoints.map(({ path, description }) => new SelectItem(path, path, description)),
        { label: 'Тестовые апи' },
      ),
      new SelectControlModel(
        'TestUsers',
        SettingsRegistry.Instance.DefaultLogin,
        TestUsers.map(({ login, description }) => new SelectItem(login, login, description)),
        { label: 'Тестовые логины' },
      ),
    ];
  }

  private fillFrom(login: string): void {
    const user = UserSettings.Instance.Testing.TestUsers.find((candidate) => candidate.login === login);
    if (user) {
      this.setFormValue('Login', user.login);
      this.setFormValue('Password', user.password);
    }
  }
}
