import { NgComponentOutlet } from '@angular/common';
import { Component, Type, inject, signal } from '@angular/core';
import { Observable, defer, switchMap, tap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { ContragentType, DocumentFormFrameComponent } from '@/documents';
import {
  BudgetTabsComponent,
  TransferPaymentOrderFormComponent,
  TransferPaymentOrderFormManagerService,
  TransferPaymentOrderFormModel,
  isBudgetKind,
  isFormClassic,
} from '@/payments/forms';
import { AlertComponent } from '@/ui/kit';
import { createPages } from '../template-urls';
import { BegunTemplate } from './begun-template';
import { TemplateCreateFormComponent } from './template-create-form';
import { TemplateFormBase } from './template-form-base';

/** A new template of a payment to others: in rubles, of taxes or to the customs, as the route's `contragent` says. */
@Component({
  selector: 'vn-template-create-order-page',
  imports: [
    AlertComponent,
    BudgetTabsComponent,
    DocumentFormFrameComponent,
    NgComponentOutlet,
    TemplateCreateFormComponent,
  ],
  template: `
    <vn-document-form-frame [title]="isBudget ? 'Бюджетный платёж' : 'Рублевый платёж'" [page]="this">
      <div content>
        @if (isBudget) {
          <vn-budget-tabs
            [base]="createPages"
            [kind]="kind"
            (openTab)="replaceWith($event, { animated: false })"
          />
        }
      </div>
      @if (data.value(); as form) {
        <div class="stack">
          @if (sentOrder()) {
            <vn-alert withIcon>Платеж отправлен в банк. Осталось сохранить шаблон.</vn-alert>
          } @else {
            <ng-container *ngComponentOutlet="formComponent(); inputs: { Model: form }" />
          }
          <vn-template-create-form [model]="form.TemplateForm.FormModel" />
        </div>
      }
    </vn-document-form-frame>
  `,
})
export class TemplateCreateOrderPage extends TemplateFormBase<TransferPaymentOrderFormModel> {
  protected override readonly manager = inject(TransferPaymentOrderFormManagerService);
  protected readonly createPages = createPages;
  protected readonly kind = routeParameters().data['contragent'] as ContragentType;
  protected readonly isBudget = isBudgetKind(this.kind);
  protected readonly formComponent = signal<Type<unknown> | null>(null);

  private readonly begun = BegunTemplate.take();

  protected override fillForm(): Observable<TransferPaymentOrderFormModel> {
    return defer(() => this.createForm()).pipe(switchMap((form) => this.fill(form)));
  }

  /** The full form, unless the classic one was chosen last. */
  private async createForm(): Promise<TransferPaymentOrderFormModel> {
    const classic = isFormClassic() ? await import('@/payments/classic') : undefined;
    this.formComponent.set(classic?.ClassicOrderFormComponent ?? TransferPaymentOrderFormComponent);
    return classic ? new classic.ClassicOrderFormModel() : new TransferPaymentOrderFormModel();
  }

  private fill(form: TransferPaymentOrderFormModel): Observable<TransferPaymentOrderFormModel> {
    const { params, query } = routeParameters(this.route);
    const options = {
      corrType: this.kind,
      docId: params['docId'],
      createTemplateByTransaction: query['transmode'] === 'true',
      srcId: query['accId'],
      doc: this.begun?.order,
    };
    const { name } = form.TemplateForm.FormModel;
    form.IsTemplate = true;
    name.prefill(this.begun?.name ?? '');
    form.RedirectForm.subscribe((order) => {
      const info = new BegunTemplate(order, name.CurrentValue ?? '');
      this.replaceWith(info.page, { info });
    });
    return this.manager
      .initialize(form, options)
      .pipe(tap(() => this.manager.loadDefaultValue(form, options)));
  }
}
