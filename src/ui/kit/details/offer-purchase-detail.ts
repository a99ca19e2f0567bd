import { Component, input } from '@angular/core';
import { DetailRow } from './detail-row';
import { DetailValueComponent } from './detail-value';

/** The facts about an operation on its result page. */
@Component({
  selector: 'vn-offer-purchase-detail',
  imports: [DetailValueComponent],
  template: `
    @if (model(); as rows) {
      <dl class="offer-detail">
        @for (row of rows; track $index) {
          <div class="offer-detail__item">
            <dt class="offer-detail__item-title">{{ row.Title }}</dt>
            <dd class="offer-detail__item-info">
              @if (row.rows; as nested) {
                <dl class="requisites">
                  @for (entry of nested; track $index) {
                    <div class="requisites__row">
                      <dt class="requisites__cell requisites__cell_title">{{ entry.Title }}</dt>
                      <dd class="requisites__cell requisites__cell_data">
                        <vn-detail-value [row]="entry" />
                      </dd>
                    </div>
                  }
                </dl>
              } @else {
                <vn-detail-value [row]="row" />
              }
            </dd>
          </div>
        }
      </dl>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .offer-detail__item {
      padding: var(--s4) 0;
    }
    .offer-detail__item:first-child {
      padding-top: 0;
    }
    .offer-detail__item:last-child {
      padding-bottom: 0;
    }
    .offer-detail__item + .offer-detail__item {
      border-top: 1px solid var(--line);
    }
    .offer-detail__item-title {
      margin-bottom: var(--s1);
      font: var(--t-strong);
    }
  `,
})
export class OfferPurchaseDetailComponent {
  readonly model = input<readonly DetailRow[] | null>();
}
