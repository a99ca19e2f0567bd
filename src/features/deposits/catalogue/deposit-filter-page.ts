/*
 * Shows the controls of the deposit filter and leads back to the list. The page owns no filter: it
 * edits the very object that the list page has put in the shared container, so each change lands
 * in the list's filter without being copied back. The apply button therefore only checks the input
 * and leaves, and the reset button works on the same object and stays on the page.
 */
import { Component, inject } from '@angular/core';
import { RoutingStateService } from '@/core/navigation';
import {
  AmountControlComponent,
  CheckboxControlComponent,
  SelectButtonControlComponent,
  TextControlComponent,
} from '@/ui/forms';
import { EmptyListComponent, UiButtonComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';
import { DepositContainer } from '../deposit-container';
import type { DepositProgramFilter } from './deposit-program-filter';

/** Sets the filter of the list that stands below this page. */
@Component({
  selector: 'vn-deposit-filter-page',
  imports: [
    AmountControlComponent,
    CheckboxControlComponent,
    EmptyListComponent,
    PageComponent,
    SelectButtonControlComponent,
    TextControlComponent,
    UiButtonComponent,
  ],
  template: `
    @let filter = model();
    <vn-page title="Фильтр">
      @if (filter) {
        <div class="card card_pad stack">
          <select-button-control [model]="filter.currency" />
          <div class="stack stack_close">
            <amount-control [model]="filter.amount" />
            <p class="text-small">{{ filter.amount.Caption }}</p>
          </div>
          <div class="stack stack_close">
            <text-control [model]="filter.term" />
            <p class="text-small">{{ filter.term.Caption }}</p>
          </div>
          <div>
            @for (option of filter.options; track option.Name) {
              <checkbox-control [model]="option" />
            }
          </div>
        </div>
      } @else {
        <empty-list class="card" icon="filter" title="Фильтр открывается из списка депозитов">
          <vn-ui-button type="link" (onClick)="openList()">Список депозитов</vn-ui-button>
        </empty-list>
      }
      @if (filter) {
        <div page-footer class="side-by-side">
          <vn-ui-button (onClick)="apply(filter)">Применить</vn-ui-button>
          <vn-ui-button type="secondary" (onClick)="filter.reset()">Сбросить</vn-ui-button>
        </div>
      }
    </vn-page>
  `,
})
export class DepositFilterPage {
  /**
   * Undefined when the list page hasn't set it, for example after the browser is reloaded on this
   * address. The template then shows a link to the list in place of the controls.
   */
  protected readonly model = inject(DepositContainer).filterModel;

  private readonly routingState = inject(RoutingStateService);

  protected apply(filter: DepositProgramFilter): void {
    // Marked before the check, so that fields the user never visited count as touched too when the
    // check fails and the page stays open.
    filter.markAsTouched();
    if (filter.checkValid()) {
      this.openList();
    }
  }

  /**
   * Serves both the apply button and the link that is shown when there is no filter.
   */
  protected openList(): void {
    void this.routingState.returnTo('/cabinet/deposit/list');
  }
}
