import { Injectable } from '@angular/core';
import { Observable, forkJoin, map } from 'rxjs';
import { DictionaryType } from '@/user';
import { ApplicationFormManager } from '../forms/application-form-manager';
import { ConfirmingDocumentsInfoFormModel } from './confirming-documents-info-form-model';

@Injectable({ providedIn: 'root' })
export class ConfirmingDocumentsFormManager extends ApplicationFormManager<ConfirmingDocumentsInfoFormModel> {
  protected override fillModel(
    form: ConfirmingDocumentsInfoFormModel,
  ): Observable<ConfirmingDocumentsInfoFormModel> {
    return this.startWith(
      form,
      forkJoin({
        contract: this.findIfNamed(form.ContractId, (id) => this.contractService.getContractById(id)),
        gtdConfDoc: this.findIfNamed(form.GtdConfDocId, (id) =>
          this.controlService
            .getConfDocList()
            .pipe(map((documents) => documents.find(({ Id }) => Id === id))),
        ),
        entries: this.controlService.getInqConfEntries(),
        accounts: this.getAccounts(),
        countries: this.dictionaryService.requireDictionary(DictionaryType.country),
        currencies: this.dictionaryService.requireDictionary(DictionaryType.currency),
      }),
    );
  }
}
