import { Injectable, inject } from '@angular/core';
import { Observable, throwIfEmpty } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { firstValueIfAny } from '@/core/utilities';
import { AbstractConfirmationManager } from '../contracts/abstract-confirmation-manager';
import { HistoryBaseService } from '../contracts/history-base-service';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentService, SavedDocument } from '../service/document-service';
import { DocumentFormModelBase } from './document-form-model-base';

/** A file that the bank didn't take, and why. */
export interface RefusedFile {
  readonly file: File;
  readonly error: unknown;
}

/** Keeps the documents of forms at the bank: each form has one there at most, whichever answers are lost. */
@Injectable({ providedIn: 'root' })
export class DocumentSaver {
  private readonly documentService = inject(DocumentService);
  private readonly confirmationService = inject(AbstractConfirmationManager);
  private readonly historyService = inject(HistoryBaseService);

  /** Forms whose saving or deleting got no answer: the bank may have their document. */
  private readonly unanswered = new WeakSet<DocumentFormModelBase>();
  /** The document that has a file already. */
  private readonly uploaded = new WeakMap<File, string>();

  /**
   * Saves the form's document by `request`. Resolves to nothing when the user doesn't accept the bank's warnings. After
   * a save without an answer it looks first whether the bank has the document: then that one is saved over.
   */
  async save(
    form: DocumentFormModelBase,
    document: DocumentModelBase,
    request: (document: DocumentModelBase) => Observable<SavedDocument>,
  ): Promise<SavedDocument | undefined> {
    if (this.unanswered.has(form) && !document.Id) {
      document.Id = (await firstValueIfAny(this.documentService.findSaved(document)))?.Id;
    }
    this.unanswered.delete(form);
    try {
      // A request that was dropped, as by a change of the company, may have reached the bank.
      const save = (accepted: DocumentModelBase) =>
        request(accepted).pipe(throwIfEmpty(() => new ErrorModel()));
      return await firstValueIfAny(this.confirmationService.handleWarnings(save, document));
    } catch (error) {
      const failure = ErrorModel.safeCast(error);
      if (failure.IsUnanswered) {
        this.unanswered.add(form);
        this.historyService.updateDocument({ docType: form.DocType });
      }
      throw failure.explainUnanswered(
        'Неизвестно, сохранён ли документ. Попробуйте ещё раз: второго документа не будет.',
      );
    }
  }

  /** Uploads the files that the document doesn't have yet. Resolves to those that the bank didn't take. */
  async upload(files: readonly File[], documentId: string): Promise<RefusedFile[]> {
    const missing = files.filter((file) => this.uploaded.get(file) !== documentId);
    const refused = await Promise.all(
      missing.map((file) =>
        firstValueIfAny(this.documentService.addAttachFile(file, documentId)).then(
          () => void this.uploaded.set(file, documentId),
          (error: unknown) => ({ file, error }),
        ),
      ),
    );
    return refused.filter((refusal) => refusal !== undefined);
  }

  /** Whether the form is rid of its document. If the bank keeps it, or may do so, the next save goes into it. */
  async delete(form: DocumentFormModelBase): Promise<boolean> {
    try {
      if (form.Id) {
        await firstValueIfAny(this.documentService.deleteDocumentById(form.Id));
      }
    } catch (error) {
      if (!ErrorModel.safeCast(error).IsUnanswered) {
        return false;
      }
      this.unanswered.add(form);
    }
    form.Id = undefined;
    this.historyService.updateDocument({ docType: form.DocType });
    return true;
  }
}
