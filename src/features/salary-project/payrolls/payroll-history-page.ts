import { Component, effect, inject, untracked } from '@angular/core';
import { Calendar } from '@/core/session';
import { HistoryFilterTabsFormComponent } from '@/history/views';
import { DateRange, DateRangePickerControlComponent, SearchControlComponent } from '@/ui/forms';
import { LongListComponent, LongListRowDirective } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { SalaryImportButtonComponent } from '../import/salary-import-button';
import { PayrollDocumentModel } from '../models/payroll-document-model';
import { SalaryProjectService } from '../salary-project-service';
import { PayrollHistoryItemComponent } from './payroll-history-item';
import { PayrollItemModel } from './payroll-item-model';
import { PayrollListModel } from './payroll-list-model';

/** The company's payrolls of a period. */
@Component({
  selector: 'salary-project-history',
  imports: [
    DateRangePickerControlComponent,
    HistoryFilterTabsFormComponent,
    LoadedComponent,
    LongListComponent,
    LongListRowDirective,
    PageComponent,
    PayrollHistoryItemComponent,
    SalaryImportButtonComponent,
    SearchControlComponent,
  ],
  template: `
    <vn-page title="Выплаты">
      <vn-salary-project-import-button page-menu showCreate />
      <div class="stack stack_close">
        <search-control [model]="list.FilterModel.search" />
        <date-range-picker-control [model]="list.FilterModel.period" />
        <history-filter-tabs-form [model]="list.FilterModel" />
        <vn-loaded
          [data]="payrolls"
          [isEmpty]="!list.VisibleItems().length"
          failedTitle="Не удалось загрузить выплаты"
          emptyTitle="Нет результатов, попадающих под настройки фильтров"
          emptyIcon="search"
        >
          <vn-long-list class="card" rowHeight="112">
            <salary-project-history-item
              *longListRow="let item of list.VisibleItems(); key: idOf"
              [model]="item"
            />
          </vn-long-list>
          <p when-empty>Не найдено совпадений</p>
        </vn-loaded>
      </div>
    </vn-page>
  `,
})
export class PayrollHistoryPage {
  private readonly service = inject(SalaryProjectService);

  protected readonly list: PayrollListModel = new PayrollListModel(() => this.payrolls.value());
  protected readonly payrolls = new CompanyData<PayrollDocumentModel[], DateRange>({
    params: () => this.list.FilterModel.toModel().DateRange,
    load: (period) => this.service.getPayrolls(period),
    reloadOn: this.service.NeedToRefreshPayrolls,
  });
  protected readonly idOf = idOf;

  constructor() {
    const { today } = inject(Calendar);
    let day = today();
    effect(() => {
      const former = day;
      day = today();
      untracked(() => this.list.FilterModel.movePeriod(DateRange.getLastMonth(), former));
    });
  }
}

function idOf({ Id }: PayrollItemModel): string {
  return Id;
}
