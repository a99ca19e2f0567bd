import { inject } from '@angular/core';
import {
  AsyncSubject,
  EMPTY,
  Observable,
  defer,
  filter,
  finalize,
  firstValueFrom,
  map,
  of,
  switchMap,
  throwIfEmpty,
  timeout,
} from 'rxjs';
import { ErrorModel } from '@/core/http';
import { DocumentEndpoints, HistorySettings } from '@/core/settings';
import { escapeHtml } from '@/core/utilities';
import { ModalButtonModel, ModalService } from '@/ui/dialogs';
import { AbstractConfirmationManager } from '../contracts/abstract-confirmation-manager';
import { HistoryBaseService } from '../contracts/history-base-service';
import { SignDocumentService, SigningOutcome } from '../contracts/sign-document-service';
import { SignStatus } from '../kinds/document-status';
import { DocumentType } from '../kinds/document-type';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentService, SavedDocument } from '../service/document-service';
import { DocumentFormModelBase } from './document-form-model-base';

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

/** What the buttons do, step by step. */
const actionSteps: Readonly<Record<string, readonly ('save' | 'sign' | 'send')[]>> = {
  create_new: ['save'],
  save_template: ['save'],
  send_to_signing: ['save'],
  only_save: ['save'],
  only_sign: ['sign'],
  sign_on_client: ['sign'],
  sign_without_send: ['save', 'sign'],
  sign_and_send: ['sign', 'send'],
  save_and_sign: ['save', 'sign', 'send'],
  save_template_and_sign: ['save', 'sign', 'send'],
};

/** Milliseconds in which a second tap counts as the same one. */
const tapTime = 1000;

/** Milliseconds for which the news of a success may wait for the buttons that follow. */
const buttonsTime = 3000;

type Sending = 'sent' | 'refused' | 'forbidden';

/** The bank's answer to somebody who may sign documents but not send them. */
const mayNotSend = 3004;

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
  protected readonly confirmationService = inject(AbstractConfirmationManager);
  protected readonly historyService = inject(HistoryBaseService);
  protected readonly modalService = inject(ModalService);

  /** A document that was saved only to be signed is deleted when the user doesn't sign it. */
  protected readonly UseDeleteOnCancel: boolean = false;

  private callback?: ApplyActionCallback<Form>;
  private lockedUntil = 0;
  /** Forms whose document the running action has saved for the first time. */
  private readonly newlySaved = new WeakSet<Form>();
  /** Forms whose saving or deleting got no answer: the bank may have their document. */
  private readonly unanswered = new WeakSet<Form>();
  /** What forms said whose document has a signature, or may have one, but isn't sent. */
  private readonly signed = new WeakMap<Form, string>();
  /** The document that has a file already. */
  private readonly uploaded = new WeakMap<File, string>();
  /** What the last action came to, for the messages. */
  private last: { action?: string; sending?: Sending } = {};

  /** What to say about a request after the last action. */
  get successOrderMessage(): string | undefined {
    return this.describeLastAction('Заявка', 'а');
  }

  /** What to say about a document after the last action. */
  get successDocumentMessage(): string | undefined {
    return this.describeLastAction('Документ', '');
  }

  /** The user has just read why the document is signed but not sent. */
  get isRefusalExplained(): boolean {
    return this.last.sending === 'refused';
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

  /** Saves the form's document with its files. Ends without a value when the form or the user doesn't agree. */
  submit(form: Form): Observable<Form> {
    return defer(() => this.save(form)).pipe(
      filter((saved) => saved),
      map(() => form),
    );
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
    return this.documentService.saveDocument(kind, this.toBody(document));
  }

  /** The body of a document, which also says that the user has read the bank's warnings. */
  protected toBody(document: DocumentModelBase): object {
    return { ...document.toDto(), ...(document.IgnoreWarnings && { ignoreWarnings: true }) };
  }

  protected setDocumentAfterSubmit(form: Form, { id }: SavedDocument): void {
    form.Id = id === undefined ? undefined : `${id}`;
    this.historyService.updateDocument({ docType: form.DocType, id: form.Id });
  }

  /** Deletes the document that the user didn't want to sign. */
  protected cancelDocCreating(form: Form): Observable<void> {
    return form.Id ? this.documentService.deleteDocumentById(form.Id) : of(undefined);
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

  private async perform(form: Form, action: string): Promise<string | undefined> {
    const steps = actionSteps[action] ?? [];
    this.newlySaved.delete(form);
    const isSigned = steps.includes('sign') && (await this.isSigned(form));
    if (steps.length === 0 || (steps.includes('save') && !isSigned && !(await settle(this.submit(form))))) {
      return undefined;
    }
    if (steps.includes('sign')) {
      const signing = isSigned ? 'signed' : await this.sign(form);
      if (signing !== 'signed') {
        return signing === 'cancelled' ? 'cancel' : undefined;
      }
      this.historyService.updateDocument({ docType: form.DocType, id: form.Id });
    }
    const sending = steps.includes('send') ? await this.send(form) : undefined;
    await this.refreshButtons(form);
    const done = sending === undefined || sending === 'sent' ? action : 'sign_without_send';
    this.last = { action: done, sending };
    return done;
  }

  private async save(form: Form): Promise<boolean> {
    const document = form.checkValid() ? form.toModel() : undefined;
    if (!document) {
      form.markAsTouched();
      return false;
    }
    form.Loading = true;
    try {
      const isNew = !document.Id;
      const saved = await this.saveOnce(form, document);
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

  /** After a save without an answer, looks first whether the bank has the document: then it is saved over. */
  private async saveOnce(form: Form, document: DocumentModelBase): Promise<SavedDocument | undefined> {
    if (this.unanswered.has(form) && !document.Id) {
      document.Id = (await settle(this.documentService.findSaved(document)))?.Id;
    }
    this.unanswered.delete(form);
    try {
      // A request that was dropped, as by a change of the company, may have reached the bank.
      const save = (request: DocumentModelBase) =>
        this.requestDocument(form.DocType, request).pipe(throwIfEmpty(() => new ErrorModel()));
      return await settle(this.confirmationService.handleWarnings(save, document));
    } catch (error) {
      if (ErrorModel.safeCast(error).IsUnanswered) {
        this.unanswered.add(form);
        this.historyService.updateDocument({ docType: form.DocType });
      }
      throw ErrorModel.safeCast(error).explainUnanswered(
        'Неизвестно, сохранён ли документ. Попробуйте ещё раз: второго документа не будет.',
      );
    }
  }

  /** Files that the bank didn't take go back to the form; all of them, when their document can't stay without them. */
  private async upload(form: Form, files: readonly File[]): Promise<void> {
    const id = form.Id!;
    const missing = files.filter((file) => this.uploaded.get(file) !== id);
    const failures = await Promise.all(
      missing.map((file) =>
        settle(this.documentService.addAttachFile(file, id)).then(
          () => void this.uploaded.set(file, id),
          (error) => ({ file, error }),
        ),
      ),
    );
    const refused = failures.filter((failure) => failure !== undefined);
    if (refused.length > 0) {
      const isDeleted = await this.deleteNewlySaved(form);
      form.onAttachmentError(isDeleted ? files : refused.map(({ file }) => file));
      throw ErrorModel.safeCast(refused[0].error).explainUnanswered(
        'Не все файлы дошли до него. Попробуйте ещё раз.',
      );
    }
  }

  /** Whether the form is rid of the document. If the bank keeps it, or may do so, the next save goes into it. */
  private async deleteNewlySaved(form: Form): Promise<boolean> {
    if (!this.UseDeleteOnCancel || !this.newlySaved.has(form)) {
      return false;
    }
    try {
      await settle(this.cancelDocCreating(form));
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

  private async sign(form: Form): Promise<SigningOutcome | undefined> {
    const outcome = await settle(this.signingFormManagerService.openSigning(form));
    if (outcome === 'cancelled') {
      await this.deleteNewlySaved(form);
    } else if (outcome === 'unknown') {
      this.signed.set(form, this.read(form));
    }
    return outcome;
  }

  /** The bank has a signature from an earlier try, on what the form still says: only sending is left. */
  private async isSigned(form: Form): Promise<boolean> {
    const isSame = this.signed.has(form) && this.signed.get(form) === this.read(form);
    const isSigned = isSame && !!(await settle(this.documentService.areSigned(form)));
    if (isSigned) {
      this.signed.delete(form);
    }
    return isSigned;
  }

  private read(form: Form): string {
    return JSON.stringify(form.toModel()?.toDto());
  }

  /** Hands the signed document to the bank. If the bank doesn't take it, the user reads why. */
  private async send(form: Form): Promise<Sending> {
    const { IsSuccess, ErrorModel: error } = await firstValueFrom(this.documentService.sendDocuments(form));
    const isForbidden = error?.ErrorCode === mayNotSend;
    if (error?.IsUnanswered) {
      await this.explain('Банк не ответил', 'Документ подписан. Отправлен ли он, покажет его статус.');
    } else if (!IsSuccess && !isForbidden) {
      await this.explain('Документ подписан, но не отправлен в Банк', error?.ErrorText);
    } else if (isForbidden && DocumentEndpoints.Instance.DocumentOptions.ShowModalErrrorSend) {
      await this.explain('Недостаточно прав', error?.ErrorText);
    }
    if (!IsSuccess) {
      this.signed.set(form, this.read(form));
    }
    this.onConfirmComplete(form, IsSuccess);
    return IsSuccess ? 'sent' : isForbidden ? 'forbidden' : 'refused';
  }

  private explain(title: string, reason?: string): Promise<void> {
    const text = escapeHtml(reason || 'Не удается отправить один или более документов в банк');
    const dialog = this.modalService.showConfirm(title, new ModalButtonModel('Продолжить'), null, text);
    return firstValueFrom(dialog.onDestroy, { defaultValue: undefined });
  }

  /** The old buttons stay when the bank doesn't soon tell which ones follow: the action itself has succeeded. */
  private async refreshButtons(form: Form): Promise<void> {
    if (form.NeedRefreshButtons && form.Id) {
      const reading = this.historyService.getDocument(form.toIdentity()).pipe(timeout(buttonsTime));
      const document = await settle(reading).catch(() => undefined);
      if (document) {
        form.setButtonModel(document.Actions);
      }
    }
  }

  private describeLastAction(subject: string, ending: string): string | undefined {
    const signed = `${subject} успешно подписан${ending}.`;
    switch (this.last.action) {
      case 'only_save':
        return `${subject} сохранен${ending}.`;
      case 'save_and_sign':
        return `${subject} отправлен${ending} в банк.`;
      case 'sign_on_client':
        return signed;
      case 'sign_without_send':
        return this.last.sending === 'forbidden'
          ? `${signed} Недостаточно прав для отправки документа в Банк.`
          : signed;
      default:
        return undefined;
    }
  }
}

/** The stream's value, or undefined when it ends without one. */
function settle<T>(stream: Observable<T>): Promise<T | undefined> {
  return firstValueFrom(stream, { defaultValue: undefined });
}
