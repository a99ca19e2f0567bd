import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { routeParameters } from '@/core/navigation';
import { ifItComes } from '@/core/utilities';
import { DocumentIdentity } from '@/documents';
import { OperationData } from '@/history';
import { PaymentInfoComponent } from '@/history/views';
import { BankService } from '@/user';
import { PaymentRequestDocModel } from './payment-request-doc-model';

/** What became of a payment request. */
@Component({
  selector: 'vn-payment-request-info-page',
  imports: [PaymentInfoComponent],
  template: `<vn-payment-info [data]="data" [details]="details()" />`,
})
export class PaymentRequestInfoPage {
  protected readonly data = new OperationData(
    new DocumentIdentity('qorsaul', 'doc_payment_request_outgoing', routeParameters().params['docId']),
  );
  protected readonly details = computed(() => {
    const request = this.data.value()?.item?.Model;
    return request instanceof PaymentRequestDocModel
      ? request.fillDetailsTable(this.nameBank(request.CorrBankBik))
      : undefined;
  });

  private readonly banks = toSignal(ifItComes(inject(BankService).getBanksRu()));

  private nameBank(bik?: string): string | undefined {
    const bank = this.banks()?.find(({ Bik }) => Bik === bik);
    return bank?.Address ? `${bank.Name} (${bank.Address})` : bank?.Name;
  }
}
