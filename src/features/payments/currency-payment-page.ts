import { Component, inject } from '@angular/core';
import { Observable, forkJoin, of, switchMap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DocumentFormFrameComponent, DocumentFormPage, documentTexts } from '@/documents';
import {
  CurrencyTransferFormComponent,
  CurrencyTransferFormModel,
  TransferPaymentOrderCurrFormManagerService,
} from '@/payments/currency';
import { CurrencyContractService } from '@/payments/contracts';
import { ProductService, ProductType } from '@/products';

/** A transfer in a foreign currency. */
@Component({
  selector: 'payment-order-curr',
  imports: [CurrencyTransferFormComponent, DocumentFormFrameComponent],
  template: `
    <vn-document-form-frame title="Валютный платеж" [page]="this">
      @if (data.value(); as form) {
        <payment-order-curr-form [Model]="form" />
      }
    </vn-document-form-frame>
  `,
})
export class CurrencyPaymentPage extends DocumentFormPage<CurrencyTransferFormModel> {
  protected override readonly manager = inject(TransferPaymentOrderCurrFormManagerService);
  protected override readonly leavesUnsent = true;
  protected override readonly texts = {
    ...documentTexts,
    saved: 'Платеж сохранен для дальнейшего подписания.',
    signed: '',
    sent: 'Платеж отправлен в банк.',
  };

  private readonly contractService = inject(CurrencyContractService);
  private readonly productService = inject(ProductService);

  protected override fillForm(): Observable<CurrencyTransferFormModel> {
    const { data, params, query } = routeParameters(this.route);
    const { accId, contractId, tgtId } = query;
    return forkJoin({
      deposit: tgtId ? this.productService.findProduct(ProductType.Deposit, tgtId) : of(undefined),
      contract: contractId ? this.contractService.getContractById(contractId) : of(undefined),
    }).pipe(
      switchMap(({ contract, deposit }) =>
        this.manager.initialize(new CurrencyTransferFormModel(), {
          docId: params['docId'],
          editMode: !!data['editMode'],
          templateId: params['templateId'],
          transactionId: tgtId ? undefined : params['transactionId'],
          srcId: accId,
          deposit,
          dpNum: contract?.DpNum,
        }),
      ),
    );
  }

  protected override getNextPage({ Id }: CurrencyTransferFormModel): string {
    return `/cabinet/operations/payment-order-curr/info/${Id}`;
  }
}
