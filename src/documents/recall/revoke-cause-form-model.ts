import { FormManagerBase, TextAreaControlModel } from '@/ui/forms/basic';
import { DocumentRevokeRequest } from '../models/document-revoke-request';

/** Why a document is recalled. */
export class RevokeCauseFormModel extends FormManagerBase<DocumentRevokeRequest> {
  readonly cause = new TextAreaControlModel('Cause', '', {
    label: 'Причина отзыва',
    required: true,
    minRows: 1,
  });

  constructor(cancelDocId: string) {
    const opened = new Date();
    super(() => Object.assign(new DocumentRevokeRequest(), { CancelDocId: cancelDocId, DocDate: opened }));
    this.initialize();
  }

  override fromModel(request: DocumentRevokeRequest): void {
    super.fromModel(request);
    this.cause.setValue(request.Cause);
  }

  protected override updateModel(request: DocumentRevokeRequest): void {
    request.Cause = this.cause.getValue() ?? '';
  }

  protected override getControls() {
    return [this.cause];
  }
}
