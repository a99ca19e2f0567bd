import { Injectable } from '@angular/core';
import { Observable, forkJoin, tap } from 'rxjs';
import { DocumentFormParams, toNewDocument } from '@/documents';
import { DictionaryType } from '@/user';
import { ApplicationFormManager } from '../forms/application-form-manager';
import { ContractRegistrationFormModel } from './contract-registration-form-model';
import { ContractRegistrationApplicationModel } from './contract-registration-model';

export interface ContractRegistrationParams extends DocumentFormParams {
  /** What a new application begins with. */
  contract?: ContractRegistrationApplicationModel;
}

@Injectable({ providedIn: 'root' })
export class ContractRegistrationFormManager extends ApplicationFormManager<
  ContractRegistrationFormModel,
  ContractRegistrationParams
> {
  protected override fillModel(
    form: ContractRegistrationFormModel,
    { contract }: ContractRegistrationParams,
  ): Observable<ContractRegistrationFormModel> {
    const setup = forkJoin({
      accounts: this.getAccounts(),
      persons: this.controlService.getEntitledPerson(),
      countries: this.dictionaryService.requireDictionary(DictionaryType.country),
      currencies: this.dictionaryService.requireDictionary(DictionaryType.currency),
    });
    return this.startWith(form, setup).pipe(
      tap(() => {
        if (contract) {
          form.fromModel(toNewDocument(contract));
        }
      }),
    );
  }
}
