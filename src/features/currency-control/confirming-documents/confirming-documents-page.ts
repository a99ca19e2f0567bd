import { Component, inject } from '@angular/core';
import { RouteParameters } from '@/core/navigation';
import { ApplicationPage, textsFor } from '../forms/application-page';
import { formViews } from '../forms/form-views';
import { ConfirmingDocumentsFormManager } from './confirming-documents-form-manager';
import { ConfirmingDocumentsInfoFormModel } from './confirming-documents-info-form-model';

/** Hands in proofs of delivery; the address may name the contract or the customs document. */
@Component({
  selector: 'vn-confirming-documents-page',
  imports: [formViews],
  templateUrl: './confirming-documents-page.html',
})
export class ConfirmingDocumentsPage extends ApplicationPage<ConfirmingDocumentsInfoFormModel> {
  protected override readonly manager = inject(ConfirmingDocumentsFormManager);
  protected override readonly texts = textsFor(
    'Справка о подтверждающих документах',
    'сохранена',
    'отправлена',
  );

  protected override createForm({ query }: RouteParameters): ConfirmingDocumentsInfoFormModel {
    return new ConfirmingDocumentsInfoFormModel(query['contractId'], query['gtdId']);
  }

  protected override isUsable(form: ConfirmingDocumentsInfoFormModel): boolean {
    return !form.LacksContract;
  }
}
