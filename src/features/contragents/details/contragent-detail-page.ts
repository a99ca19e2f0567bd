import { Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { ContentMenuComponent } from '@/ui/dialogs';
import {
  ActionButtonModel,
  DetailsActionComponent,
  FormatPhoneNumberPipe,
  ProductInfoTableComponent,
  UiButtonComponent,
} from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { ContragentActionService, getMenu, pageUrl } from '../contragent-action-service';
import { filledRows } from './filled-rows';
import { loadContragent } from './load-contragent';

/** One counterparty: who it is, and what can be done with it. */
@Component({
  selector: 'contragent-detail-layout',
  imports: [
    ContentMenuComponent,
    DetailsActionComponent,
    LoadedComponent,
    PageComponent,
    ProductInfoTableComponent,
    UiButtonComponent,
  ],
  template: `
    @let contragent = data.value();
    <vn-page [title]="contragent?.Fullname || 'Контрагент'">
      @if (contragent) {
        <vn-content-menu page-menu [model]="menu()" (toAction)="run($event)" />
      }
      <vn-loaded
        [data]="data"
        failedTitle="Не удалось загрузить контрагента"
        emptyTitle="Контрагент не найден"
        emptyIcon="people"
      >
        @if (contragent) {
          <div class="stack">
            <div class="card card_pad stack">
              <p class="text-head">{{ contragent.Fullname }}</p>
              <vn-product-info-table [model]="rows()" />
            </div>
            @if (contragent.Accounts.length) {
              <vn-ui-button (onClick)="run('create_transfer')">Создать платеж</vn-ui-button>
            }
            <vn-ui-button type="secondary" (onClick)="addAccount(contragent.Id)">Добавить счёт</vn-ui-button>
            <details-action [model]="links" (toAction)="openLink(contragent.Id, $event)" />
          </div>
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class ContragentDetailPage {
  protected readonly data = loadContragent();
  protected readonly links = [
    new ActionButtonModel('about', 'О контрагенте'),
    new ActionButtonModel('history', 'История операций'),
  ];
  protected readonly menu = computed(() => {
    const contragent = this.data.value();
    return contragent ? getMenu(contragent) : [];
  });
  protected readonly rows = computed(() => {
    const { Inn, Description, Email, Phone } = this.data.value()?.Model ?? {};
    return filledRows({
      ИНН: Inn,
      'Контактное лицо': Description,
      'E-mail': Email,
      Телефон: new FormatPhoneNumberPipe().transform(Phone),
    });
  });

  private readonly router = inject(Router);
  private readonly actionService = inject(ContragentActionService);

  protected run(action: string): void {
    this.actionService.handleContragentAction(action, this.data.value());
  }

  protected addAccount(id: string): void {
    void this.router.navigateByUrl(`${pageUrl(id, 'edit')}?scrollTo=addAccount`);
  }

  protected openLink(id: string, link: string): void {
    void this.router.navigateByUrl(pageUrl(id, link === 'about' ? 'about' : 'history'));
  }
}
