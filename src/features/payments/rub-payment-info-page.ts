import { Component, computed } from '@angular/core';
import { routeParameters } from '@/core/navigation';
import { DocumentIdentity } from '@/documents';
import { OperationData } from '@/history';
import { PaymentInfoComponent } from '@/history/views';
import { PaymentOrderModelBase } from '@/payments/orders';
import { describeOrder } from './describe-order';

/** What became of a payment in rubles. */
@Component({
  selector: 'vn-rub-payment-info-page',
  imports: [PaymentInfoComponent],
  template: `<vn-payment-info [data]="data" [details]="details()" />`,
})
export class RubPaymentInfoPage {
  protected readonly data = new OperationData(
    new DocumentIdentity('qorsaul', 'doc_platpor', routeParameters().params['docId']),
  );
  protected readonly details = computed(() => {
    const order = this.data.value()?.item?.Model;
    return order instanceof PaymentOrderModelBase ? describeOrder(order) : undefined;
  });
}
