import { ContragentSettings } from '@/core/settings';
import { BudgetPayeeDetails, ContragentFormModelBase, ContragentType } from '@/documents';
import { TextControlModel, TextOptions } from '@/ui/forms';
import { createNameControl } from './name-control';
import { NamedPayeeForm } from './named-payee-form';
import { withLetter } from './person-form';

/** The fields of a legal entity. A payment form may take them for any payee that isn't the budget. */
export class ContragentUlForm extends NamedPayeeForm {
  override readonly CorrType = ContragentType.UL;

  readonly fullname = createNameControl(
    'Fullname',
    {
      label: 'Наименование',
      required: true,
      maxLength: ContragentSettings.Instance.ContragentFormOptions.ContragentUlFullnameMaxLength || 160,
      regexp: withLetter,
    },
    { textarea: true },
  );
  readonly inn = new TextControlModel('Inn', '', ContragentFormModelBase.getInnControlOptions(innOptions()));
  readonly kpp = new TextControlModel(
    'Kpp',
    '',
    ContragentFormModelBase.getKppControlOptions({
      required: ContragentSettings.Instance.ContragentFormOptions.KppContragentUlRequired,
      regexpReplaceMask: /\D/g,
    }),
  );

  constructor() {
    super();
    this.initialize({ useControlCounter: true });
  }

  protected override getControls() {
    return [this.fullname, this.inn, this.kpp];
  }

  protected override updateModel(payee: BudgetPayeeDetails): void {
    super.updateModel(payee);
    payee.Fullname = payee.Fullname?.replace(/[«»]/g, '"');
    payee.Kpp ||= undefined;
  }
}

function innOptions(): TextOptions {
  const { UlFormUniversal, InnContragentUlRequired, ContragentUlInnRegex } =
    ContragentSettings.Instance.ContragentFormOptions;
  return {
    regexpReplaceMask: /\D/g,
    ...(!UlFormUniversal && {
      required: InnContragentUlRequired,
      maxLength: 10,
      vnMask: { mask: '9999999999' },
    }),
    ...(ContragentUlInnRegex && { regexp: ContragentUlInnRegex }),
  };
}
