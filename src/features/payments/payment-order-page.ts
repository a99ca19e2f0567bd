import { Directive, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Observable, tap } from 'rxjs';
import { routeParameters, RouteParameters } from '@/core/navigation';
import { DocumentFormPage, documentTexts, paymentOrderPage } from '@/documents';
import {
  PaymentOrderParams,
  TransferPaymentOrderFormManagerService,
  TransferPaymentOrderFormModel,
  setFormClassic,
} from '@/payments/forms';
import { PaymentOrderModelBase } from '@/payments/orders';

/** What the pages for payments to others have in common. */
@Directive()
export abstract class PaymentOrderPage extends DocumentFormPage<TransferPaymentOrderFormModel> {
  protected override readonly manager = inject(TransferPaymentOrderFormManagerService);
  protected override readonly leavesUnsent = true;
  protected override readonly texts = {
    ...documentTexts,
    saved: 'Платеж сохранен для дальнейшего подписания.',
    signed: 'Платеж подписан для дальнейшей отправки в банк.',
    sent: 'Платеж отправлен в банк.',
    forbidden: documentTexts.waiting,
    send_to_signing: 'Платеж сохранен и отправлен на подпись.',
    save_and_sign: 'Платеж подписан и отправлен в банк.',
    sign_without_send: documentTexts.waiting,
    save_template: '',
  };

  /** The order that the user began in the form for another kind of payee. */
  private readonly begun = getBegunOrder();

  protected override fillForm(): Observable<TransferPaymentOrderFormModel> {
    // These pages have only the full form, and templates open in it from now on too.
    setFormClassic(false);
    const params = { ...readParams(routeParameters(this.route)), doc: this.begun };
    return this.manager.initialize(new TransferPaymentOrderFormModel(), params).pipe(
      tap((form) => {
        this.manager.loadDefaultValue(form, params);
        form.RedirectForm.subscribe((order) =>
          this.replaceWith(`/cabinet/operations/${paymentOrderPage(order.CorrType)}`, { info: order }),
        );
      }),
    );
  }

  protected override getNextPage({ Id }: TransferPaymentOrderFormModel): string {
    return `/cabinet/operations/payment-order/info/${Id}`;
  }
}

function getBegunOrder(): PaymentOrderModelBase | undefined {
  const order = inject(Router).currentNavigation()?.extras.info;
  return order instanceof PaymentOrderModelBase ? order : undefined;
}

function readParams({ data, params, query }: RouteParameters): PaymentOrderParams {
  return {
    corrType: data['contragent'] as PaymentOrderParams['corrType'],
    editMode: !!data['editMode'],
    docId: params['docId'],
    templateId: params['templateId'],
    transactionId: params['transactionId'],
    lineAccount: query['lineAccount'],
    lineAmount: query['lineAmount'],
    contragentId: params['contragentId'],
    contragentAcc: params['accId'],
    srcId: query['accId'],
    amount: query['amount'],
    urgentType: query['urgentType'],
    tgtNumber: query['tgtNumber'],
    tgtBankBik: query['tgtBankBik'],
  };
}
