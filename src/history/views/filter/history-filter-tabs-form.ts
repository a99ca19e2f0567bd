import { Component, inject, input } from '@angular/core';
import { scrollToTab } from '@/core/utilities';
import { CatchUp } from '@/user/presence';
import type { HistoryFilterModel } from '../../filter/history-filter-model';

/** The tabs above a list of operations. */
@Component({
  selector: 'history-filter-tabs-form',
  template: `
    <div class="chips" role="group" aria-label="Показать операции">
      @for (tab of model().StatusType; track tab.Value) {
        @let isActive = tab.Value === model().ActiveStatus;
        <button
          type="button"
          class="chip"
          [class.chip_on]="isActive"
          [attr.aria-pressed]="isActive"
          (click)="choose(tab.Value, $event)"
        >
          {{ tab.Name }}
          @if (tab.Value === 'not_signed' && model().NoSigned) {
            <span class="badge" animate.enter="fade-in" animate.leave="fade-out">{{ model().NoSigned }}</span>
          }
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
      margin-inline: calc(-1 * var(--s4));
    }
  `,
})
export class HistoryFilterTabsFormComponent {
  readonly model = input.required<HistoryFilterModel>();

  private readonly catchUp = inject(CatchUp);

  protected choose(value: string, event: Event): void {
    this.catchUp.renewOld();
    this.model().selectedType(value, event);
    scrollToTab(event);
  }
}
