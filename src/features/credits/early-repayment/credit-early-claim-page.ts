import { Component, computed, inject } from '@angular/core';
import { Observable, forkJoin, switchMap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { routeParameters } from '@/core/navigation';
import { DateUtils, maskTail } from '@/core/utilities';
import { DocumentFormFrameComponent, DocumentFormPage, requestTextsBeforeResult } from '@/documents';
import { ProductService, ProductType, productPage } from '@/products';
import { toFactRows } from '@/products/facts';
import {
  AmountControlComponent,
  DatePickerControlComponent,
  SelectProductControlComponent,
} from '@/ui/forms';
import { AlertComponent, FormGroupComponent, ProductInfoTableComponent } from '@/ui/kit';
import { successPage } from '../claims/credit-success-page';
import { CreditType } from './early-repayment-claim-model';
import { EarlyRepaymentFormManager } from './early-repayment-form-manager';
import { EarlyRepaymentFormModel } from './early-repayment-form-model';
import { describeRepaid } from './repaid-credit';

/** Repays a part of the credit or line `:id` early; `:type` says which of the two it is. */
@Component({
  selector: 'vn-credit-early-claim-page',
  imports: [
    AlertComponent,
    AmountControlComponent,
    DatePickerControlComponent,
    DocumentFormFrameComponent,
    FormGroupComponent,
    ProductInfoTableComponent,
    SelectProductControlComponent,
  ],
  template: `
    <vn-document-form-frame title="Заявка на досрочное погашение" [page]="this">
      @if (data.value(); as form) {
        <div class="stack">
          <vn-form-group>
            <h2 form-group-title>Заявка на досрочное погашение кредита</h2>
            <p class="text-strong">{{ form.credit.title }}{{ maskedNumber(form.credit.number) }}</p>
            <vn-product-info-table [model]="rows()" />
          </vn-form-group>
          <vn-form-group>
            <h2 form-group-title>Сумма и дата</h2>
            <vn-alert withIcon>Для полного досрочного погашения необходимо обратиться в офис банка</vn-alert>
            <amount-control [model]="form.amount" />
            <date-picker-control [model]="form.paymentDate" />
          </vn-form-group>
          <vn-form-group>
            <h2 form-group-title>Счет списания</h2>
            <select-product-control [model]="form.account" />
          </vn-form-group>
        </div>
      }
    </vn-document-form-frame>
  `,
})
export class CreditEarlyClaimPage extends DocumentFormPage<EarlyRepaymentFormModel> {
  protected override readonly manager = inject(EarlyRepaymentFormManager);
  protected override readonly texts = requestTextsBeforeResult;
  protected readonly rows = computed(() => {
    const form = this.data.value();
    return (
      form &&
      toFactRows([
        ['Осталось выплатить', form.credit.debt, form.credit.currency],
        ['Дата кредитного договора', DateUtils.toShortDate(form.credit.beginDate)],
        ['Номер кредитного договора', form.credit.contract],
        ['Дата заявления', DateUtils.toShortDate(this.calendar.today())],
      ])
    );
  });

  private readonly productService = inject(ProductService);

  override toBack(): void {
    const product = this.data.value()?.credit.product;
    void this.routingState.returnTo(product ? productPage(product) : '/cabinet');
  }

  protected maskedNumber(number: string): string {
    return number && maskTail(number, 7);
  }

  protected override fillForm(): Observable<EarlyRepaymentFormModel> {
    const { id = '', type = CreditType.CreditContract } = routeParameters(this.route).params;
    return forkJoin([
      this.productService.findProduct(
        type === CreditType.CreditLine ? ProductType.CreditLine : ProductType.Credit,
        id,
      ),
      this.productService.getAccountList(),
    ]).pipe(
      switchMap(([product, accounts]) => {
        if (!product) {
          throw ErrorModel.notFound('Кредит не найден');
        }
        return this.manager.initialize(new EarlyRepaymentFormModel(describeRepaid(product), type, accounts));
      }),
    );
  }

  protected override getNextPage(form: EarlyRepaymentFormModel): string {
    return successPage(form);
  }
}
