import { Component, input } from '@angular/core';
import { CurrencySignDirective, IconComponent } from '@/ui/kit';
import type { FilterBarModel } from '../../filter/filter-bar-model';

/** What the user has filtered by: a tap takes it back. */
@Component({
  selector: 'history-filter-bar',
  imports: [CurrencySignDirective, IconComponent],
  template: `
    @if (model().Items.length) {
      <div class="chips" role="group" aria-label="Фильтр">
        @for (item of model().Items; track item.Name) {
          <button type="button" class="chip" (click)="model().resetItem(item)">
            <span class="only-spoken">Убрать из фильтра:</span>
            <span>{{ item.Caption }}<span [currencySign]="item.Currency"></span></span>
            <vn-icon name="close" />
          </button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-inline: calc(-1 * var(--s4));
    }
    vn-icon {
      width: 18px;
      height: 18px;
    }
  `,
})
export class HistoryFilterBarComponent {
  readonly model = input.required<FilterBarModel>();
}
