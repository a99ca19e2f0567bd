import { Component, inject } from '@angular/core';
import { RouteParameters, routeParameters } from '@/core/navigation';
import { ApplicationPage, textsFor } from '../forms/application-page';
import { formViews } from '../forms/form-views';
import { ContractRegistrationFormManager } from './contract-registration-form-manager';
import { ContractRegistrationFormModel } from './contract-registration-form-model';

/** Registers a contract or a credit agreement. */
@Component({
  selector: 'vn-contract-create-page',
  imports: [formViews],
  templateUrl: './contract-create-page.html',
})
export class ContractCreatePage extends ApplicationPage<ContractRegistrationFormModel> {
  protected override readonly manager = inject(ContractRegistrationFormManager);
  protected override readonly texts = textsFor('Заявление о постановке на учет контракта');
  protected readonly isCredit = routeParameters().params['mode'] === 'credit';

  protected override createForm({ query }: RouteParameters): ContractRegistrationFormModel {
    return new ContractRegistrationFormModel(this.isCredit, query['other'] === 'true');
  }
}
