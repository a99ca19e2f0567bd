import { inject } from '@angular/core';
import {
  AsyncSubject,
  EMPTY,
  Observable,
  catchError,
  filter,
  finalize,
  forkJoin,
  map,
  merge,
  of,
  tap,
  throwError,
  timeout,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { DocumentEndpoints, HistorySettings } from '@/core/settings';
import { firstValueIfAny } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { CompanyCheck } from '@/user';
import { AbstractConfirmationManager } from '../abstract/abstract-confirmation-manager';
import { HistoryBaseService, StatusWatch } from '../abstract/history-base-service';
import { SignDocumentService } from '../abstract/sign-document-service';
import { ChangeGuard } from '../changes/change-guard';
import { SignStatus } from '../kinds/document-status';
import { DocumentType } from '../kinds/document-type';
import { DocumentModelBase, toNewDocument } from '../models/document-model-base';
import { nameSubject } from '../models/name-document';
import { DocumentService, SavedDocument } from '../service/document-service';
import { saysYes } from './says-yes';
import { DocumentAttacher } from './document-attacher';
import { DocumentFormModelBase } from './document-form-model-base';
import { DocumentSaver } from './document-saver';
import { DocumentSender } from './document-sender';
import { ActionOutcome, ActionStep, FormAction, actionSteps, toFormAction } from './form-actions';
import { LostDocuments } from './lost-documents';
import { OutcomeTeller, documentTexts } from './outcome-teller';

/** Where the first content of a form comes from. Kinds have parameters of their own besides these. */
export interface DocumentFormParams {
  /** A template. */
  templateId?: string;
  /** A document of the history, which is copied or, in edit mode, changed. */
  docId?: string;
  editMode?: boolean;
  /** Nothing is reckoned anew at the bank while the user types. */
  quick?: boolean;
}

/** Milliseconds in which a second tap counts as the same one. */
const tapTime = 1000;

/** Milliseconds for which the news of a success may wait for the buttons that follow. */
const buttonsTime = 3000;

/**
 * What a page of documents works with: `initialize` fills its form, `applyAction` carries out the form's buttons. A
 * kind of document extends it, and overrides only what it has of its own: mostly `fillModel` and `savePath`.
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
  protected readonly confirmationService = inject(AbstractConfirmationManager);
  protected readonly modalService = inject(ModalService);
  protected readonly events = inject(GlobalEventService);
  private readonly companyCheck = inject(CompanyCheck);
  private readonly saver = inject(DocumentSaver);
  private readonly lostDocuments = inject(LostDocuments);
  private readonly attacher = inject(DocumentAttacher);
  private readonly changeGuard = inject(ChangeGuard);
  private readonly sender = inject(DocumentSender);
  private readonly teller = inject(OutcomeTeller);

  /** A document that was saved only to be signed is deleted when the user doesn't sign it. */
  protected readonly UseDeleteOnCancel: boolean = false;
  /** No page adds a missing file later: a document that lacks one is deleted, also when its user has left. */
  protected readonly needsAllFiles: boolean = false;
  /** Where the kind is saved, below the bank's authorised interface, if not at the path that its name gives. */
  protected readonly savePath?: string;
  /** What is special in how a sent document is followed. */
  protected readonly watchOptions: Partial<StatusWatch> = {};

  /** Until when the form's buttons do nothing, by the clock that nobody can set. */
  private lockedUntil = 0;

  /** Fills a new form: from a template, from a document, or as an empty one. */
  initialize(form: Form, params: Params = {} as Params): Observable<Form> {
    form.Loading = true;
    form.IsQuick = !!params.quick;
    const canSign = this.checkSigning();
    const filling = this.fill(form, params);
    if (!params.editMode) {
      this.lostDocuments.prepare(form);
    }
    return filling.pipe(
      // The form doesn't wait for this: most users may sign, and for them nothing changes.
      tap((filled) => canSign.subscribe((can) => can || this.setOnlySaveMode(filled))),
      finalize(() => (form.Loading = false)),
    );
  }

  /** Reads anew what an open form shows besides the user's own words, such as balances. Never fails. */
  refresh(_form: Form): Observable<unknown> {
    return EMPTY;
  }

  /**
   * Carries out a button of the form and tells the user what came of it, failures included. Resolves to the outcome, or
   * to nothing when the action failed or wasn't carried out.
   */
  async applyAndTell(
    form: Form,
    action: FormAction,
    texts = documentTexts,
  ): Promise<ActionOutcome | undefined> {
    try {
      const outcome = await firstValueIfAny(this.applyAction(form, action));
      if (outcome) {
        const sent = (form.IsLeft && texts.sentUnseen) || texts.sent;
        this.teller.tell(outcome, { ...texts, sent });
      }
      return outcome;
    } catch (error) {
      this.modalService.showError(error);
      return undefined;
    }
  }

  /**
   * Carries out a button of the form, and delivers how far the document came. Ends without a value when the form isn't
   * filled in well, the tap was one too many or the user gave up; with `cancelEvent` the last is an outcome too.
   */
  applyAction(form: Form, action: FormAction, cancelEvent = false): Observable<ActionOutcome> {
    return this.act(form, () => this.perform(form, action, actionSteps[action])).pipe(
      filter(({ result }) => cancelEvent || result !== 'cancelled'),
    );
  }

  // Steps for pages that go another way than the buttons. They end as `applyAction` does.

  /** Only saves. Without `handleWarnings` the bank's warnings are failures; with `keepLoading` the form stays busy. */
  submit(form: Form, handleWarnings = true, keepLoading = false): Observable<Form> {
    return this.runAlone([form], async () => {
      const isSaved = await this.save(form, handleWarnings);
      form.Loading = isSaved && keepLoading;
      return isSaved ? { action: 'only_save', result: 'saved' } : undefined;
    }).pipe(map(() => form));
  }

  /** Has the saved document confirmed, with a code if the bank wants one. That stands for signing and sending. */
  confirm(form: Form): Observable<ActionOutcome> {
    return this.runAlone([form], () => this.performUntilSent(form, ['confirm']));
  }

  submitAndConfirm(form: Form): Observable<ActionOutcome> {
    return this.act(form, () => this.performUntilSent(form, ['save', 'confirm']));
  }

  /** Has the saved document confirmed in PayControl, by a push notice or offline, and sends it. */
  confirmPayControl(form: Form, usePush: boolean): Observable<ActionOutcome> {
    return this.runAlone([form], () => this.sendByPayControl(form, usePush));
  }

  submitAndConfirmPayControl(form: Form, usePush: boolean): Observable<ActionOutcome> {
    return this.act(form, async () => {
      const isSaved = await this.save(form);
      return isSaved ? this.sendByPayControl(form, usePush) : undefined;
    });
  }

  /** Hands the signed documents of these forms to the bank. They are "sent" only if it takes them all. */
  sendDocuments(forms: readonly Form[]): Observable<ActionOutcome> {
    return forms.length ? this.runAlone(forms, () => this.send(forms, 'sign_and_send')) : EMPTY;
  }

  /** From now on the bank deletes at once the files that the user removes from the form. */
  subscriberForDeleteAttach(form: Form): void {
    form.OnDeleteAttach.subscribe(
      (attachment) =>
        void this.attacher.delete(form, attachment).catch((error) => this.modalService.showError(error)),
    );
  }

  // What kinds say

  /** Loads the products, settings and lists that the form needs, and makes its fields with them. */
  protected fillModel(form: Form, _params: Params): Observable<Form> {
    return of(form);
  }

  /** Fills the form of a new document. */
  protected initializeModel(form: Form, params: Params): Observable<Form> {
    return this.fillModel(form, params);
  }

  protected initializeModelWithTemplate(_form: Form, _params: Params): Observable<Form> {
    return throwError(() => ErrorModel.notFound('Шаблон не найден'));
  }

  /** Hands the form's `fromModel` the document itself in edit mode, otherwise a copy without its id and files. */
  protected initializeModelWithHistory(form: Form, params: Params): Observable<Form> {
    return forkJoin([this.fillModel(form, params), this.findDocument(form, params)]).pipe(
      map(([filled, found]) => {
        if (!found) {
          throw ErrorModel.notFound('Документ не найден');
        }
        const seen = params.editMode ? found.toDto() : undefined;
        const document = params.editMode ? found : toNewDocument(found);
        filled.setAttachments(params.editMode ? found.Attachments : []);
        filled.fromModel(document);
        filled.Id = document.Id;
        filled.stored.seen = seen;
        return filled;
      }),
    );
  }

  /** The document of the history that the form is filled from. */
  protected findDocument(form: Form, params: Params): Observable<DocumentModelBase | undefined> {
    return this.historyService.getDocument(form.toIdentity(params.docId), false);
  }

  protected requestDocument(kind: DocumentType, document: DocumentModelBase): Observable<SavedDocument> {
    // Said here, so that it holds for kinds that write a body of their own.
    const body = { ...document.toDto(), ...(document.IgnoreWarnings && { ignoreWarnings: true }) };
    return this.savePath
      ? this.documentService.saveDocumentWithUrl(body, this.savePath)
      : this.documentService.saveDocument(kind, body);
  }

  protected requestUpload(file: File, documentId: string): Observable<unknown> {
    return this.documentService.addAttachFile(file, documentId);
  }

  protected setDocumentAfterSubmit(form: Form, { id }: SavedDocument): void {
    form.Id = id === undefined ? undefined : `${id}`;
    this.historyService.updateDocument({ docType: form.DocType, id: form.Id });
  }

  /** Sends what belongs to a document and needs its id. When this fails, nothing is signed. */
  protected async completeDocument(_form: Form, _document: DocumentModelBase): Promise<void> {}

  /**
   * Deletes an earlier try of a kind that can't be saved over, before the next one is saved. One that the bank refuses
   * to delete is gone already, or signed, and is no reason to stop. Without an answer, the next save looks whether it is.
   */
  protected deleteEarlier(document: DocumentModelBase): Observable<unknown> {
    const forget = () => (document.Id = undefined);
    const deletion = document.Id ? this.documentService.deleteDocumentById(document.Id) : of(undefined);
    return deletion.pipe(
      catchError((error: unknown) =>
        ErrorModel.safeCast(error).IsUnanswered ? throwError(() => error) : of(undefined),
      ),
      tap({ next: forget, error: forget }),
    );
  }

  /** Whether the form is rid of a document that was saved only to be signed or sent. */
  protected async cancelDocCreating(form: Form): Promise<boolean> {
    return this.UseDeleteOnCancel && form.saves.haveMade(form.Id) && this.saver.delete(form);
  }

  /** The document is where it was to go. Its further way shows in the history, and the user hears if it is declined. */
  protected onConfirmComplete(form: Form, isSent: boolean): void {
    const end = this.historyService.checkStatusChange({
      docIdentity: form.toIdentity(),
      checkBalance: true,
      ...(isSent ? this.watchOptions : { endSignStatus: [SignStatus.signed, SignStatus.partial_signed] }),
    });
    if (isSent) {
      this.teller.tellRefusal(end);
    }
    if (HistorySettings.Instance.HistoryList.OnSendAfterSign) {
      this.historyService.updateDocument({ docType: form.DocType });
    }
  }

  /** Leaves the buttons that need no signature. */
  protected setOnlySaveMode(form: Form): void {
    const remaining = form.ButtonModels.filter(({ Action }) => {
      const action = toFormAction(Action);
      return action && !actionSteps[action].includes('sign');
    });
    if (remaining.length > 0) {
      form.ButtonModels = remaining;
    } else {
      form.setButtonModel(DocumentEndpoints.Instance.DocumentOptions.BtnActionsCanNotSign);
    }
  }

  // How it is done

  /** Runs what a tap asks for; the second tap of a double one asks for nothing. */
  protected act(form: Form, run: () => Promise<ActionOutcome | undefined>): Observable<ActionOutcome> {
    if (form.ActionRunning || performance.now() < this.lockedUntil) {
      return EMPTY;
    }
    this.lockedUntil = performance.now() + tapTime;
    return this.runAlone([form], run);
  }

  /** Steps that count only when the document has gone out: a user who gives up leaves no outcome. */
  protected async performUntilSent(
    form: Form,
    steps: readonly ActionStep[],
  ): Promise<ActionOutcome | undefined> {
    const outcome = await this.perform(form, 'send', steps);
    if (outcome?.result === 'unsigned') {
      this.teller.tell(outcome);
    }
    return outcome?.result === 'sent' ? outcome : undefined;
  }

  private fill(form: Form, params: Params): Observable<Form> {
    if (params.templateId) {
      return this.initializeModelWithTemplate(form, params);
    }
    return params.docId ? this.initializeModelWithHistory(form, params) : this.initializeModel(form, params);
  }

  /** Asks at once whether the user may sign at all. */
  private checkSigning(): Observable<boolean> {
    return DocumentEndpoints.Instance.DocumentOptions.CheckCertificateList
      ? this.signingFormManagerService.canSign()
      : EMPTY;
  }

  /** Runs one action of a form at a time, and to its end. What goes wrong is told here when nobody listens any more. */
  private runAlone(
    forms: readonly Form[],
    run: () => Promise<ActionOutcome | undefined>,
  ): Observable<ActionOutcome> {
    if (forms.some((form) => form.ActionRunning)) {
      return EMPTY;
    }
    forms.forEach((form) => (form.ActionRunning = true));
    const heard = new AsyncSubject<ActionOutcome>();
    const end = (outcome?: ActionOutcome) => {
      if (outcome?.refusal && !heard.observed) {
        this.teller.tell(outcome);
      }
      if (outcome) {
        heard.next(outcome);
      }
      heard.complete();
    };
    const fail = (error: unknown) =>
      heard.observed ? heard.error(error) : this.modalService.showError(error);
    run()
      .then((outcome) => {
        // Without an answer nobody knows how it ended.
        if (outcome && !outcome.refusal?.IsUnanswered) {
          forms.forEach((form) => this.lostDocuments.settle(form));
        }
        return outcome;
      })
      .finally(() => {
        for (const form of forms) {
          form.ActionRunning = false;
          this.lostDocuments.endAction(form);
          void this.attacher.moveUploaded(form);
        }
      })
      .then(end, fail);
    return heard.asObservable();
  }

  private async perform(
    form: Form,
    action: FormAction,
    steps: readonly ActionStep[],
  ): Promise<ActionOutcome | undefined> {
    const isSigned = steps.includes('sign') && (await this.sender.isSigned(form));
    // Only what the bank has can be signed or confirmed, and only as the user has changed it.
    const isChanged = form.Initialized && form.Form.dirty;
    const needsSave = steps.includes('save') || !form.Id || isChanged;
    if (needsSave && !isSigned && !(await this.save(form))) {
      return undefined;
    }
    let outcome: ActionOutcome = { action, result: 'saved' };
    const unsigned: ActionOutcome = { action, result: 'unsigned', place: form.place };
    if (form.IsLeft && !isSigned && (steps.includes('sign') || steps.includes('confirm'))) {
      // By now the user may be at another document, and would take the dialog for that one's.
      return unsigned;
    }
    if (steps.includes('confirm')) {
      const confirmation = this.confirmationService.openConfirm(
        form.Id!,
        form.toRequisites(),
        true,
        form.Title,
      );
      if (!(await saysYes(confirmation))) {
        return { action, result: 'cancelled' };
      }
      this.onConfirmComplete(form, true);
      outcome = { action, result: 'sent' };
    }
    if (steps.includes('sign')) {
      const signing = isSigned ? 'signed' : await this.sender.sign(form);
      if (signing === 'left') {
        return unsigned;
      }
      if (signing === 'cancelled') {
        await this.cancelDocCreating(form);
        return { action, result: 'cancelled' };
      }
      if (signing !== 'signed') {
        return undefined;
      }
      this.historyService.updateDocument({ docType: form.DocType, id: form.Id });
      outcome = { action, result: 'signed' };
    }
    if (steps.includes('send')) {
      outcome = await this.send([form], action);
    }
    await this.refreshButtons(form);
    return outcome;
  }

  private async sendByPayControl(form: Form, usePush: boolean): Promise<ActionOutcome | undefined> {
    const document = form.toModel();
    const isConfirmed =
      document && (await saysYes(this.confirmationService.confirmPayControl(document, usePush)));
    return isConfirmed ? this.send([form], 'send') : undefined;
  }

  private async send(forms: readonly Form[], action: FormAction): Promise<ActionOutcome> {
    const refusal = await this.sender.send(forms);
    forms.forEach((form) => this.onConfirmComplete(form, !refusal));
    return refusal ? { action, result: 'unsent', refusal } : { action, result: 'sent' };
  }

  /** Saves the form's document with its files, unless the form isn't filled in well or the user doesn't agree. */
  private async save(form: Form, handleWarnings = true): Promise<boolean> {
    const document = form.checkValid() ? form.toModel() : undefined;
    if (!document) {
      form.markAsTouched();
      return false;
    }
    await this.attacher.requireReadable(form, document.Files ?? []);
    const session = merge(this.events.onUnauthorize(), this.events.onEndSession()).subscribe(() =>
      form.leave(),
    );
    form.Loading = true;
    try {
      await this.companyCheck.requireSame();
      return await this.store(form, document, handleWarnings);
    } finally {
      session.unsubscribe();
      form.Loading = false;
    }
  }

  private async store(form: Form, document: DocumentModelBase, handleWarnings: boolean): Promise<boolean> {
    try {
      const read = (options?: { isQuiet: boolean }) =>
        this.documentService.getDocumentByIds(form, options).pipe(map(([now]) => now));
      // Until the save has succeeded, a colleague's change is news to who signs, also if the user accepts its loss.
      const known = { seen: form.stored.seen };
      if (document.Id && !(await this.changeGuard.mayOverwrite(known, document, read))) {
        return false;
      }
      // First, so that a refusal leaves the document as it was.
      await this.attacher.deleteRemoved(form);
      const request = (accepted: DocumentModelBase) => this.requestDocument(form.DocType, accepted);
      const saved = await this.saver.save(form, document, request, handleWarnings);
      if (!saved) {
        return false;
      }
      if (form.Initialized) {
        form.Form.markAsPristine();
      }
      this.setDocumentAfterSubmit(form, { ...saved, id: saved.ownerId ?? saved.id });
      form.stored.seen = undefined;
      await this.completeDocument(form, document);
      this.changeGuard.rememberSaved(form.stored, () => read({ isQuiet: true }));
      await this.upload(form, document.Files ?? []);
      return true;
    } catch (error) {
      if (document.Id && (await this.saver.offerNewDocument(form, error))) {
        return await this.save(form, handleWarnings);
      }
      throw form.IsLeft
        ? ErrorModel.safeCast(error).nameRefused(nameSubject(document).join(', '), 'Не сохранено')
        : error;
    }
  }

  /** Files that the bank didn't take go back to the form; all of them, when their document can't stay without them. */
  private async upload(form: Form, files: readonly File[]): Promise<void> {
    const refused = await this.attacher.upload(form, files, (file) => this.requestUpload(file, form.Id!));
    if (refused.length > 0) {
      const isKept = form.IsLeft && !this.needsAllFiles;
      const isDeleted = !isKept && (await this.cancelDocCreating(form));
      form.onAttachmentError(isDeleted ? files : refused.map(({ file }) => file));
      const failure = ErrorModel.safeCast(refused[0].error);
      failure.ErrorText ||= 'Ошибка при загрузке вложений.';
      if (!form.IsLeft) {
        throw failure.explainUnanswered('Не все файлы дошли до него. Попробуйте ещё раз.');
      }
      this.lostDocuments.settle(form);
      const { ErrorText: reason } = failure.explainUnanswered('Банк не ответил.');
      const end = isDeleted ? 'без них не отправлен' : `сохранён. Проверьте его файлы ${form.place}`;
      throw Object.assign(failure, {
        ErrorTitle: 'Не все файлы дошли до банка',
        ErrorText: `Документ, форму которого Вы закрыли, ${end}. ${reason}`,
      });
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
