import { Component } from '@angular/core';
import { ProductRequisitesComponent } from '@/products/facts';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { DepositDetailsHolder } from './deposit-details-holder';

/** The requisites of the deposit `:id`. */
@Component({
  selector: 'vn-deposit-requisites-page',
  imports: [ContentMenuComponent, LoadedComponent, PageComponent, ProductRequisitesComponent],
  template: `
    @let deposit = holder.deposit.value();
    <vn-page title="Реквизиты">
      @if (deposit) {
        <vn-content-menu page-menu [model]="menu" (toAction)="holder.passOn(deposit, $event)" />
      }
      <vn-loaded
        [data]="holder.deposit"
        failedTitle="Не удалось загрузить депозит"
        emptyTitle="Депозит не найден"
      >
        @if (deposit) {
          <vn-product-requisites shortName [model]="deposit" [user]="holder.company()" />
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class DepositRequisitesPage {
  protected readonly holder = new DepositDetailsHolder();
  protected readonly menu = [new ActionButtonModel('copy', 'Скопировать реквизиты')];
}
