import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { AsyncSubject, EMPTY, Observable, catchError, firstValueFrom } from 'rxjs';
import { FileShareService } from '@/core/files';
import { ErrorModel } from '@/core/http';
import { ApiPaths, DocumentEndpoints } from '@/core/settings';
import { asList, escapeHtml, firstValueIfAny } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { HistoryBaseService } from '../abstract/history-base-service';
import { SignDocumentService } from '../abstract/sign-document-service';
import { ChangeGuard, findShown } from '../changes/change-guard';
import { LostDocuments } from '../forms/lost-documents';
import { OutcomeTeller } from '../forms/outcome-teller';
import { DocumentReference } from '../kinds/document-identity';
import type { RoutedDocument } from '../models/document-kinds';
import { RecalledDocument } from '../recall/cancel-document-modal';
import { RecallReceipts } from '../recall/recall-receipts';
import { RecallService } from '../recall/recall-service';
import type { RecalledPayroll } from '../recall/salary-cancel-confirm-page';
import { DocumentDeclinedError } from '../service/document-declined-error';
import { DocumentService } from '../service/document-service';
import { MissingSignaturesError } from '../service/missing-signatures-error';
import { ActionRunner, awaitDeletion } from './action-runner';
import { openDocumentPage } from './document-page';
import { FormMode, getPaymentParams, paymentOrderPage } from './document-routes';
import { SigningRun, describeShortfall } from './signing-run';

type Documents = DocumentReference | readonly DocumentReference[];

/** A line of a statement. */
export interface PaidLine {
  readonly Id: string;
  readonly Amount: number;
  readonly Counterparty: { readonly AccountNumber: string };
}

/** Questions about more documents than this don't name them. */
const mostNames = 7;
const deletionUnanswered = 'Неизвестно, удалено ли выбранное. Если оно осталось, удалите его ещё раз.';

/**
 * What can be done with documents outside their forms: from lists, details and menus. Each action starts at once and
 * says itself how it ended. Its stream delivers once when it was done, and ends without a value when it wasn't.
 */
@Injectable({ providedIn: 'root' })
export class DocumentActionService {
  private readonly documentService = inject(DocumentService);
  private readonly historyService = inject(HistoryBaseService);
  private readonly signDocumentService = inject(SignDocumentService);
  private readonly signingRun = inject(SigningRun);
  private readonly changeGuard = inject(ChangeGuard);
  private readonly recallService = inject(RecallService);
  private readonly recallReceipts = inject(RecallReceipts);
  private readonly runner = inject(ActionRunner);
  private readonly teller = inject(OutcomeTeller);
  private readonly lostDocuments = inject(LostDocuments);
  private readonly modalService = inject(ModalService);
  private readonly fileShareService = inject(FileShareService);
  private readonly navigation = inject(NavController);

  // Opening

  toDetailDocument(document: DocumentReference): void {
    openDocumentPage(this.navigation, document);
  }

  /** A new form, filled like the document. */
  toRepeatTransfer(document: DocumentReference): Observable<void> {
    return this.openForm(document, 'repeat');
  }

  /** The form that changes the document. */
  toUpdateDocument(document: DocumentReference): Observable<void> {
    return this.openForm(document, 'update');
  }

  /** A payment to the other side of a statement's line. The bank may have given its id to another line, too. */
  toOppositeTransfer({ Id, Amount, Counterparty }: PaidLine): void {
    void this.navigation.navigateForward(['/cabinet/operations/payment-order-rub/opposite', Id], {
      queryParams: { lineAccount: Counterparty.AccountNumber, lineAmount: Amount },
    });
  }

  /** A new template, filled like the document or like a line of a statement. */
  createTemplateByDocId(document?: DocumentReference, lineId?: string): Observable<void> {
    return this.runner.open(async () => {
      const source = document
        ? this.historyService.getDocument(document)
        : this.historyService.getStatementDocumentById(lineId ?? '');
      const found = await firstValueFrom<RoutedDocument | undefined>(source);
      if (!found) {
        return undefined;
      }
      if (found.DocType !== 'doc_platpor') {
        throw ErrorModel.create('Невозможно создать шаблон используя данный документ.');
      }
      const page = `/cabinet/template/create/${paymentOrderPage(found.CorrType)}`;
      return {
        route: [page, document?.Id ?? lineId ?? ''],
        queryParams: document ? undefined : { transmode: true },
      };
    });
  }

  // Signing and sending

  signDocument(documents: Documents): Observable<void> {
    return this.runner.run(() => this.sign(documents, false));
  }

  signAndSendDocument(documents: Documents): Observable<void> {
    return this.runner.run(() => this.sign(documents, true));
  }

  /** Removes the user's own signature. */
  deleteSignDocument(document: DocumentReference): Observable<void> {
    return this.runner.run(async () => {
      const outcome = await firstValueFrom(
        this.signDocumentService.openSigning(document, { deleteSignature: true }),
      );
      if (outcome !== 'cancelled') {
        this.historyService.toDocumentListChange();
      }
      if (outcome === 'left') {
        this.modalService.showAttention('Вы ушли со страницы, не удалив подпись.');
      }
      if (outcome !== 'signed') {
        return false;
      }
      this.modalService.showSuccess('Подпись успешно удалена.');
      return true;
    });
  }

  /** Hands a signed document to the bank. */
  sendDocument(document: DocumentReference, text = 'Документ отправлен в обработку.'): Observable<void> {
    return this.runner.run(async () => {
      await this.refreshOnFailure(firstValueIfAny(this.changeGuard.readUnchanged(document)));
      const result = await firstValueFrom(this.documentService.sendDocuments(document));
      if (!result.IsSuccess) {
        this.historyService.updateDocument({ id: document.Id });
        throw result.ErrorModel!;
      }
      this.lostDocuments.settle(document);
      this.modalService.showSuccess(text);
      this.historyService.updateDocument({ id: document.Id });
      this.teller.tellRefusal(
        this.historyService.checkStatusChange({ docIdentity: document, checkBalance: true }),
      );
      return true;
    });
  }

  /** Asks the bank not to carry out a document that was sent. */
  cancelDocument(document: RecalledDocument): Observable<void> {
    return this.runner.run(() => this.recall(document, this.recallService.recall(document)));
  }

  /** Asks the bank not to pay out a payroll that was sent. */
  cancelSalaryDocument(payroll: RecalledPayroll): Observable<void> {
    return this.runner.run(() => this.recall(payroll, this.recallService.recallPayroll(payroll)));
  }

  /** Shows the request with which a document was recalled. */
  showCancelDocument(document: RecalledDocument): Observable<void> {
    return this.runner.run(() => this.recallReceipts.show(document));
  }

  // Deleting

  deleteDocument(id: string, name = ''): Observable<void> {
    const title = escapeHtml(name.trim());
    return this.runner.run(async () => {
      const question = `Вы действительно хотите удалить документ${title && ` "${title}"`}?`;
      if (!(await this.runner.askToDelete('Удаление документа', question))) {
        return false;
      }
      const texts = { refused: 'Документ не удален', unanswered: deletionUnanswered, name: title };
      await this.refreshOnFailure(awaitDeletion(this.historyService.deleteDocument(id), texts));
      this.modalService.showSuccess(`Документ${title && ` ${title}`} удален.`);
      return true;
    });
  }

  deleteDocuments(ids: readonly string[], names: readonly string[] = []): Observable<void> {
    if (ids.length === 1) {
      return this.deleteDocument(ids[0], names[0]);
    }
    const list = names.map((name) => name.trim() && ` "${escapeHtml(name.trim())}"`).join(',');
    const isListed = names.length <= mostNames;
    return this.runner.run(async () => {
      const question = isListed
        ? `Вы действительно хотите удалить документы${list}?`
        : 'Вы действительно хотите удалить выбранные документы?';
      if (!(await this.runner.askToDelete('Удаление документов', question))) {
        return false;
      }
      const texts = { refused: 'Документы не удалены', unanswered: deletionUnanswered };
      await this.refreshOnFailure(awaitDeletion(this.historyService.deleteDocuments(ids), texts));
      this.modalService.showSuccess(isListed ? `Документы${list} удалены.` : 'Выбранные документы удалены');
      return true;
    });
  }

  /** Deletes without a question and without a word, even when it fails. */
  deleteDocumentWithoutInfo(id: string): Observable<void> {
    const done = new AsyncSubject<void>();
    this.historyService
      .deleteDocument(id)
      .pipe(catchError(() => EMPTY))
      .subscribe(done);
    return done.asObservable();
  }

  // Printing

  /** Hands the user the print form of documents as a file. */
  printDocument(ids: string | readonly string[], format = 'pdf'): void {
    const list = asList(ids).join(',');
    const url = `${DocumentEndpoints.Instance.EndPoints.PrintDocument}${format}?doc_ids=${list}`;
    void this.fileShareService.exportUrlFile(url, `doc_ids_${list}.${format}`);
  }

  /** The print form of a client's request. */
  printForm(id: string): void {
    const url = `${ApiPaths.ClientRestPath}velk/client_request/print_form?id=${encodeURIComponent(id)}`;
    void this.fileShareService.exportUrlFile(url, `doc_ids_${id}.pdf`);
  }

  /** What the bank refuses was mostly changed meanwhile: pages show then what it has now. */
  private async refreshOnFailure<T>(answer: Promise<T>): Promise<T> {
    try {
      return await answer;
    } catch (error) {
      this.historyService.toDocumentListChange();
      throw error;
    }
  }

  private openForm(document: DocumentReference, mode: FormMode): Observable<void> {
    return this.runner.open(async () => {
      const found = await firstValueFrom(this.historyService.getDocument(document));
      return { route: found && getPaymentParams(found, mode) };
    });
  }

  private async sign(documents: Documents, send: boolean): Promise<boolean> {
    const report = await this.signingRun.start(documents, { send });
    const { total, signed, sent, waiting, refusal, outcome } = report;
    if (signed.length > 0 || outcome === 'unknown') {
      this.historyService.toDocumentListChange();
    }
    if (signed.length === 0) {
      if (outcome === 'left') {
        const what = total > 1 ? 'документы' : 'документ';
        this.modalService.showAttention(`Вы ушли со страницы, не подписав ${what}.`);
      }
      return false;
    }
    if (!refusal?.IsUnanswered) {
      signed.forEach((document) => this.lostDocuments.settle(document));
    }
    sent.forEach((document) => this.watch(document, total === 1));
    if ((send ? sent : signed).length === total) {
      const [subject, ending] = total > 1 ? ['Документы', 'ы'] : ['Документ', ''];
      const sending = send ? ` и отправлен${ending} в банк` : '';
      this.modalService.showSuccess(`${subject} успешно подписан${ending}${sending}.`);
      return true;
    }
    if (waiting.length === total) {
      this.modalService.showSuccess(new MissingSignaturesError(waiting).ErrorText);
    } else if (total === 1) {
      const hasOwnTitle = refusal?.IsUnanswered || refusal instanceof DocumentDeclinedError;
      const title = hasOwnTitle ? undefined : 'Документ подписан, но не отправлен в банк';
      this.modalService.showError(refusal, title);
    } else {
      this.modalService.showAttention(describeShortfall(report, send));
    }
    return false;
  }

  /** Follows a sent document. Of a single one the user hears how it ended, of several only if one is declined. */
  private watch(document: DocumentReference, isSingle: boolean): void {
    const endStatus = isSingle && document.DocType === 'mail2bank' ? (['send'] as const) : undefined;
    const end = this.historyService.checkStatusChange({
      docIdentity: document,
      checkBalance: true,
      endStatus,
    });
    if (isSingle) {
      this.teller.tellEnd(end);
    } else {
      this.teller.tellRefusal(end);
    }
  }

  /** Follows the document and the request to recall it: the bank may still decline the request. */
  private async recall(
    document: DocumentReference,
    asking: Promise<DocumentReference | undefined>,
  ): Promise<boolean> {
    const request = await asking;
    if (!request) {
      return false;
    }
    this.modalService.showSuccess('Запрос успешно отправлен');
    this.historyService.toDocumentListChange();
    this.historyService.checkStatusChange({ docIdentity: document, checkBalance: true });
    this.teller.tellRefusal(
      this.historyService.checkStatusChange({ docIdentity: request, untilDecided: true }),
      'Банк отклонил запрос на отзыв',
      findShown(document),
    );
    return true;
  }
}
