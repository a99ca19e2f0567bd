import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { finalize, map } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { RoutingStateService, markPage, routeParameters } from '@/core/navigation';
import { TemplateModel, TemplateService } from '@/payments/templates';
import { ModalService } from '@/ui/dialogs';
import { MoneyComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { TemplateListItemModel } from '../list/template-list-item-model';
import { requirePlan } from '../template-data';
import { autopayList, templateList } from '../template-urls';
import { TemplatePlanComponent } from './template-plan';
import { TemplatePlanFormModel } from './template-plan-form-model';

interface PlannedTemplate {
  readonly item: TemplateListItemModel;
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
              <h2 class="row__text text-strong">{{ plan.item.Info }}</h2>
              <vn-money class="sum" [amount]="plan.item.Balance" [currency]="plan.item.Currency" />
            </div>
            <template-plan class="card card_pad" [inert]="isSending()" [TemplatePlanForm]="plan.form" />
          </div>
        }
      </vn-loaded>
      <div page-footer class="side-by-side">
        @if (data.value(); as plan) {
          <vn-ui-button [enabled]="plan.form.Valid" [loading]="isSending()" (onClick)="submitPlan(plan)">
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
        .getById(this.id)
        .pipe(map((template) => template && toForm(requirePlan(template)))),
    isForm: true,
  });
  protected readonly IsEdit = computed(() => !!this.data.value()?.item.IsPlanned);
  protected readonly isSending = signal(false);

  private readonly id = routeParameters().params['id'] ?? '';
  private readonly templateService: TemplateService = inject(TemplateService);
  private readonly modalService = inject(ModalService);
  private readonly history = inject(RoutingStateService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  protected submitPlan({ form, item }: PlannedTemplate): void {
    if (this.isSending() || !form.checkValid()) {
      form.markAsTouched();
      return;
    }
    const isStillHere = markPage(this.router);
    const plan = form.toModel();
    const requisites = plan.toRequisites({
      Title: item.Info,
      Amount: item.Balance,
      Currency: item.Currency,
    });
    this.isSending.set(true);
    this.templateService
      .createAndConfirmRegularTemplate(plan.toDto(this.id), requisites)
      .pipe(
        takeUntilDestroyed(this.destroyRef),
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
          this.modalService.showError(
            ErrorModel.safeCast(error).explainUnanswered('Принят ли график, покажет список автоплатежей.'),
          );
        },
      });
  }

  protected toBack(): void {
    void this.history.returnTo(this.IsEdit() ? autopayList : templateList);
  }
}

function toForm(template: TemplateModel): PlannedTemplate {
  const form = new TemplatePlanFormModel();
  form.fromModel(template.Plan);
  form.planned.setValue(true);
  form.checkValid();
  return { item: new TemplateListItemModel(template), form };
}
