import { Component, inject } from '@angular/core';
import { ApplicationPage, textsFor } from '../forms/application-page';
import { formViews } from '../forms/form-views';
import { ContractCloseFormManager } from './contract-close-form-manager';
import { ContractCloseFormModel } from './contract-close-form-model';

/** Takes a contract off the register. */
@Component({
  selector: 'vn-contract-close-page',
  imports: [formViews],
  templateUrl: './contract-close-page.html',
})
export class ContractClosePage extends ApplicationPage<ContractCloseFormModel> {
  protected override readonly manager = inject(ContractCloseFormManager);
  protected override readonly texts = textsFor('Заявление о снятии с учета контракта');

  protected override createForm(): ContractCloseFormModel {
    return new ContractCloseFormModel();
  }
}
