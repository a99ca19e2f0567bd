import { Component, computed, inject } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { DocumentActionRouter, DocumentIdentity } from '@/documents';
import { OperationData } from '@/history';
import { PaymentInfoComponent } from '@/history/views';
import { CurrPaymentViewModel, CurrencyTransferModel } from '@/payments/currency/document';
import { DetailsActionComponent } from '@/ui/kit';

/** What became of a currency transfer. */
@Component({
  selector: 'vn-currency-payment-info-page',
  imports: [DetailsActionComponent, PaymentInfoComponent],
  template: `
    <vn-payment-info
      [data]="data"
      [status]="view()?.StatusCaption"
      [details]="view()?.DetailsTable"
      [showActions]="false"
    >
      <details-action [model]="view()?.Actions" (toAction)="toAction($event)" />
    </vn-payment-info>
  `,
})
export class CurrencyPaymentInfoPage {
  protected readonly data = new OperationData(
    new DocumentIdentity('qorsaul_curr', 'doc_platpor_curr', routeParameters().params['docId']),
  );
  protected readonly view = computed(() => {
    const transfer = this.data.value()?.item?.Model;
    return transfer instanceof CurrencyTransferModel ? new CurrPaymentViewModel(transfer) : undefined;
  });

  private readonly actions = inject(DocumentActionRouter);

  /** What is saved is the print form. */
  protected toAction(action: string): void {
    this.actions.toAction(this.data.value()!.item!, action === 'save' ? 'print' : action);
  }
}
