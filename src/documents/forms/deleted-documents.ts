import { Injectable, inject } from '@angular/core';
import { ErrorModel } from '@/core/http';
import { firstValueIfAny } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { DocumentService } from '../service/document-service';
import { DocumentFormModelBase } from './document-form-model-base';
import { OverwriteGuard } from './overwrite-guard';

/** Lets users go on in forms whose document somebody has deleted meanwhile. */
@Injectable({ providedIn: 'root' })
export class DeletedDocuments {
  private readonly documentService = inject(DocumentService);
  private readonly overwriteGuard = inject(OverwriteGuard);
  private readonly modalService = inject(ModalService);

  /** After a refused save: whether its document is gone, and the next save is to make a new one in its place. */
  async replace(form: DocumentFormModelBase, error: unknown): Promise<boolean> {
    const refusal = ErrorModel.safeCast(error);
    if (refusal.IsUnanswered || form.IsLeft || !(await this.isGone(form))) {
      return false;
    }
    refusal.IsShown = true;
    const lost = form.Attachments.length > 0 ? ', но прежних вложений в новом документе не будет' : '';
    const isWanted = await this.modalService.confirm({
      title: 'Нужен новый документ',
      message: `Банк больше не находит этот документ: скорее всего, его удалили. Введённое осталось в форме${lost}.`,
      yes: 'Создать новый документ',
    });
    if (isWanted) {
      this.overwriteGuard.end(form);
      form.Id = undefined;
      form.setAttachments();
      form.FilesForDelete = [];
    }
    return isWanted;
  }

  /** The bank refuses to show it, or doesn't name it any more. */
  private async isGone(form: DocumentFormModelBase): Promise<boolean> {
    try {
      return (await firstValueIfAny(this.documentService.getDocumentByIds(form)))?.length === 0;
    } catch (error) {
      return !ErrorModel.safeCast(error).IsUnanswered;
    }
  }
}
