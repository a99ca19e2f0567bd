import { Component, inject } from '@angular/core';
import { RouteParameters } from '@/core/navigation';
import { AlertComponent, FormGroupComponent } from '@/ui/kit';
import { ApplicationPage, textsFor } from '../forms/application-page';
import { formViews } from '../forms/form-views';
import { NoticeCardComponent } from '../notices/notice-card';
import { TransitOrderFormManager } from './transit-order-form-manager';
import { TransitOrderFormModel } from './transit-order-form-model';

/** Disposes of currency on the transit account; the address may name its notice. */
@Component({
  selector: 'vn-transit-pay-order-page',
  imports: [formViews, AlertComponent, FormGroupComponent, NoticeCardComponent],
  templateUrl: './transit-pay-order-page.html',
})
export class TransitPayOrderPage extends ApplicationPage<TransitOrderFormModel> {
  protected override readonly manager = inject(TransitOrderFormManager);
  protected override readonly texts = textsFor('Распоряжение на списание средств с транзитного счета');

  protected override createForm({ params }: RouteParameters): TransitOrderFormModel {
    return new TransitOrderFormModel(params['transitId']);
  }
}
