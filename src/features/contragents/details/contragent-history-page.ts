import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { HistoryListComponent } from '@/history/views';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { loadContragent } from './load-contragent';

/** The payments to a counterparty; with `?tgtAccNumber=`, those to one of its accounts. */
@Component({
  selector: 'contragent-history',
  imports: [HistoryListComponent, LoadedComponent, PageComponent],
  template: `
    <vn-page title="История операций">
      <vn-loaded
        [data]="data"
        failedTitle="Не удалось загрузить контрагента"
        emptyTitle="Контрагент не найден"
        emptyIcon="people"
      >
        @if (options(); as options) {
          <history-list [options]="options" />
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class ContragentHistoryPage {
  protected readonly data = loadContragent();
  protected readonly options = computed(() => {
    const contragent = this.data.value();
    return (
      contragent && {
        months: 12,
        statementDisable: true,
        inn: contragent.Inn,
        tgtAccPotentialNumbers: contragent.Accounts.flatMap(({ CorrAccNumber }) => CorrAccNumber || []),
        tgtAccNumber: this.query()?.get('tgtAccNumber') ?? undefined,
      }
    );
  });

  private readonly query = toSignal(inject(ActivatedRoute).queryParamMap);
}
