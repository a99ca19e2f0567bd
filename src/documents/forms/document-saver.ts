import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom, from } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { firstValueIfAny } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { DataService } from '@/user';
import { AbstractConfirmationManager } from '../abstract/abstract-confirmation-manager';
import { HistoryBaseService } from '../abstract/history-base-service';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentService, SavedDocument } from '../service/document-service';
import { DocumentFormModelBase } from './document-form-model-base';
import { LostDocuments } from './lost-documents';

/** Keeps the documents of forms at the bank: each form has one there, and a second only if the user wants it. */
@Injectable({ providedIn: 'root' })
export class DocumentSaver {
  private readonly documentService = inject(DocumentService);
  private readonly confirmationService = inject(AbstractConfirmationManager);
  private readonly historyService = inject(HistoryBaseService);
  private readonly modalService = inject(ModalService);
  private readonly dataService = inject(DataService);
  private readonly lostDocuments = inject(LostDocuments);

  /** Saves the form's document by `request`. Resolves to nothing when the user gives up at a warning or a question. */
  async save(
    form: DocumentFormModelBase,
    document: DocumentModelBase,
    request: (document: DocumentModelBase) => Observable<SavedDocument>,
    handleWarnings = true,
  ): Promise<SavedDocument | undefined> {
    const company = this.dataService.getPersonalKey();
    // A template that is saved alone is in no list of documents, and must not take the place of one.
    const isTemplateOnly = 'CreateDoc' in document && document.CreateDoc === false;
    const save = (accepted: DocumentModelBase) =>
      // Without an answer it fails: what ends without a value was given up.
      from(
        isTemplateOnly
          ? firstValueFrom(request(accepted))
          : this.lostDocuments.awaitAnswer(form, accepted, request(accepted)),
      );
    try {
      if (!isTemplateOnly && !(await this.lostDocuments.askBeforeSave(form, document))) {
        return undefined;
      }
      return await firstValueIfAny(
        handleWarnings
          ? this.confirmationService.handleWarnings(save, document, () => form.IsLeft)
          : save(document),
      );
    } catch (error) {
      const failure = ErrorModel.safeCast(error);
      if (isTemplateOnly) {
        throw failure.explainUnanswered(
          'Неизвестно, сохранён ли шаблон. Прежде чем сохранять его ещё раз, поищите его в списке шаблонов.',
        );
      }
      if (failure.IsUnanswered) {
        this.historyService.updateDocument({ docType: form.DocType });
      }
      // After a logout there is none.
      const companyNow = this.dataService.getPersonalKey();
      throw failure.explainUnanswered(
        companyNow !== undefined && companyNow !== company
          ? `Вы сменили компанию, пока документ сохранялся. Сохранён ли он, посмотрите ${form.place} прежней компании.`
          : form.IsLeft
            ? `Неизвестно, сохранён ли документ, форму которого Вы закрыли. Прежде чем создавать его заново, поищите его ${form.place}.`
            : 'Неизвестно, сохранён ли документ. Попробуйте ещё раз: второй не появится без Вашего согласия.',
      );
    } finally {
      if (!isTemplateOnly) {
        // A kind whose documents can't be saved over may have deleted the earlier one for this save.
        form.Id = document.Id;
      }
    }
  }

  /**
   * After a refused save: whether the next one is to make a new document, as somebody has deleted the form's. Only the
   * bank's word that there is none counts: a busy bank has it still.
   */
  async offerNewDocument(form: DocumentFormModelBase, error: unknown): Promise<boolean> {
    const refusal = ErrorModel.safeCast(error);
    if (!refusal.IsNotFound || form.IsLeft || !(await this.isGone(form))) {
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
      form.Id = undefined;
      form.setAttachments();
      form.FilesForDelete = [];
    }
    return isWanted;
  }

  /**
   * Whether the form is rid of its document. If the bank keeps it, the next save goes into it. One that the user found
   * at the bank may be a colleague's, and stays; so does one with files that the form couldn't send again. The user
   * hears of what is left unsigned.
   */
  async delete(form: DocumentFormModelBase): Promise<boolean> {
    const { Attachments, stored } = form;
    if (form.saves.takenOver || !Attachments.every(({ Id }) => stored.originals.has(Id))) {
      await this.tellKept(form);
      return false;
    }
    try {
      if (form.Id) {
        await firstValueFrom(this.documentService.deleteDocumentById(form.Id));
        this.lostDocuments.settle(form);
      }
    } catch (error) {
      if (!ErrorModel.safeCast(error).IsUnanswered) {
        await this.tellKept(form);
        return false;
      }
      this.lostDocuments.doubtDeletion(form);
      this.modalService.showAttention(
        `Банк не ответил, удалён ли неподписанный документ. Проверьте это ${form.place}.`,
      );
    }
    form.Id = undefined;
    if (form.Initialized) {
      // What the user typed is nowhere else any more.
      form.Form.markAsDirty();
    }
    form.setAttachments();
    form.files?.setFiles([
      ...Attachments.map(({ Id }) => stored.originals.get(Id)!),
      ...form.files.CurrentValue,
    ]);
    this.historyService.updateDocument({ docType: form.DocType });
    return true;
  }

  /** What the bank didn't find at a save may have been something else, such as a file. */
  private isGone(form: DocumentFormModelBase): Promise<boolean> {
    return firstValueIfAny(this.documentService.getDocumentByIds(form)).then(
      (found) => found?.length === 0,
      (error: unknown) => ErrorModel.safeCast(error).IsNotFound,
    );
  }

  /** Not every kind of document can be deleted where it lies. */
  private async tellKept(form: DocumentFormModelBase): Promise<void> {
    const reading = this.historyService.getDocument(form.toIdentity(), false);
    const document = await firstValueIfAny(reading).catch(() => undefined);
    const isSigned = document?.Status?.ForSign === false;
    const advice = document?.Actions.includes('delete') ? ' Если он не нужен, удалите его там.' : '';
    this.modalService.showAttention(
      document
        ? `Документ остался ${form.place}${isSigned ? '' : ' без подписи'}.${advice}`
        : `Проверьте ${form.place}, не остался ли там неподписанный документ.`,
    );
  }
}
