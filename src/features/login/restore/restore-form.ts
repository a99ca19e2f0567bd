import { ControlModel, FormManagerBase, PhoneControlModel, TextControlModel } from '@/ui/forms';

/** What the bank compares before it sends a new password. */
export interface RestoreRequisites {
  username?: string;
  /** Eleven digits from 7 on. */
  phoneSms?: string;
  /** The company is named by its account or by its tax number. */
  accNumber?: string;
  inn?: string;
}

/** The form of a user who has forgotten the password. */
export class RestoreForm extends FormManagerBase<RestoreRequisites> {
  constructor(login: string) {
    super(() => ({}));
    this.initialize();
    this.setFormValue('UserName', login, false, false);
  }

  protected override getControls(): ControlModel[] {
    return [
      new TextControlModel('UserName', '', { label: 'Логин', required: true }),
      new PhoneControlModel('Phone', '', { label: 'Телефон', required: true }),
      new TextControlModel('Requisites', '', {
        label: 'ИНН или № р/с',
        required: true,
        maxLength: 20,
        inputMode: 'numeric',
        regexp: /^(\d{10}|\d{12}|\d{20})$/,
        regexpReplaceMask: /\D/g,
      }),
    ];
  }

  protected override updateModel(model: RestoreRequisites): void {
    const requisites = this.getFormValue<string>('Requisites') ?? '';
    model.username = this.getFormValue<string>('UserName');
    model.phoneSms = this.getFormValue<string>('Phone');
    model[requisites.length === 20 ? 'accNumber' : 'inn'] = requisites;
  }
}
