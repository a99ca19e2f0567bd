import { Component, inject } from '@angular/core';
import { Observable, tap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { scrollToTop } from '@/core/utilities';
import {
  ActionOutcome,
  DocumentFormFrameComponent,
  DocumentFormPage,
  FormAction,
  documentTexts,
} from '@/documents';
import {
  SelfTransferFormModel,
  TransferPaymentOrderSelfFormManagerService,
  TransferSelfFormComponent,
} from '@/payments/own-accounts';

/** Moves money between the company's own accounts. */
@Component({
  selector: 'vn-own-accounts-transfer-page',
  imports: [DocumentFormFrameComponent, TransferSelfFormComponent],
  template: `
    <vn-document-form-frame title="Между своими счетами" [page]="this">
      @if (data.value(); as form) {
        <transfer-self-form [Model]="form" />
      }
    </vn-document-form-frame>
  `,
})
export class OwnAccountsTransferPage extends DocumentFormPage<SelfTransferFormModel> {
  protected override readonly manager = inject(TransferPaymentOrderSelfFormManagerService);
  protected override readonly leavesUnsent = true;
  protected override readonly texts = {
    ...documentTexts,
    saved: 'Платеж сохранен для дальнейшего подписания.',
    signed: 'Перевод подписан для дальнейшей отправки в банк.',
    sent: 'Перевод отправлен в банк.',
    send_to_signing: 'Перевод сохранен и отправлен на подпись.',
    save_and_sign: 'Платеж подписан и отправлен в банк.',
    save_template: '',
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

  /** With "Создать ещё" the form begins anew where it is, unless the page's address names a template. */
  protected override async carryOut(form: SelfTransferFormModel, action: FormAction) {
    const outcome = await super.carryOut(form, action);
    if (outcome && !form.IsLeft && form.createAnother.CurrentValue && !form.TemplateId) {
      form.reset();
      void scrollToTop(500);
      return undefined;
    }
    return outcome;
  }

  protected override getNextPage(
    { ButtonModels, Id, createAnother }: SelfTransferFormModel,
    { action, result }: ActionOutcome,
  ) {
    if (createAnother.CurrentValue) {
      return '/cabinet/operations/my-accounts';
    }
    if (action === 'send_to_signing') {
      return '/cabinet';
    }
    if (result === 'sent' || (result === 'saved' && action !== 'save_template')) {
      return `/cabinet/operations/payment-order/info/${Id}`;
    }
    return ButtonModels.length ? undefined : `/cabinet/documents/document-info/qorsaul/doc_platpor/${Id}`;
  }
}
