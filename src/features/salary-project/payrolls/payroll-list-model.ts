import { computed } from '@angular/core';
import { sortByProps, toSearchUpperCase } from '@/core/utilities';
import { HistoryFilterModel, HistoryTab } from '@/history';
import { DateRange } from '@/ui/forms';
import type { PayrollDocumentModel } from '../models/payroll-document-model';
import { PayrollItemModel } from './payroll-item-model';

/** The search, the period and the tabs above the payrolls. */
class PayrollStatusFilterModel extends HistoryFilterModel {
  override StatusType: readonly HistoryTab[] = [
    { Name: 'Все', Value: 'all' },
    { Name: 'На подпись', Value: 'not_signed' },
    { Name: 'Отклоненные', Value: 'decline' },
  ];

  constructor(private readonly found: () => readonly PayrollItemModel[]) {
    super();
    this.initialize({ dateRange: DateRange.getLastMonth() });
    this.search.setOptions({ placeholder: 'Поиск сотрудника' });
    this.period.ValueChanges.subscribe(() => this.search.setValue(''));
  }

  /** The user has chosen no other period, and goes on looking for somebody. */
  override movePeriod(dateRange: DateRange, former: Date): void {
    const wanted = this.search.getValue();
    super.movePeriod(dateRange, former);
    this.search.setValue(wanted);
  }

  override get NoSigned(): number {
    return this.found().filter(({ AwaitsSignature }) => AwaitsSignature).length;
  }
}

/** The payrolls that the filter lets through, newest first. */
export class PayrollListModel {
  readonly FilterModel: HistoryFilterModel = new PayrollStatusFilterModel(() => this.found());

  readonly VisibleItems = computed(() => {
    const tab = this.FilterModel.ActiveStatus;
    return this.found().filter((item) =>
      tab === 'not_signed' ? item.AwaitsSignature : tab !== 'decline' || item.IsDeclined,
    );
  });

  private readonly items = computed(() =>
    sortByProps(this.payrolls() ?? [], [{ prop: 'DocDate', direction: 'desc' }]).map(
      (payroll) => new PayrollItemModel(payroll),
    ),
  );

  /** The payrolls of the period that pay somebody who is looked for, whatever the tab. */
  private readonly found = computed(() => {
    const { DateRange: period, Search } = this.FilterModel.toModel();
    const wanted = toSearchUpperCase(Search);
    return this.items().filter(
      ({ Model: { DocDate, Lines } }) =>
        !!DocDate &&
        period.isInRange(DocDate) &&
        (!Lines.length || Lines.some(({ FullName }) => toSearchUpperCase(FullName).includes(wanted))),
    );
  });

  constructor(private readonly payrolls: () => readonly PayrollDocumentModel[] | undefined) {}
}
