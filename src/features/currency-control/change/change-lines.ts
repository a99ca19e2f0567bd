import { ServerRecord } from '@/core/utilities';
import { SelectItem } from '@/ui/forms';
import { DictionaryItem } from '@/user';
import { dateField, required, selectField, textField } from '../forms/fields';
import { LineForm } from '../forms/line-form';
import { ContractRenewChangeModel, ContractRenewGroundModel } from './contract-renew-model';

export class ContractRenewGroundFormModel extends LineForm<ContractRenewGroundModel> {
  constructor() {
    super(() => new ContractRenewGroundModel());
  }

  protected override getControls() {
    return [
      textField('DocumentType', 'Вид документа'),
      dateField('DocumentDate', 'Дата документа', required),
      textField('Description', 'Примечание'),
    ];
  }
}

export class ContractRenewChangeFormModel extends LineForm<ContractRenewChangeModel> {
  /** `places` lists the sections and items of the control statement; that of a credit agreement has subitems too. */
  constructor(
    private readonly places: ServerRecord,
    private readonly withSubitems: boolean,
  ) {
    super(() => new ContractRenewChangeModel());
  }

  protected override getControls() {
    return [
      this.placeField('Section', 'Раздел ведомости', 'section'),
      this.placeField('SectionItem', 'Пункт раздела ведомости', 'sectionItem'),
      ...(this.withSubitems
        ? [this.placeField('SectionSubitem', 'Подпункт раздела ведомости ', 'subitemSection')]
        : []),
      textField('CurrentValue', 'Текущее значение', required),
      textField('NewValue', 'Новое значение', required),
      textField('DocInfo', 'Основание для внесения изменений', required),
    ];
  }

  private placeField(name: string, label: string, key: string) {
    const entries = this.places.list(key).map((record) => new DictionaryItem(record));
    return selectField(name, label, {
      required: true,
      items: entries.map(({ Id, Name }) => new SelectItem(Id, Name)),
    });
  }
}
