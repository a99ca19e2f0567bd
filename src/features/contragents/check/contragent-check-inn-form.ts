import { ContragentFormModelBase } from '@/documents';
import { ratedInn } from '@/payments/rating';
import { FormManagerBase, TextControlModel } from '@/ui/forms';

/** Asks for the INN to check. */
export class ContragentCheckInnForm extends FormManagerBase {
  readonly inn = new TextControlModel(
    'Inn',
    '',
    ContragentFormModelBase.getInnControlOptions(
      {
        regexp: ratedInn,
        hint: 'ИНН должен состоять из 10 или 12 цифр',
        placeholder: 'Введите ИНН контрагента',
        showLabel: false,
      },
      true,
    ),
  );

  constructor() {
    super();
    this.initialize();
  }

  protected override getControls() {
    return [this.inn];
  }
}
