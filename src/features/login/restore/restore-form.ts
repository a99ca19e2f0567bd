import {
  AppValidators,
  ControlModel,
  FormManagerBase,
  PhoneControlModel,
  TextControlModel,
} from '@/ui/forms';
import { RestoreRequisitesDto } from './restore-requisites-dto';

/** The form of a user who has forgotten the password. */
export class RestoreForm extends FormManagerBase<RestoreRequisitesDto> {
  readonly Phone = new PhoneControlModel('Phone', '', {
    label: 'Телефон',
    required: true,
    customValidators: [AppValidators.validatePhone(true)],
  });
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
    super(() => new RestoreRequisitesDto());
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

  protected override updateModel(model: RestoreRequisitesDto): void {
    const requisites = this.Requisites.getValue() ?? '';
    model.Username = this.UserName.getValue() ?? '';
    model.PhoneSms = this.Phone.getValue() ?? '';
    model[requisites.length === 20 ? 'AccNumber' : 'Inn'] = requisites;
  }
}
