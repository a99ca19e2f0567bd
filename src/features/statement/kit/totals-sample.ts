import { Component, computed } from '@angular/core';
import { HistoryListModel } from '@/history';
import { FullHistoryFilterModel } from '@/history/full-filter';
import { getDayBalances, getSelectionTotals } from '@/history/totals';
import { HistoryFilterTabsFormComponent, HistoryOperationsComponent } from '@/history/views';
import { SelectControlComponent, SelectProductControlComponent } from '@/ui/forms';
import { MoneyComponent, UiButtonComponent } from '@/ui/kit';

/** The last operations under the filter's further fields, with the balances of the last day and the selection's sums. */
@Component({
  selector: 'vn-totals-sample',
  imports: [
    HistoryFilterTabsFormComponent,
    HistoryOperationsComponent,
    MoneyComponent,
    SelectControlComponent,
    SelectProductControlComponent,
    UiButtonComponent,
  ],
  template: `
    <div class="card card_pad stack">
      <select-control [model]="filter.positive" />
      <select-control [model]="filter.status" />
      <select-control [model]="filter.currency" />
      <select-product-control [model]="filter.product" />
      <p class="text-small">
        Входящих: {{ filter.Incoming }}, исходящих: {{ filter.Outgoing }}, отклоненных: {{ filter.Decline }}
      </p>
    </div>
    <history-filter-tabs-form [model]="filter" />
    @if (lastDay(); as day) {
      <div class="card card_pad stack stack_close">
        <p class="text-strong">{{ day.Title }}</p>
        @for (row of balances(); track row.title) {
          <p class="sums">
            <span class="text-small sums__title">{{ row.title }}</span>
            @for (sum of row.sums; track sum.Currency) {
              <vn-money [amount]="sum.Amount" [currency]="sum.Currency" />
            }
          </p>
        }
        <vn-ui-button type="link" (onClick)="day.Selected = !day.Selected">
          {{ day.Selected ? 'Снять выбор дня' : 'Выбрать день' }}
        </vn-ui-button>
        @for (phrase of selection().InscriptionDocuments; track $index) {
          <p role="status">
            {{ phrase.selectPhrase }}<vn-money [amount]="phrase.sumPhrase" [currency]="phrase.currency" />
          </p>
        }
      </div>
    }
    <vn-history-operations [list]="list" />
  `,
  styles: `
    .sums {
      display: flex;
      flex-wrap: wrap;
      column-gap: var(--s4);
    }
    .sums__title {
      width: 100%;
    }
  `,
  host: { class: 'stack stack_close' },
})
export class TotalsSample {
  protected readonly filter = new FullHistoryFilterModel();
  protected readonly list = new HistoryListModel(() => ({ limit: 5 }), { filterModel: this.filter });

  protected readonly lastDay = computed(() => this.list.TransactionGroups.at(0));
  protected readonly balances = computed(() => {
    const day = getDayBalances(this.list).get(this.lastDay()?.Id ?? '');
    return [
      { title: 'На начало дня', sums: day?.StartAmount },
      { title: 'Приход', sums: day?.BalanceCredit },
      { title: 'Расход', sums: day?.BalanceDebit },
      { title: 'На конец дня', sums: day?.EndAmount },
    ].filter(({ sums }) => sums?.length);
  });
  protected readonly selection = computed(() =>
    getSelectionTotals(this.list.TotalGroupModel.SelectedDocs, this.list.Items),
  );
}
