import { Component, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DocumentFormFrameComponent } from '@/documents';
import {
  SelfTransferFormModel,
  TransferPaymentOrderSelfFormManagerService,
  TransferSelfFormComponent,
} from '@/payments/own-accounts';
import { AlertComponent } from '@/ui/kit';
import { TemplateCreateFormComponent } from './template-create-form';
import { TemplateFormBase } from './template-form-base';

/** A new template of a transfer between the company's own accounts. */
@Component({
  selector: 'vn-template-create-self-page',
  imports: [
    AlertComponent,
    DocumentFormFrameComponent,
    TemplateCreateFormComponent,
    TransferSelfFormComponent,
  ],
  template: `
    <vn-document-form-frame title="Между своими счетами" [page]="this">
      @if (data.value(); as form) {
        <div class="stack">
          @if (sentOrder()) {
            <vn-alert withIcon>Платеж отправлен в банк. Осталось сохранить шаблон.</vn-alert>
          } @else {
            <transfer-self-form [Model]="form" />
          }
          <vn-template-create-form [model]="form.TemplateForm.FormModel" />
        </div>
      }
    </vn-document-form-frame>
  `,
})
export class TemplateCreateSelfPage extends TemplateFormBase<SelfTransferFormModel> {
  protected override readonly manager = inject(TransferPaymentOrderSelfFormManagerService);

  protected override fillForm(): Observable<SelfTransferFormModel> {
    const form = new SelfTransferFormModel();
    form.IsTemplate = true;
    const { docId } = routeParameters(this.route).params;
    return this.manager.initialize(form, { docId, includeSalaryAccs: true });
  }
}
