import { Component, input } from '@angular/core';
import { DetailRow } from './detail-row';
import { DetailValueComponent } from './detail-value';

/** The facts about a product: a caption over each value; captions within a row without a value are left out. */
@Component({
  selector: 'vn-product-info-table',
  imports: [DetailValueComponent],
  template: `
    @if (model(); as rows) {
      <dl class="product-info-table">
        @for (row of rows; track $index) {
          <div class="requisites__row">
            <dt class="requisites__cell requisites__cell_title">{{ row.Title }}</dt>
            @for (entry of row.rows; track $index) {
              @if (entry.Body) {
                <dd class="requisites__cell requisites__cell_data">
                  <span class="requisites__cell_title">{{ entry.Title }}</span>
                  <vn-detail-value [row]="entry" />
                </dd>
              }
            } @empty {
              <dd class="requisites__cell requisites__cell_data"><vn-detail-value [row]="row" /></dd>
            }
          </div>
        }
      </dl>
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class ProductInfoTableComponent {
  readonly model = input<readonly DetailRow[] | null>();
}
