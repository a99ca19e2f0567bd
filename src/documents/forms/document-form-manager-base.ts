import { inject } from '@angular/core';
import { AsyncSubject, EMPTY, Observable, finalize, map, of, switchMap, timeout } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { DocumentEndpoints, HistorySettings } from '@/core/settings';
import { firstValueIfAny } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { HistoryBaseService } from '../contracts/history-base-service';
import { SignDocumentService } from '../contracts/sign-document-service';
import { SignStatus } from '../kinds/document-status';
import { DocumentType } from '../kinds/document-type';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentService, SavedDocument } from '../service/document-service';
import { DocumentFormModelBase } from './document-form-model-base';
import { DocumentSaver } from './document-saver';
import { DocumentSender } from './document-sender';
import { ActionOutcome, actionSteps, describeOutcome } from './form-actions';

/** Where the first content of a form comes from. Kinds have parameters of their own besides these. */
export interface DocumentFormParams {
  /** A template. */
  templateId?: string;
  /** A document of the history, which is copied or, in edit mode, changed. */
  docId?: string;
  editMode?: boolean;
}

/** Told when an action has ended well, with what was really done. */
export type ApplyActionCallback<Form> = (form: Form, action: string) => void;

/** Milliseconds in which a second tap counts as the same one. */
const tapTime = 1000;

/** Milliseconds for which the news of a success may wait for the buttons that follow. */
const buttonsTime = 3000;

/**
 * What a page of documents works with: `initialize` fills its form, `applyAction` carries out the form's buttons. A
 * kind of document extends it, and says how its form is filled.
 *
 * An action goes on when its page is left, and keeps what it knows to itself, so that forms don't disturb each other.
 */
export abstract class DocumentFormManagerBase<
  Form extends DocumentFormModelBase = DocumentFormModelBase,
  Params extends DocumentFormParams = DocumentFormParams,
> {
  protected readonly signingFormManagerService = inject(SignDocumentService);
  protected readonly documentService = inject(DocumentService);
  protected readonly historyService = inject(HistoryBaseService);
  protected readonly modalService = inject(ModalService);
  private readonly saver = inject(DocumentSaver);
  private readonly sender = inject(DocumentSender);

  /** A document that was saved only to be signed is deleted when the user doesn't sign it. */
  protected readonly UseDeleteOnCancel: boolean = false;

  private callback?: ApplyActionCallback<Form>;
  private lockedUntil = 0;
  /** Forms whose document the running action has saved for the first time. */
  private readonly newlySaved = new WeakSet<Form>();
  private last?: ActionOutcome;

  /** What to say about a request after the last action. */
  get successOrderMessage(): string | undefined {
    return this.last && describeOutcome(this.last, 'Заявка', 'а');
  }

  /** What to say about a document after the last action. */
  get successDocumentMessage(): string | undefined {
    return this.last && describeOutcome(this.last, 'Документ', '');
  }

  /** The user has just read why the document is signed but not sent. */
  get isRefusalExplained(): boolean {
    return this.last?.sending === 'refused';
  }

  /** Fills a new form: from a template, from a document, or as an empty one. */
  initialize(form: Form, params: Params = {} as Params): Observable<Form> {
    this.callback = undefined;
    form.Loading = true;
    return this.fill(form, params).pipe(
      switchMap((filled) => this.checkSigning(filled)),
      finalize(() => (form.Loading = false)),
    );
  }

  /** Names who is told of the next action's success; it is forgotten then. */
  setApplyActionCallback(callback: ApplyActionCallback<Form>): void {
    this.callback = callback;
  }

  /**
   * Carries out a button of the form. Delivers what was really done: "sign_without_send" when the bank has the
   * signature but didn't take the document. Ends without a value when the form isn't filled in well, the user gave up
   * or the tap was one too many; with `cancelEvent` it delivers "cancel" when the user didn't sign.
   */
  applyAction(form: Form, action: string, cancelEvent = false): Observable<string> {
    const callback = this.callback;
    this.callback = undefined;
    if (form.ActionRunning || Date.now() < this.lockedUntil) {
      return EMPTY;
    }
    this.lockedUntil = Date.now() + tapTime;
    form.ActionRunning = true;
    const outcome = new AsyncSubject<string>();
    const end = (done?: string) => {
      form.ActionRunning = false;
      if (done && (done !== 'cancel' || cancelEvent)) {
        outcome.next(done);
      }
      outcome.complete();
      if (done && done !== 'cancel') {
        callback?.(form, done);
      }
    };
    const fail = (error: unknown) => {
      form.ActionRunning = false;
      if (outcome.observed) {
        outcome.error(error);
      } else {
        this.modalService.showError(error);
      }
    };
    this.perform(form, action.toLowerCase()).then(end, fail);
    return outcome.asObservable();
  }

  /** From now on the bank deletes the files that the user removes from the form. */
  subscriberFofDeleteAttach(form: Form): void {
    form.OnDeleteAttach.subscribe((attachment) =>
      this.documentService.deleteAttachFile(attachment).subscribe({
        next: () => form.setAttachments(form.Attachments.filter((other) => other !== attachment)),
        error: (error) => this.modalService.showError(error),
      }),
    );
  }

  // What kinds say

  /** Fills the form of a new document. */
  protected abstract intializeModel(form: Form, params: Params): Observable<Form>;

  protected abstract intializeModelWithTemplate(form: Form, params: Params): Observable<Form>;

  protected abstract intializeModelWithHistory(form: Form, params: Params): Observable<Form>;

  protected requestDocument(kind: DocumentType, document: DocumentModelBase): Observable<SavedDocument> {
    // Said here, so that it holds for kinds that write a body of their own.
    const read = document.IgnoreWarnings && { ignoreWarnings: true };
    return this.documentService.saveDocument(kind, { ...document.toDto(), ...read });
  }

  protected setDocumentAfterSubmit(form: Form, { id }: SavedDocument): void {
    form.Id = id === undefined ? undefined : `${id}`;
    this.historyService.updateDocument({ docType: form.DocType, id: form.Id });
  }

  /** Whether the form is rid of a document that was saved only for the running action. */
  protected async cancelDocCreating(form: Form): Promise<boolean> {
    return this.UseDeleteOnCancel && this.newlySaved.has(form) && this.saver.delete(form);
  }

  /** The document is where it was to go; its further way shows in the history. */
  protected onConfirmComplete(form: Form, isSent: boolean): void {
    const endSignStatus = isSent ? undefined : [SignStatus.signed, SignStatus.partial_signed];
    this.historyService.checkStatusChange({
      docIdentity: form.toIdentity(),
      checkBalance: true,
      endSignStatus,
    });
    if (HistorySettings.Instance.HistoryList.OnSendAfterSign) {
      this.historyService.updateDocument({ docType: form.DocType });
    }
  }

  /** Leaves the buttons that need no signature. */
  protected setOnlySaveMode(form: Form): void {
    const remaining = form.ButtonModels.filter(({ Action }) => !Action.includes('sign'));
    if (remaining.length > 0) {
      form.ButtonModels = remaining;
    } else {
      form.setButtonModel(DocumentEndpoints.Instance.DocumentOptions.BtnActionsCanNotSign);
    }
  }

  // How it is done

  private fill(form: Form, params: Params): Observable<Form> {
    if (params.templateId) {
      return this.intializeModelWithTemplate(form, params);
    }
    return params.docId ? this.intializeModelWithHistory(form, params) : this.intializeModel(form, params);
  }

  private checkSigning(form: Form): Observable<Form> {
    if (!DocumentEndpoints.Instance.DocumentOptions.CheckCertificateList) {
      return of(form);
    }
    return this.signingFormManagerService.canSign().pipe(
      map((canSign) => {
        if (!canSign) {
          this.setOnlySaveMode(form);
        }
        return form;
      }),
    );
  }

  /** Resolves to what was really done, to "cancel" when the user didn't sign, or to nothing. */
  private async perform(form: Form, action: string): Promise<string | undefined> {
    const steps = actionSteps[action];
    if (!steps) {
      return undefined;
    }
    this.newlySaved.delete(form);
    const isSigned = steps.includes('sign') && (await this.sender.isSigned(form));
    if (steps.includes('save') && !isSigned && !(await this.save(form))) {
      return undefined;
    }
    if (steps.includes('sign')) {
      const signing = isSigned ? 'signed' : await this.sender.sign(form);
      if (signing === 'cancelled') {
        await this.cancelDocCreating(form);
        return 'cancel';
      }
      if (signing !== 'signed') {
        return undefined;
      }
      this.historyService.updateDocument({ docType: form.DocType, id: form.Id });
    }
    const sending = steps.includes('send') ? await this.sender.send(form) : undefined;
    if (sending) {
      this.onConfirmComplete(form, sending === 'sent');
    }
    await this.refreshButtons(form);
    const done = sending === undefined || sending === 'sent' ? action : 'sign_without_send';
    this.last = { action: done, sending };
    return done;
  }

  /** Saves the form's document with its files, unless the form isn't filled in well or the user doesn't agree. */
  private async save(form: Form): Promise<boolean> {
    const document = form.checkValid() ? form.toModel() : undefined;
    if (!document) {
      form.markAsTouched();
      return false;
    }
    form.Loading = true;
    try {
      const isNew = !document.Id;
      const saved = await this.saver.save(form, document, (request) =>
        this.requestDocument(form.DocType, request),
      );
      if (!saved) {
        return false;
      }
      this.setDocumentAfterSubmit(form, { ...saved, id: saved.ownerId ?? saved.id });
      if (isNew) {
        this.newlySaved.add(form);
      }
      await this.upload(form, document.Files ?? []);
      return true;
    } finally {
      form.Loading = false;
    }
  }

  /** Files that the bank didn't take go back to the form; all of them, when their document can't stay without them. */
  private async upload(form: Form, files: readonly File[]): Promise<void> {
    const refused = await this.saver.upload(files, form.Id!);
    if (refused.length > 0) {
      const isDeleted = await this.cancelDocCreating(form);
      form.onAttachmentError(isDeleted ? files : refused.map(({ file }) => file));
      throw ErrorModel.safeCast(refused[0].error).explainUnanswered(
        'Не все файлы дошли до него. Попробуйте ещё раз.',
      );
    }
  }

  /** The old buttons stay when the bank doesn't soon tell which ones follow: the action itself has succeeded. */
  private async refreshButtons(form: Form): Promise<void> {
    if (form.NeedRefreshButtons && form.Id) {
      const reading = this.historyService.getDocument(form.toIdentity()).pipe(timeout(buttonsTime));
      const document = await firstValueIfAny(reading).catch(() => undefined);
      if (document) {
        form.setButtonModel(document.Actions);
      }
    }
  }
}
