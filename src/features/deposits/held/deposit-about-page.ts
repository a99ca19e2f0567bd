import { Component } from '@angular/core';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { DepositDetailsHolder } from './deposit-details-holder';
import { DepositInfoComponent } from './deposit-info';

/** The terms of the deposit `:id`. */
@Component({
  selector: 'vn-deposit-about-page',
  imports: [DepositInfoComponent, LoadedComponent, PageComponent],
  template: `
    <vn-page title="О депозите">
      <vn-loaded
        [data]="holder.deposit"
        failedTitle="Не удалось загрузить депозит"
        emptyTitle="Депозит не найден"
      >
        @if (holder.deposit.value(); as deposit) {
          <deposit-info [model]="deposit.DepositInfoTable" />
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class DepositAboutPage {
  protected readonly holder = new DepositDetailsHolder();
}
