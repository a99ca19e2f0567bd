import { Component, inject } from '@angular/core';
import { ProductActionService } from '@/products';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel, DetailsActionComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { DepositDetailsHolder } from './deposit-details-holder';
import { DepositInfoBadgeComponent } from './deposit-info-badge';
import type { DepositModel } from './deposit-model';

/** The deposit `:id` of the company. */
@Component({
  selector: 'vn-deposit-page',
  imports: [
    ContentMenuComponent,
    DepositInfoBadgeComponent,
    DetailsActionComponent,
    LoadedComponent,
    PageComponent,
  ],
  template: `
    @let deposit = holder.deposit.value();
    <vn-page [title]="deposit?.Title || 'Депозит'">
      @if (deposit) {
        <vn-content-menu page-menu [model]="menu" (toAction)="holder.passOn(deposit, $event)" />
      }
      <vn-loaded
        [data]="holder.deposit"
        failedTitle="Не удалось загрузить депозит"
        emptyTitle="Депозит не найден"
      >
        @if (deposit) {
          <div class="stack">
            <deposit-info-badge [model]="deposit" />
            <details-action [model]="buttons" (toAction)="open(deposit, $event)" />
          </div>
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class DepositPage {
  protected readonly holder = new DepositDetailsHolder();
  protected readonly menu = [
    new ActionButtonModel('share', 'Поделиться'),
    new ActionButtonModel('copy', 'Скопировать реквизиты'),
  ];
  protected readonly buttons = [
    new ActionButtonModel('requisites', 'Реквизиты'),
    new ActionButtonModel('product_info', 'О депозите'),
  ];

  private readonly actions = inject(ProductActionService);

  protected open({ Model }: DepositModel, action: string): void {
    this.actions.handleProductAction(Model, action === 'requisites' ? 'requisites' : 'product_info');
  }
}
