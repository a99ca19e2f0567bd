import { computed } from '@angular/core';
import { toSearchUpperCase } from '@/core/utilities';
import { ContragentType, contragentTypeCaption } from '@/documents';
import { SearchControlModel, SelectControlModel, SelectItem } from '@/ui/forms';
import { ContragentModel } from '../contragent-model';

const { FL, IP, UL, BEN } = ContragentType;

/** A search by name or INN, and a tab for each kind of counterparty. */
export class ContragentListFilterForm extends SearchControlModel {
  readonly ContragentType: SelectControlModel;

  constructor(withCurrency = false) {
    super('Наименование или ИНН');
    const tabs = [
      new SelectItem('all', 'Все'),
      ...[FL, IP, UL].map((kind) => new SelectItem(`${kind}`, contragentTypeCaption(kind, false))),
      ...(withCurrency ? [new SelectItem(`${BEN}`, 'Валютный')] : []),
    ];
    this.ContragentType = new SelectControlModel('ContragentType', 'all', tabs, { label: 'Тип' });
    this.addControl(this.ContragentType);
  }

  resetValue(): void {
    this.ContragentType.setValue('all');
  }

  passes({ Fullname, Inn, TypeId }: ContragentModel): boolean {
    const text = toSearchUpperCase(this.getValue());
    const tab = this.ContragentType.getValue();
    return (
      (tab === 'all' || tab === `${TypeId}`) &&
      [Fullname, Inn].some((value) => toSearchUpperCase(value).includes(text))
    );
  }
}

/** The counterparties that pass both the search and the tab. */
export class ContragentListModel {
  readonly DataFilter = computed(() => this.DataRaw().filter((row) => this.FilterModel.passes(row)));
  readonly NotFound = computed(() => !!this.FilterModel.getValue() && !this.DataFilter().length);

  constructor(
    readonly DataRaw: () => readonly ContragentModel[],
    readonly FilterModel = new ContragentListFilterForm(),
  ) {}
}
