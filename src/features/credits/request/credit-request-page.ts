import { Component, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DocumentFormFrameComponent, DocumentFormPage, requestTexts } from '@/documents';
import { AmountControlComponent, CheckboxControlComponent, TextControlComponent } from '@/ui/forms';
import { FormGroupComponent } from '@/ui/kit';
import { successPage } from '../claims/credit-success-page';
import { CreditProgramTermsComponent } from './credit-program-terms';
import { CreditRequestFormManager } from './credit-request-form-manager';
import { CreditRequestFormModel } from './credit-request-form-model';

/** Asks for a credit of the program `:id`. */
@Component({
  selector: 'vn-credit-request-page',
  imports: [
    AmountControlComponent,
    CheckboxControlComponent,
    CreditProgramTermsComponent,
    DocumentFormFrameComponent,
    FormGroupComponent,
    TextControlComponent,
  ],
  template: `
    <vn-document-form-frame title="Получить кредит" [page]="this">
      @if (data.value(); as form) {
        <div class="stack">
          <vn-credit-program-terms [program]="form.creditProduct" />
          <vn-form-group>
            <h2 form-group-title>Сумма</h2>
            <amount-control [model]="form.amount" />
          </vn-form-group>
          <vn-form-group>
            <h2 form-group-title>Срок</h2>
            <text-control [model]="form.period" />
          </vn-form-group>
          <vn-form-group>
            <h2 form-group-title>Цель кредита</h2>
            <text-control [model]="form.purpose" />
          </vn-form-group>
          <vn-form-group>
            <h2 form-group-title>Контакты</h2>
            <text-control [model]="form.phone" />
          </vn-form-group>
          @if (form.agreement; as agreement) {
            <vn-form-group><checkbox-control [model]="agreement" /></vn-form-group>
          }
        </div>
      }
    </vn-document-form-frame>
  `,
})
export class CreditRequestPage extends DocumentFormPage<CreditRequestFormModel> {
  protected override readonly manager = inject(CreditRequestFormManager);
  protected override readonly texts = requestTexts;

  protected override fillForm(): Observable<CreditRequestFormModel> {
    return this.manager.createForm(routeParameters(this.route).params['id']);
  }

  protected override getNextPage(form: CreditRequestFormModel): string {
    return successPage(form);
  }
}
