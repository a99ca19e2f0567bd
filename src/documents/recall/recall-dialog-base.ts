import { signal } from '@angular/core';
import { ModalComponentBase } from '@/ui/dialogs';
import { DocumentReference } from '../kinds/document-identity';
import { DocumentRevokeRequest } from '../models/document-revoke-request';
import { RevokeCauseFormModel } from './revoke-cause-form-model';

/** A dialog that shows a document and asks why it is to be recalled. Whoever opened it sends the request and closes it. */
export abstract class RecallDialogBase<
  Document extends DocumentReference,
> extends ModalComponentBase<DocumentRevokeRequest> {
  protected readonly document = signal<Document | undefined>(undefined);
  protected model!: RevokeCauseFormModel;

  initialize(document: Document): void {
    this.model = new RevokeCauseFormModel(document.Id ?? '');
    this.document.set(document);
  }

  protected send(): void {
    this.model.Loading = true;
    this.submit.next(this.model.toModel()!);
  }
}
