import { API_END_POINT_KEY, ApiPaths, UserSettings, applySettings } from '@/core/settings';
import { SelectControlModel, SelectItem } from '@/ui/forms';
import { LoginFormModel } from './login-form-model';

/** A tester's choice of a bank, and of the user who fills the login form. Each choice counts at once. */
export class TesterForm {
  readonly TestApiEndpoint = new SelectControlModel(
    'TestApiEndpoint',
    ApiPaths.BasePath,
    UserSettings.Instance.Testing.TestApiEndpoints.map(
      ({ path, description }) => new SelectItem(path, path, description),
    ),
    { label: 'Тестовые апи' },
  );
  readonly TestUsers: SelectControlModel;

  constructor(loginForm: LoginFormModel) {
    const users = UserSettings.Instance.Testing.TestUsers;
    this.TestUsers = new SelectControlModel(
      'TestUsers',
      loginForm.Login.getValue(),
      users.map(({ login, description }) => new SelectItem(login, login, description)),
      { label: 'Тестовые логины' },
    );
    this.TestUsers.ValueChanges.subscribe((login) => {
      const user = users.find((candidate) => candidate.login === login);
      if (user) {
        loginForm.setFormValue('Login', user.login);
        loginForm.setFormValue('Password', user.password);
      }
    });
    this.TestApiEndpoint.ValueChanges.subscribe((apiEndpoint) => {
      applySettings({ apiEndpoint });
      localStorage.setItem(API_END_POINT_KEY, `${apiEndpoint}`);
    });
  }
}
