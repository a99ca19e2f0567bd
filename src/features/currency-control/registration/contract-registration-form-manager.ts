import { Injectable } from '@angular/core';
import { Observable, forkJoin } from 'rxjs';
import { DictionaryType } from '@/user';
import { ApplicationFormManager } from '../forms/application-form-manager';
import { ContractRegistrationFormModel } from './contract-registration-form-model';

@Injectable({ providedIn: 'root' })
export class ContractRegistrationFormManager extends ApplicationFormManager<ContractRegistrationFormModel> {
  protected override fillModel(
    form: ContractRegistrationFormModel,
  ): Observable<ContractRegistrationFormModel> {
    return this.startWith(
      form,
      forkJoin({
        accounts: this.getAccounts(),
        persons: this.controlService.getEntitledPerson(),
        countries: this.dictionaryService.requireDictionary(DictionaryType.country),
        currencies: this.dictionaryService.requireDictionary(DictionaryType.currency),
      }),
    );
  }
}
