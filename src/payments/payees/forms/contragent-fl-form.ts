import { ContragentSettings } from '@/core/settings';
import { ContragentType } from '@/documents';
import { ControlModel } from '@/ui/forms';
import { PersonForm } from './person-form';

/** The fields of a private person. */
export class ContragentFlForm extends PersonForm {
  override readonly CorrType = ContragentType.FL;

  constructor() {
    const { ContragentFlInnRegex: regexp, InnContragentFlRequired: required } =
      ContragentSettings.Instance.ContragentFormOptions;
    super({ required, ...(regexp && { regexp }) });
    this.initialize();
  }

  protected override getControls(): ControlModel[] {
    return [this.surname, this.firstName, this.patronymic, this.inn];
  }
}
