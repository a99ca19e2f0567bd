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

/** Keeps the documents of forms at the bank: each form has one there at most, whichever answers are lost. */
@Injectable({ providedIn: 'root' })
export class DocumentSaver {
  private readonly documentService = inject(DocumentService);
  private readonly confirmationService = inject(AbstractConfirmationManager);
  private readonly historyService = inject(HistoryBaseService);
  private readonly dataService = inject(DataService);
  private readonly events = inject(GlobalEventService);

  /** What a form sent last, whatever it says now. */
  private readonly lastSent = new WeakMap<DocumentFormModelBase, DocumentModelBase>();
  /** What the bank may have of a form, since its saving or deleting got no answer. */
  private readonly unanswered = new WeakMap<DocumentFormModelBase, DocumentModelBase[]>();

  /**
   * Saves the form's document by `request`. Resolves to nothing when the user doesn't accept the bank's warnings. After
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
      if (!isTemplateOnly) {
        document.Id ||= await this.findLost(form);
        this.lastSent.set(form, document);
      }
      const save = (accepted: DocumentModelBase) => failIfDropped(request(accepted));
      return await firstValueIfAny(
        handleWarnings ? this.confirmationService.handleWarnings(save, document) : save(document),
      );
    } catch (error) {
      const failure = ErrorModel.safeCast(error);
      if (isTemplateOnly) {
        throw failure.explainUnanswered(
          'Неизвестно, сохранён ли шаблон. Прежде чем сохранять его ещё раз, поищите его в списке шаблонов.',
        );
      }
      if (failure.IsUnanswered) {
        this.doubt(form);
        this.historyService.updateDocument({ docType: form.DocType });
      }
      // Only this very form knows what to look for.
      throw failure.explainUnanswered(
        form.IsLeft || company !== this.dataService.getPersonalKey()
          ? 'Неизвестно, сохранён ли документ. Прежде чем создавать его заново, поищите его в истории.'
          : 'Неизвестно, сохранён ли документ. Попробуйте ещё раз: второго документа не будет.',
      );
    } finally {
      session.unsubscribe();
    }
  }

  /** Whether the form is rid of its document. If the bank keeps it, or may do so, the next save goes into it. */
  async delete(form: DocumentFormModelBase): Promise<boolean> {
    this.unanswered.delete(form);
    try {
      if (form.Id) {
        await firstValueFrom(failIfDropped(this.documentService.deleteDocumentById(form.Id)));
      }
    } catch (error) {
      if (!ErrorModel.safeCast(error).IsUnanswered) {
        return false;
      }
      this.doubt(form);
    }
    form.Id = undefined;
    this.historyService.updateDocument({ docType: form.DocType });
    return true;
  }

  private doubt(form: DocumentFormModelBase): void {
    const sent = this.lastSent.get(form);
    const earlier = this.unanswered.get(form) ?? [];
    if (sent && !earlier.includes(sent)) {
      this.unanswered.set(form, [sent, ...earlier]);
    }
  }

  /** The id under which the bank has what the form sent without an answer. The form keeps it from now on. */
  private async findLost(form: DocumentFormModelBase): Promise<string | undefined> {
    for (const sent of this.unanswered.get(form) ?? []) {
      const found = await firstValueFrom(failIfDropped(this.documentService.findSaved(sent)));
      if (found) {
        this.unanswered.delete(form);
        form.Id = found.Id;
        return found.Id;
      }
    }
    return undefined;
  }
}
