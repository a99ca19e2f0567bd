import { Component, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DocumentFormPage, requestTexts } from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { SliderControlComponent, SwitchToggleControlComponent } from '@/ui/forms';
import { EmptyListComponent, MoneyComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CardLimitsFormModel, LimitRow } from './card-limits-form';
import { DocumentCardsService } from './document-cards-service';
import { ChangeLimitModalComponent } from './change-limit-modal';

/** The limits of a card, changed one at a time. */
@Component({
  selector: 'vn-card-limits-page',
  imports: [
    EmptyListComponent,
    LoadedComponent,
    MoneyComponent,
    PageComponent,
    SliderControlComponent,
    SwitchToggleControlComponent,
    UiButtonComponent,
  ],
  template: `
    <vn-page title="Лимиты">
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить лимиты">
        @if (data.value(); as form) {
          <div class="stack" [inert]="form.ActionRunning">
            @for (row of form.rows; track row) {
              <section class="card card_pad stack stack_close" [attr.aria-label]="row.kind.Caption">
                <slider-control [model]="row.slider" />
                <div class="text-note">
                  @if (row.limit.IsOperationsCount) {
                    Количество операций: {{ row.limit.RemainingOperationCount }} из
                    {{ row.limit.MaxOperationCount }}
                  } @else {
                    Остаток:&nbsp;<vn-money currency="RUR" [amount]="row.limit.CurrentLimitBalance" />&nbsp;из
                    <vn-money currency="RUR" [amount]="row.limit.LimitAmount" />
                  }
                </div>
                <switch-toggle-control [model]="row.isDefault" />
                @if (form.selected() === row && form.range.Readonly) {
                  <!-- The request is signed: only sending it is left. -->
                  <vn-ui-button [loading]="form.ActionRunning" (onClick)="submit(form.MainAction)"
                    >Отправить</vn-ui-button
                  >
                } @else if (form.selected() === row) {
                  <vn-ui-button [loading]="form.ActionRunning" (onClick)="change(form, row)">
                    {{ row.isDefault.CurrentValue ? form.ButtonModels[0].Title : 'Сохранить' }}
                  </vn-ui-button>
                  <vn-ui-button type="link" (onClick)="form.discard()">Отменить</vn-ui-button>
                }
              </section>
            } @empty {
              <empty-list class="card" icon="limits" title="Лимиты не установлены" />
            }
          </div>
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class CardLimitsPage extends DocumentFormPage<CardLimitsFormModel> {
  protected override readonly manager = inject(DocumentCardsService);
  protected override readonly texts = requestTexts;

  private readonly modalService = inject(ModalService);

  /** Only a default that needs no consent goes out without the dialog. */
  protected async change(form: CardLimitsFormModel, row: LimitRow): Promise<void> {
    const needsDialog = !row.isDefault.getValue() || form.agreeRules.Visible;
    const decision = needsDialog
      ? await this.modalService.open(ChangeLimitModalComponent, { form, row })
      : 'submit';
    if (decision === 'submit') {
      await this.submit(form.MainAction);
    } else if (decision === 'cancel') {
      form.discard();
    }
  }

  protected override fillForm(): Observable<CardLimitsFormModel> {
    return this.manager.initialize(
      new CardLimitsFormModel(routeParameters(this.route).params['cardId'] ?? ''),
    );
  }

  protected override getNextPage(): string {
    return `/cabinet/account/${routeParameters(this.route).params['id']}/cards`;
  }
}
