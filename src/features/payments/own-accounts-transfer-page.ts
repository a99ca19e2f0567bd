import { Component, inject } from '@angular/core';
import { Observable, tap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DocumentFormFrameComponent, DocumentFormPage } from '@/documents';
import {
  SelfTransferFormModel,
  TransferPaymentOrderSelfFormManagerService,
  TransferSelfFormComponent,
} from '@/payments/own-accounts';

const saved = 'Платеж сохранен для дальнейшего подписания.';
const sent = 'Перевод отправлен в банк.';

/** Moves money between the company's own accounts. */
@Component({
  selector: 'vn-own-accounts-transfer-page',
  imports: [DocumentFormFrameComponent, TransferSelfFormComponent],
  template: `
    <document-form-frame title="Между своими счетами" [page]="this">
      @if (data.value(); as form) {
        <transfer-self-form [Model]="form" />
      }
    </document-form-frame>
  `,
})
export class OwnAccountsTransferPage extends DocumentFormPage<SelfTransferFormModel> {
  protected override readonly manager = inject(TransferPaymentOrderSelfFormManagerService);
  protected override readonly messages = {
    send_to_signing: 'Перевод сохранен и отправлен на подпись.',
    create_new: saved,
    only_save: saved,
    save_and_sign: 'Платеж подписан и отправлен в банк.',
    sign_on_client: 'Перевод подписан для дальнейшей отправки в банк.',
    send: sent,
    sign_and_send: sent,
  };

  protected override fillForm(): Observable<SelfTransferFormModel> {
    const { data, params, query } = routeParameters(this.route);
    const options = {
      docId: params['docId'],
      templateId: params['templateId'],
      editMode: !!data['editMode'],
      amount: query['amount'],
      tgtId: query['tgtId'],
      urgentType: query['urgentType'],
      includeSalaryAccs: true,
    };
    return this.manager
      .initialize(new SelfTransferFormModel(), options)
      .pipe(tap((form) => this.manager.loadDefaultValue(form, options)));
  }

  protected override getNextPage({ ButtonModels, Id }: SelfTransferFormModel, done: string) {
    if (done === 'send_to_signing') {
      return '/cabinet';
    }
    if (this.messages[done as keyof typeof this.messages] && done !== 'sign_on_client') {
      return `/cabinet/operations/payment-order/info/${Id}`;
    }
    return ButtonModels.length ? undefined : `/cabinet/documents/document-info/qorsaul/doc_platpor/${Id}`;
  }
}
