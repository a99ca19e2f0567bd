import { Component, inject } from '@angular/core';
import { Observable, tap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DocumentFormFrameComponent, DocumentFormPage } from '@/documents';
import type { OutcomeTexts } from '@/documents';
import { PaymentRequestDocModel } from './payment-request-doc-model';
import { PaymentRequestFormComponent } from './payment-request-form';
import { PaymentRequestFormManager } from './payment-request-form-manager';
import { PaymentRequestFormModel } from './payment-request-form-model';

/** The company demands a payment from a payer. */
@Component({
  selector: 'payment-request',
  imports: [DocumentFormFrameComponent, PaymentRequestFormComponent],
  template: `
    <vn-document-form-frame title="Платежное требование" [page]="this">
      @if (data.value(); as form) {
        <payment-request-form [model]="form" />
      }
    </vn-document-form-frame>
  `,
})
export class PaymentRequestPage extends DocumentFormPage<PaymentRequestFormModel> {
  protected override readonly manager = inject(PaymentRequestFormManager);
  protected override readonly leavesUnsent = true;
  protected override readonly texts: OutcomeTexts = {
    saved: 'Платёжное требование сохранено',
    signed: 'Платёжное требование успешно подписано',
    sent: 'Платёжное требование отправлено',
    waiting:
      'Платёжное требование подписано, но для отправки в Банк требуется наложение необходимого количества подписей',
    unsent: 'Платёжное требование не отправлено',
    forbidden: 'Платёжное требование успешно подписано. Недостаточно прав для отправки документа в Банк',
  };

  protected override fillForm(): Observable<PaymentRequestFormModel> {
    const { data, params, query } = routeParameters(this.route);
    const options = {
      docId: params['docId'],
      editMode: !!data['editMode'],
      amount: query['amount'],
      srcId: query['accId'],
    };
    return this.manager
      .initialize(new PaymentRequestFormModel(), options)
      .pipe(tap((form) => this.manager.loadDefaultValue(form, options)));
  }

  protected override getNextPage({ Id }: PaymentRequestFormModel): string {
    return PaymentRequestDocModel.pageOf(Id);
  }
}
