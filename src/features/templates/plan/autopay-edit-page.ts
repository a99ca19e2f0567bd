import { Component, Signal, WritableSignal, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { Observable, catchError, finalize, map, switchMap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { RoutingStateService, markPage, routeParameters } from '@/core/navigation';
import { describeDocument, findDifferences } from '@/documents';
import { TemplateModel, TemplateService } from '@/payments/templates';
import { ModalService } from '@/ui/dialogs';
import { MoneyComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { TemplateListItemModel } from '../list/template-list-item-model';
import { requirePlan, requireTemplate } from '../template-data';
import { autopayList, templateList } from '../template-urls';
import { TemplatePlanComponent } from './template-plan';
import { TemplatePlanFormModel } from './template-plan-form-model';

interface PlannedTemplate {
  readonly template: WritableSignal<TemplateModel>;
  readonly item: Signal<TemplateListItemModel>;
  /** Who is paid: the template's name may say nothing of it. */
  readonly payee: Signal<string>;
  readonly form: TemplatePlanFormModel;
}

/** Asks the bank to pay by a template on its own, or changes when it does. */
@Component({
  selector: 'vn-autopay-edit-page',
  imports: [LoadedComponent, MoneyComponent, PageComponent, TemplatePlanComponent, UiButtonComponent],
  template: `
    <vn-page [title]="IsEdit() ? 'Изменить автоплатеж' : 'Создать автоплатеж'">
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить шаблон" emptyTitle="Шаблон не найден">
        @if (data.value(); as plan) {
          <div class="stack">
            <div class="card row">
              <div class="row__text">
                <h2 class="text-strong">{{ plan.item().Info }}</h2>
                <p class="text-small">{{ plan.payee() }}</p>
              </div>
              <vn-money class="sum" [amount]="plan.item().Balance" [currency]="plan.item().Currency" />
            </div>
            <template-plan class="card card_pad" [inert]="isSending()" [TemplatePlanForm]="plan.form" />
          </div>
        }
      </vn-loaded>
      <div page-footer class="side-by-side">
        @if (data.value(); as plan) {
          <vn-ui-button [form]="plan.form" [loading]="isSending()" (onClick)="submitPlan(plan)">
            {{ IsEdit() ? 'Сохранить' : 'Применить' }}
          </vn-ui-button>
        }
        <vn-ui-button type="link" (onClick)="toBack()">Отмена</vn-ui-button>
      </div>
    </vn-page>
  `,
})
export class AutopayEditPage {
  protected readonly data = new CompanyData({
    load: () =>
      this.templateService
        .readById(this.id)
        .pipe(map((template) => template && toForm(requirePlan(template)))),
    isForm: true,
  });
  protected readonly IsEdit = computed(() => !!this.data.value()?.item().IsPlanned);
  protected readonly isSending = signal(false);

  private readonly id = routeParameters().params['id'] ?? '';
  private readonly templateService: TemplateService = inject(TemplateService);
  private readonly modalService = inject(ModalService);
  private readonly history = inject(RoutingStateService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);

  protected submitPlan(planned: PlannedTemplate): void {
    const { form } = planned;
    if (this.isSending() || !form.checkValid()) {
      form.markAsTouched();
      return;
    }
    const isStillHere = markPage(this.router);
    const plan = form.toModel();
    const { Info: Title, Balance: Amount, Currency } = planned.item();
    const requisites = plan.toRequisites({ Title, Amount, Currency });
    this.isSending.set(true);
    this.checkUnchanged(planned, plan.toDto(this.id))
      .pipe(
        switchMap(() =>
          this.templateService.createAndConfirmRegularTemplate(plan.toDto(this.id), requisites, isStillHere),
        ),
        finalize(() => this.isSending.set(false)),
      )
      .subscribe({
        next: () => {
          this.modalService.showSuccess('График автоплатежа сохранен.');
          if (isStillHere()) {
            void this.history.returnTo(autopayList);
          }
        },
        error: (error) => {
          this.templateService.templateListChange();
          const failure = ErrorModel.safeCast(error);
          failure.explainUnanswered('Принят ли график, покажет список автоплатежей.');
          if (!isStillHere()) {
            failure.nameRefused(planned.item().Info, 'График автоплатежа не сохранен');
          }
          this.modalService.showError(failure);
          if (failure.IsUnanswered && !this.IsEdit() && isStillHere()) {
            // This page stays under the list, for another try.
            void this.navigation.navigateForward(autopayList);
          }
        },
      });
  }

  protected toBack(): void {
    void this.history.returnTo(this.IsEdit() ? autopayList : templateList);
  }

  /**
   * Fails when a colleague has changed the template since the page showed it; from then on it shows the new one. The
   * bank may have the user's own plan already, from a try whose answer was lost.
   */
  private checkUnchanged({ template }: PlannedTemplate, plan: object): Observable<void> {
    return requireTemplate(this.templateService.readById(this.id)).pipe(
      catchError((error: unknown) => {
        throw ErrorModel.safeCast(error).explainUnread(
          'Не удалось узнать, не изменился ли шаблон, поэтому график не сохранён.',
        );
      }),
      map((now) => {
        const isOwnPlan = now.IsPlanned && findDifferences(plan, now.Plan.toDto(this.id)).length === 0;
        const shown = { ...readTemplate(template()), ...(isOwnPlan && { plan }) };
        if (findDifferences(shown, readTemplate(now)).length > 0) {
          template.set(now);
          throw ErrorModel.create(
            'Пока Вы выбирали график, шаблон изменился. Проверьте, кому и сколько платить, и повторите.',
            undefined,
            'Шаблон изменился',
          );
        }
      }),
    );
  }
}

/** What the bank would do by the template. */
function readTemplate({
  DocumentDetail,
  Id = '',
  IsPlanned,
  Plan,
  TemplateDescription,
}: TemplateModel): object {
  return {
    name: TemplateDescription.Name,
    payment: DocumentDetail?.toDto(),
    plan: IsPlanned && Plan.toDto(Id),
  };
}

function toForm(loaded: TemplateModel): PlannedTemplate {
  const form = new TemplatePlanFormModel();
  form.fromModel(loaded.Plan);
  form.planned.setValue(true);
  form.checkValid();
  const template = signal(loaded);
  return {
    template,
    item: computed(() => new TemplateListItemModel(template())),
    payee: computed(() => describePayee(template())),
    form,
  };
}

/** "Северный лес, счёт *4821". */
function describePayee({ Payment }: TemplateModel): string {
  const account = Payment?.CorrDirection.CorrAccNumber;
  return Payment
    ? [describeDocument(Payment).title, account && `счёт *${account.slice(-4)}`].filter(Boolean).join(', ')
    : '';
}
