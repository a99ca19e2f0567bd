import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom, merge } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { firstValueIfAny } from '@/core/utilities';
import { DataService } from '@/user';
import { AbstractConfirmationManager } from '../contracts/abstract-confirmation-manager';
import { HistoryBaseService } from '../contracts/history-base-service';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentService, SavedDocument } from '../service/document-service';
import { DocumentFormModelBase } from './document-form-model-base';
import { failIfDropped } from './fail-if-dropped';
import { LostDocuments } from './lost-documents';

/** Keeps the documents of forms at the bank: each form has one there at most, whichever answers are lost. */
@Injectable({ providedIn: 'root' })
export class DocumentSaver {
  private readonly documentService = inject(DocumentService);
  private readonly confirmationService = inject(AbstractConfirmationManager);
  private readonly historyService = inject(HistoryBaseService);
  private readonly dataService = inject(DataService);
  private readonly events = inject(GlobalEventService);
  private readonly lostDocuments = inject(LostDocuments);

  /**
   * Saves the form's document by `request`. Resolves to nothing when the user gives up at a warning or a question. After
   * a save without an answer it looks first whether the bank has that document: then it is saved over.
   */
  async save(
    form: DocumentFormModelBase,
    document: DocumentModelBase,
    request: (document: DocumentModelBase) => Observable<SavedDocument>,
    handleWarnings = true,
  ): Promise<SavedDocument | undefined> {
    const company = this.dataService.getPersonalKey();
    const session = merge(this.events.onUnauthorize(), this.events.onEndSession()).subscribe(() =>
      form.leave(),
    );
    // A template that is saved alone is in no list of documents, and must not take the place of one.
    const isTemplateOnly = 'CreateDoc' in document && document.CreateDoc === false;
    try {
      if (!isTemplateOnly && !document.Id && !(await this.lostDocuments.claim(form, document))) {
        return undefined;
      }
      const save = (accepted: DocumentModelBase) => failIfDropped(request(accepted));
      const saved = await firstValueIfAny(
        handleWarnings ? this.confirmationService.handleWarnings(save, document) : save(document),
      );
      if (saved) {
        this.lostDocuments.settle(form);
      } else {
        this.lostDocuments.release(form);
      }
      return saved;
    } catch (error) {
      const failure = ErrorModel.safeCast(error);
      if (isTemplateOnly) {
        throw failure.explainUnanswered(
          'Неизвестно, сохранён ли шаблон. Прежде чем сохранять его ещё раз, поищите его в списке шаблонов.',
        );
      }
      const isSameCompany = company === this.dataService.getPersonalKey();
      let isFound = !!document.Id;
      if (failure.IsUnanswered) {
        // A kind whose documents can't be saved over may have deleted the earlier one for this save.
        form.Id = document.Id;
        isFound ||= isSameCompany && this.lostDocuments.doubt(form, document);
        this.historyService.updateDocument({ docType: form.DocType });
      } else {
        this.lostDocuments.release(form);
      }
      throw failure.explainUnanswered(
        isFound && isSameCompany && !form.IsLeft
          ? 'Неизвестно, сохранён ли документ. Попробуйте ещё раз, не выходя из приложения: второго документа не будет.'
          : 'Неизвестно, сохранён ли документ. Прежде чем создавать его заново, поищите его в истории.',
      );
    } finally {
      session.unsubscribe();
    }
  }

  /**
   * Whether the form is rid of its document. If the bank keeps it, or may do so, the next save goes into it. One that
   * may be a colleague's stays.
   */
  async delete(form: DocumentFormModelBase): Promise<boolean> {
    if (this.lostDocuments.isTakenUp(form)) {
      return false;
    }
    try {
      if (form.Id) {
        await firstValueFrom(failIfDropped(this.documentService.deleteDocumentById(form.Id)));
      }
    } catch (error) {
      if (!ErrorModel.safeCast(error).IsUnanswered) {
        return false;
      }
      this.lostDocuments.doubtDeletion(form, form.Id!);
    }
    form.Id = undefined;
    this.historyService.updateDocument({ docType: form.DocType });
    return true;
  }
}
