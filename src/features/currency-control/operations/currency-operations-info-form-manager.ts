/*
 * Gathers what the certificate form needs before it can be filled in, then hands it over together
 * with the form.
 */
import { Injectable } from '@angular/core';
import { Observable, forkJoin, of } from 'rxjs';
import { CurrencyControlSettings } from '@/payments/contracts';
import { DictionaryType } from '@/user';
import { ApplicationFormManager } from '../forms/application-form-manager';
import { CurrencyOperationsInfoFormModel } from './currency-operations-info-form-model';

@Injectable({ providedIn: 'root' })
export class CurrencyOperationsInfoFormManager extends ApplicationFormManager<CurrencyOperationsInfoFormModel> {
  protected override fillModel(
    form: CurrencyOperationsInfoFormModel,
  ): Observable<CurrencyOperationsInfoFormModel> {
    // The keys are the names that the form's `setUp` takes apart, so renaming one means changing
    // both. `forkJoin` waits for all eight sources and fails if one of them fails. `of(undefined)`
    // stands in for the contract list when the setting is off, because a source that completed
    // without a value would end the whole join with no result.
    return this.startWith(
      form,
      forkJoin({
        contract: this.findIfNamed(form.ContractId, (id) => this.contractService.getContractById(id)),
        receipt: this.findIfNamed(form.ReceiptDocId, (id) =>
          this.controlService.getReceiptNonResidentById(id),
        ),
        accounts: this.getAccounts(),
        dealPass: CurrencyControlSettings.Instance.CurrencyControlOptions.UseContractsOfRequest
          ? this.contractService.getContractList()
          : of(undefined),
        operCodes: this.dictionaryService.requireDictionary(DictionaryType.curr_oper_type_181),
        payDirections: this.dictionaryService.requireDictionary(DictionaryType.cur_rko_pay_direction),
        countries: this.dictionaryService.requireDictionary(DictionaryType.country),
        currencies: this.dictionaryService.requireDictionary(DictionaryType.currency),
      }),
    );
  }
}
