import { Component, inject } from '@angular/core';
import { map } from 'rxjs';
import { ContragentRatingSettings } from '@/core/settings';
import { ContragentService } from '@/payments/payees';
import { ModalService } from '@/ui/dialogs';
import { IconComponent, LongListComponent, LongListRowDirective, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { ContragentCheckRatingModal } from '../check/contragent-check-rating-modal';
import { ContragentActionService } from '../contragent-action-service';
import { ContragentModel } from '../contragent-model';
import { ContragentListItemComponent } from './contragent-list-item';

/** The company's directory of counterparties. */
@Component({
  selector: 'vn-contragent-list-page',
  imports: [
    ContragentListItemComponent,
    IconComponent,
    LoadedComponent,
    LongListComponent,
    LongListRowDirective,
    PageComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-page title="Контрагенты">
      <button page-menu type="button" class="icon-button" aria-label="Новый контрагент" (click)="create()">
        <vn-icon name="plus" />
      </button>
      <div class="stack">
        @if (canCheck) {
          <vn-ui-button type="secondary" icon="shield" (onClick)="check()"
            >Проверить контрагента</vn-ui-button
          >
        }
        <vn-loaded
          [data]="contragents"
          failedTitle="Не удалось загрузить контрагентов"
          emptyTitle="У вас пока нет контрагентов"
          emptyIcon="people"
        >
          <vn-long-list class="card" rowHeight="66">
            <contragent-list-item
              *longListRow="let contragent of contragents.value() ?? []"
              [contragent]="contragent"
            />
          </vn-long-list>
          <vn-ui-button when-empty (onClick)="create()">Добавить контрагента</vn-ui-button>
        </vn-loaded>
      </div>
    </vn-page>
  `,
})
export class ContragentListPage {
  private readonly contragentService = inject(ContragentService);
  private readonly actionService = inject(ContragentActionService);
  private readonly modalService = inject(ModalService);

  protected readonly canCheck = !ContragentRatingSettings.Instance.Basic.MakeInvisible;
  protected readonly contragents = new CompanyData({
    load: () =>
      this.contragentService.getCorrespondentList().pipe(map((list) => ContragentModel.prepareData(list))),
    reloadOn: this.contragentService.onContragentListChange(),
  });

  protected create(): void {
    this.actionService.handleContragentAction('create');
  }

  protected check(): void {
    this.modalService.show(ContragentCheckRatingModal, {}, { sheetClass: 'modal-layout_full' });
  }
}
