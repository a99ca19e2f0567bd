/*
 * Displays the details of one restriction taken from the shared container service, without loading
 * anything itself. The list of restrictions has to put the tapped one there before it navigates
 * here. When the container is empty, the template shows a notice that there is no information.
 */
import { Component, computed, inject } from '@angular/core';
import { DetailRow, EmptyListComponent, MoneyComponent, ProductInfoTableComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';
import { AccountStayContainerService } from './account-stay-container-service';
import { stayAmount } from './stay-amount';
import { SupportNoticeComponent } from './support-notice';

/** The restriction that was tapped: who decided on it, when and why. */
@Component({
  selector: 'vn-account-stay-info-page',
  imports: [
    EmptyListComponent,
    MoneyComponent,
    PageComponent,
    ProductInfoTableComponent,
    SupportNoticeComponent,
  ],
  template: `
    <vn-page title="Информация">
      @if (stay(); as stay) {
        @let amount = amountOf(stay);
        <div class="stack">
          <vn-account-support-notice />
          <div class="card card_pad stack">
            <div>
              <h2 class="text-strong">{{ stay.CaptionType }}</h2>
              @if (amount !== undefined) {
                <vn-money class="sum sum_large" [amount]="amount" [currency]="stay.Currency" />
              }
            </div>
            <vn-product-info-table [model]="rows()" />
          </div>
        </div>
      } @else {
        <empty-list class="card" icon="info" title="По данному ограничению нет информации." />
      }
    </vn-page>
  `,
})
export class AccountStayInfoPage {
  /**
   * This is the service's own signal, not a copy, so a change of company while the page is open
   * empties it and the page turns to the notice.
   */
  protected readonly stay = inject(AccountStayContainerService).currentStayItem;
  protected readonly amountOf = stayAmount;
  /**
   * The optional access is needed because the signal may hold nothing; the labels stay and their
   * values become undefined.
   */
  protected readonly rows = computed(() => [
    new DetailRow('№ решения', this.stay()?.StayRef),
    new DetailRow('Дата решения/поступления', this.stay()?.BeginDate),
    new DetailRow('Причина вынесения решения', this.stay()?.Reason),
    new DetailRow('Номер налогового органа', this.stay()?.Ifns),
  ]);
}
