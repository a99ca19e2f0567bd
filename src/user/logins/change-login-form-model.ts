import { UserSettings } from '@/core/settings';
import { AppValidators, ControlModel, FormManagerBase, TextControlModel } from '@/ui/forms';

/** The form in which a user chooses another login. */
export class ChangeLoginFormModel extends FormManagerBase {
  readonly NewLogin = new TextControlModel('NewLogin', '', {
    label: 'Новый логин:',
    required: true,
    minLength: 4,
    maxLength: 64,
    autocomplete: 'username',
    regexpReplaceMask: new RegExp(
      UserSettings.Instance.Basic.SettingsReplaceCharacter?.login ?? '[а-яё]+|\\s',
      'g',
    ),
    customValidators: UserSettings.Instance.Basic.DenyEmailLogin ? [AppValidators.denyEmailLogin()] : [],
  });

  constructor() {
    super();
    this.initialize();
  }

  protected override getControls(): ControlModel[] {
    return [this.NewLogin];
  }
}
