import { Component, inject } from '@angular/core';
import { EmptyListComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { ContragentActionService } from '../contragent-action-service';
import { ContragentAccItemComponent } from './contragent-acc-item';
import { loadContragent } from './load-contragent';

/** The accounts of a counterparty. */
@Component({
  selector: 'contragent-detail',
  imports: [
    ContragentAccItemComponent,
    EmptyListComponent,
    LoadedComponent,
    PageComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-page title="О контрагенте">
      <vn-loaded
        [data]="data"
        failedTitle="Не удалось загрузить контрагента"
        emptyTitle="Контрагент не найден"
        emptyIcon="people"
      >
        @if (data.value(); as contragent) {
          <div class="stack">
            @for (account of contragent.Accounts; track account) {
              <contragent-acc-item [account]="account" [contragent]="contragent" />
            } @empty {
              <empty-list class="card" icon="wallet" title="У контрагента пока не добавлено счетов">
                <vn-ui-button (onClick)="edit()">Добавить счет</vn-ui-button>
              </empty-list>
            }
          </div>
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class ContragentAccountsPage {
  protected readonly data = loadContragent();

  private readonly actionService = inject(ContragentActionService);

  protected edit(): void {
    this.actionService.handleContragentAction('update', this.data.value());
  }
}
