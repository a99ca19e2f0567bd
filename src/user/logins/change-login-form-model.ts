import { UserSettings } from '@/core/settings';
import { AppValidators, ControlModel, FormManagerBase, TextControlModel } from '@/ui/forms';

/** The form in which a user chooses another login. */
export class ChangeLoginFormModel extends FormManagerBase {
  constructor() {
    super();
    this.initialize();
  }

  get NewLogin(): string {
    return this.getFormValue<string>('NewLogin') ?? '';
  }

  protected override getControls(): ControlModel[] {
    const { DenyEmailLogin, SettingsReplaceCharacter } = UserSettings.Instance.Basic;
    return [
      new TextControlModel('NewLogin', '', {
        label: 'Новый логин',
        required: true,
        minLength: 4,
        maxLength: 64,
        regexpReplaceMask: new RegExp(SettingsReplaceCharacter?.login ?? '[а-яё]+|\\s', 'g'),
        customValidators: DenyEmailLogin ? [AppValidators.denyEmailLogin()] : [],
      }),
    ];
  }
}
