import { ControlModel, FormManagerBase, PhoneControlModel, TextControlModel } from '@/ui/forms';

/** What the bank compares before it sends a new password. */
export interface RestoreRequisites {
  username?: string | null;
  /** Eleven digits from 7 on. */
  phoneSms?: string | null;
  /** The company is named by its account or by its tax number. */
  accNumber?: string;
  inn?: string;
}

/** The form of a user who has forgotten the password. */
export class RestoreForm extends FormManagerBase<RestoreRequisites> {
  readonly Phone = new PhoneControlModel('Phone', '', { label: 'Телефон', required: true });
  readonly Requisites = new TextControlModel('Requisites', '', {
    label: 'ИНН или № р/с',
    required: true,
    maxLength: 20,
    inputMode: 'numeric',
    regexp: /^(\d{10}|\d{12}|\d{20})$/,
    regexpReplaceMask: /\D/g,
  });
  readonly UserName: TextControlModel;

  constructor(login: string) {
    super(() => ({}));
    this.UserName = new TextControlModel('UserName', login, {
      label: 'Логин',
      required: true,
      autocomplete: 'username',
    });
    this.initialize();
  }

  protected override getControls(): ControlModel[] {
    return [this.UserName, this.Phone, this.Requisites];
  }

  protected override updateModel(model: RestoreRequisites): void {
    const requisites = this.Requisites.getValue() ?? '';
    model.username = this.UserName.getValue();
    model.phoneSms = this.Phone.getValue();
    model[requisites.length === 20 ? 'accNumber' : 'inn'] = requisites;
  }
}
