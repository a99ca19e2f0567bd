/*
 * Lists the credits drawn under one line as cards that link to each credit's own page. The loader
 * delivers the line, and the computed list picks its credits and prepares a view model and table
 * rows for each. Emptiness is judged by that list and not by the line, so the empty title can tell
 * a line without tranches from a line that was not found. A card shows the next payment only when
 * both its amount and its date are present.
 */
import { Component, computed } from '@angular/core';
import { RouterLink } from '@angular/router';
import { DateUtils } from '@/core/utilities';
import { CreditProductModel } from '@/products/credits';
import { toFactRows } from '@/products/facts';
import { IconComponent, MoneyComponent, ProductInfoTableComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { creditLineData } from './credit-line-data';

/** The credits that were drawn under a line. */
@Component({
  selector: 'vn-credit-line-tranches-page',
  imports: [
    IconComponent,
    LoadedComponent,
    MoneyComponent,
    PageComponent,
    ProductInfoTableComponent,
    RouterLink,
  ],
  template: `
    <vn-page [title]="data.value()?.CreditLineTitle || 'Кредитная линия'">
      <vn-loaded
        [data]="data"
        [isEmpty]="!tranches().length"
        failedTitle="Не удалось загрузить транши"
        [emptyTitle]="data.value() ? 'У вас пока нет траншей' : 'Кредитная линия не найдена'"
      >
        <ul class="stack">
          @for (tranche of tranches(); track tranche.credit.Id) {
            @let credit = tranche.credit;
            <li class="card">
              <a class="row" [routerLink]="['/cabinet/credit', credit.Id]">
                <div class="row__text stack">
                  <vn-product-info-table [model]="tranche.rows" />
                  @if (credit.NextPaymentAmount && credit.NextPaymentFormattedDate) {
                    <div>
                      <p class="text-small">Ближайший платеж</p>
                      <vn-money [amount]="credit.NextPaymentAmount" [currency]="credit.Model.Currency" />
                      <p class="text-small">до&nbsp;{{ credit.NextPaymentFormattedDate }}</p>
                    </div>
                  }
                </div>
                <vn-icon class="arrow" name="right" />
              </a>
            </li>
          }
        </ul>
      </vn-loaded>
    </vn-page>
  `,
})
export class CreditLineTranchesPage {
  protected readonly data = creditLineData();
  /**
   * Keeps the credits whose contract equals the line's CreditLineExtRef, in their given order: for
   * a line "A1", credits with "A1", "B2" and "A1" give two cards. Without a line the list is empty
   * and the filter never runs. The issue date falls back to the opening date in CreditInformation
   * when BeginDate is missing.
   */
  protected readonly tranches = computed(() => {
    const line = this.data.value();
    return (line?.Credits ?? [])
      .filter(({ CreditLineContract }) => CreditLineContract === line?.CreditLineExtRef)
      .map((tranche) => ({
        credit: new CreditProductModel(tranche),
        rows: toFactRows([
          ['Дата выдачи', DateUtils.toShortDate(tranche.BeginDate ?? tranche.CreditInformation?.OpenDate)],
          ['Номер контракта', tranche.CreditInformation?.ContractNum],
          ['Сумма транша', tranche.CreditInformation?.Amount, tranche.Currency],
        ]),
      }));
  });
}
