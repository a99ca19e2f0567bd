import { Component, computed, inject } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { DocumentActionRouter, DocumentIdentity, withSending } from '@/documents';
import { OperationData } from '@/history';
import { PaymentInfoComponent } from '@/history/views';
import { PaymentOrderModelBase, RubPaymentViewModel } from '@/payments/orders';
import { DetailsActionComponent } from '@/ui/kit';
import { describeOrder } from './describe-order';

/** What became of a payment in rubles. */
@Component({
  selector: 'vn-rub-payment-info-page',
  imports: [DetailsActionComponent, PaymentInfoComponent],
  template: `
    <vn-payment-info [data]="data" [details]="details()" [showActions]="false">
      <details-action [model]="otherActions()" (toAction)="toAction($event)" />
    </vn-payment-info>
  `,
})
export class RubPaymentInfoPage {
  protected readonly data = new OperationData(
    new DocumentIdentity('qorsaul', 'doc_platpor', routeParameters().params['docId']),
  );
  protected readonly details = computed(() => {
    const order = this.order();
    return order && describeOrder(order);
  });
  /** Unlike the history, the page may offer the receipt and the removal of a signature. The main action is its button. */
  protected readonly otherActions = computed(() => {
    const [order, main] = [this.order(), this.data.value()?.item?.MainAction];
    const actions = order ? new RubPaymentViewModel(order).Actions : [];
    return actions.filter(({ Action }) => withSending(Action) !== main?.Action);
  });

  private readonly order = computed(() => {
    const order = this.data.value()?.item?.Model;
    return order instanceof PaymentOrderModelBase ? order : undefined;
  });
  private readonly actions = inject(DocumentActionRouter);

  protected toAction(action: string): void {
    this.actions.toAction(this.data.value()!.item!, withSending(action));
  }
}
