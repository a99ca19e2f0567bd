import { Component, inject } from '@angular/core';
import { ApplicationPage, textsFor } from '../forms/application-page';
import { formViews } from '../forms/form-views';
import { ContractRenewFormManager } from './contract-renew-form-manager';
import { ContractRenewFormModel } from './contract-renew-form-model';

/** Applies for changes to a registered contract. */
@Component({
  selector: 'vn-contract-renew-page',
  imports: [formViews],
  templateUrl: './contract-renew-page.html',
})
export class ContractRenewPage extends ApplicationPage<ContractRenewFormModel> {
  protected override readonly manager = inject(ContractRenewFormManager);
  protected override readonly texts = textsFor('Заявление об изменении контракта');

  protected override createForm(): ContractRenewFormModel {
    return new ContractRenewFormModel();
  }
}
