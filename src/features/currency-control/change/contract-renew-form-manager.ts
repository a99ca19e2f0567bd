import { Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { ApplicationFormManager } from '../forms/application-form-manager';
import { ContractRenewFormModel } from './contract-renew-form-model';

@Injectable({ providedIn: 'root' })
export class ContractRenewFormManager extends ApplicationFormManager<ContractRenewFormModel> {
  protected override fillModel(form: ContractRenewFormModel): Observable<ContractRenewFormModel> {
    return this.startWith(form, this.controlService.getContractRenewEntries());
  }
}
