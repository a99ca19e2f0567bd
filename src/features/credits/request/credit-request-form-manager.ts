import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, switchMap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { DocumentFormManagerBase } from '@/documents';
import { CreditProgramService } from './credit-program-service';
import { CreditRequestFormModel } from './credit-request-form-model';

@Injectable({ providedIn: 'root' })
export class CreditRequestFormManager extends DocumentFormManagerBase<CreditRequestFormModel> {
  protected override readonly UseDeleteOnCancel = true;
  protected override readonly savePath = 'velk/request/open_credit';

  private readonly programService = inject(CreditProgramService);

  /** The form for one of the bank's programs. */
  createForm(programId?: string): Observable<CreditRequestFormModel> {
    return forkJoin([
      this.documentService.getAffordableProducts('open_credit_info'),
      this.programService.getCreditProducts(),
    ]).pipe(
      switchMap(([{ DocSettings }, programs]) => {
        const program = programs.find(({ Id }) => Id === programId);
        if (!program) {
          throw ErrorModel.notFound('Кредитная программа не найдена');
        }
        const rules = DocSettings.AgreeRulesEnabled ? DocSettings.AgreeRulesText : '';
        return this.initialize(new CreditRequestFormModel(program, rules));
      }),
    );
  }
}
