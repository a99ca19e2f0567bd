/*
 * Lists the terms of one credit line as a table of captions and values. The shared loader finds
 * the line from the route, and the rows are derived from its value, so they follow each reload.
 * The page title falls back to a general one while no line is there or its title is empty.
 */
import { Component, computed } from '@angular/core';
import { DateUtils } from '@/core/utilities';
import { toFactRows } from '@/products/facts';
import { ProductInfoTableComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { creditLineData } from './credit-line-data';

/** The terms of a credit line. */
@Component({
  selector: 'vn-credit-line-about-page',
  imports: [LoadedComponent, PageComponent, ProductInfoTableComponent],
  template: `
    <vn-page [title]="data.value()?.CreditLineTitle || 'Кредитная линия'">
      <vn-loaded
        [data]="data"
        failedTitle="Не удалось загрузить кредитную линию"
        emptyTitle="Кредитная линия не найдена"
      >
        <vn-product-info-table class="card card_pad" [model]="rows()" />
      </vn-loaded>
    </vn-page>
  `,
})
export class CreditLineAboutPage {
  /**
   * Must stay a field initializer or move to the constructor, because creditLineData calls inject.
   */
  protected readonly data = creditLineData();
  /**
   * Undefined until a line is loaded. A rate of 12 becomes "12%", while a missing one is passed on
   * as undefined instead of turning into the text "undefined%".
   */
  protected readonly rows = computed(() => {
    const line = this.data.value();
    return (
      line &&
      toFactRows([
        ['Ссудный счет', line.AccountNumber],
        ['Номер договора', line.ContractNumber],
        ['Сумма лимита', line.FreeLimit, line.Currency],
        ['Ставка', line.InterestRate && `${line.InterestRate}%`],
        ['Дата договора', DateUtils.toShortDate(line.ContractDate)],
        ['Дата окончания договора', DateUtils.toShortDate(line.EndDate)],
        ['Цель кредита', line.CreditGoal],
        ['Тип кредитной линии', line.CreditLineType],
      ])
    );
  });
}
