import { Component, inject } from '@angular/core';
import { RouteParameters } from '@/core/navigation';
import { AlertComponent } from '@/ui/kit';
import { ApplicationPage, textsFor } from '../forms/application-page';
import { formViews } from '../forms/form-views';
import { CurrencyOperationsInfoFormManager } from './currency-operations-info-form-manager';
import { CurrencyOperationsInfoFormModel } from './currency-operations-info-form-model';

/** Reports currency operations; the address may name the contract or the notice that they belong to. */
@Component({
  selector: 'vn-currency-operations-info-page',
  imports: [formViews, AlertComponent],
  templateUrl: './currency-operations-info-page.html',
})
export class CurrencyOperationsInfoPage extends ApplicationPage<CurrencyOperationsInfoFormModel> {
  protected override readonly manager = inject(CurrencyOperationsInfoFormManager);
  protected override readonly texts = textsFor('Сведения о валютных операциях', 'сохранены', 'отправлены');

  protected override createForm({ query }: RouteParameters): CurrencyOperationsInfoFormModel {
    return new CurrencyOperationsInfoFormModel(query['contractId'], query['receiptId']);
  }

  protected override isUsable(form: CurrencyOperationsInfoFormModel): boolean {
    return !form.LacksContract;
  }
}
