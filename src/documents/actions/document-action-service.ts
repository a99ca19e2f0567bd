import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular';
import { AsyncSubject, Observable, firstValueFrom, throwIfEmpty } from 'rxjs';
import { FileShareService } from '@/core/files';
import { ErrorModel } from '@/core/http';
import { ApiPaths, DocumentEndpoints } from '@/core/settings';
import { asList, escapeHtml, firstValueIfAny } from '@/core/utilities';
import { ModalButtonModel, ModalService } from '@/ui/dialogs';
import { HistoryBaseService } from '../contracts/history-base-service';
import { SignDocumentService } from '../contracts/sign-document-service';
import { DocumentReference } from '../kinds/document-identity';
import { RecalledDocument } from '../recall/cancel-document-modal';
import { RecallService } from '../recall/recall-service';
import { DocumentService } from '../service/document-service';
import { FormMode, RoutedDocument, getPaymentParams, paymentOrderPage } from './document-routes';
import { SigningRun, describeShortfall } from './signing-run';

type Documents = DocumentReference | readonly DocumentReference[];

/** Questions about more documents than this don't name them. */
const mostNames = 7;

/**
 * What can be done with documents outside their forms: from lists, details and menus. Each action starts at once and
 * says itself how it ended. Its stream delivers once when it was done, and ends without a value when it wasn't.
 */
@Injectable({ providedIn: 'root' })
export class DocumentActionService {
  private readonly documentService = inject(DocumentService);
  private readonly historyService = inject(HistoryBaseService);
  private readonly signingService = inject(SignDocumentService);
  private readonly signingRun = inject(SigningRun);
  private readonly recallService = inject(RecallService);
  private readonly modalService = inject(ModalService);
  private readonly fileShareService = inject(FileShareService);
  private readonly navigation = inject(NavController);

  // Opening

  /** The document's page, or that of a line of a statement; it gets what is known so far and shows it at once. */
  toDetailDocument(document: DocumentReference): void {
    const { DocModule, DocType, Id = '' } = document;
    const page = DocModule && DocType ? ['document-info', DocModule, DocType] : ['statement-info'];
    void this.navigation.navigateForward(['/cabinet/documents', ...page, Id], { info: document });
  }

  /** A new form, filled like the document. */
  toRepeatTransfer(document: DocumentReference): Observable<void> {
    return this.openForm(document, 'repeat');
  }

  /** The form that changes the document. */
  toUpdateDocument(document: DocumentReference): Observable<void> {
    return this.openForm(document, 'update');
  }

  /** A payment to whom the money of a statement's line came from. */
  toOppositeTransfer({ Id }: { Id: string }): void {
    this.open(['/cabinet/operations/payment-order-rub/opposite', Id]);
  }

  /** A new template, filled like the document or like a line of a statement. */
  createTemplateByDocId(document?: DocumentReference, lineId?: string): Observable<void> {
    return this.run(async () => {
      const source = document
        ? this.historyService.getDocument(document)
        : this.historyService.getStatementDocumentById(lineId ?? '');
      const found = (await firstValueFrom(source)) as RoutedDocument | undefined;
      if (!found) {
        return false;
      }
      if (found.DocType !== 'doc_platpor') {
        throw ErrorModel.create('Невозможно создать шаблон используя данный документ.');
      }
      const page = `/cabinet/template/create/${paymentOrderPage(found.CorrType)}`;
      this.open([page, document?.Id ?? lineId ?? ''], document ? undefined : { transmode: true });
      return true;
    });
  }

  // Signing and sending

  signDocument(documents: Documents): Observable<void> {
    return this.run(() => this.sign(documents, false));
  }

  signAndSendDocument(documents: Documents): Observable<void> {
    return this.run(() => this.sign(documents, true));
  }

  /** Removes the user's own signature. */
  deleteSignDocument(document: DocumentReference): Observable<void> {
    return this.run(async () => {
      const outcome = await firstValueFrom(
        this.signingService.openSigning(document, { deleteSignature: true }),
      );
      if (outcome !== 'signed') {
        return false;
      }
      this.modalService.showSuccess('Подпись успешно удалена.');
      this.historyService.toDocumentListChange();
      return true;
    });
  }

  /** Hands a signed document to the bank. */
  sendDocument(document: DocumentReference, text = 'Документ отправлен в обработку.'): Observable<void> {
    return this.run(async () => {
      const result = await firstValueFrom(this.documentService.sendDocuments(document));
      if (!result.IsSuccess) {
        throw result.ErrorModel;
      }
      this.modalService.showSuccess(text);
      this.historyService.updateDocument({ id: document.Id });
      this.historyService.checkStatusChange({ docIdentity: document, checkBalance: true });
      return true;
    });
  }

  /** Asks the bank not to carry out a document that was sent. */
  cancelDocument(document: RecalledDocument): Observable<void> {
    return this.run(async () => {
      if (!(await this.recallService.recall(document))) {
        return false;
      }
      this.modalService.showSuccess('Запрос успешно отправлен');
      this.historyService.toDocumentListChange();
      this.historyService.checkStatusChange({ docIdentity: document, checkBalance: true });
      return true;
    });
  }

  // Deleting

  deleteDocument(id: string, name = ''): Observable<void> {
    const title = escapeHtml(name.trim());
    return this.run(async () => {
      const question = `Вы действительно хотите удалить документ${title && ` "${title}"`}?`;
      if (!(await this.askToDelete('Удаление документа', question))) {
        return false;
      }
      await firstValueFrom(this.historyService.deleteDocument(id).pipe(failWithoutAnswer));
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
    return this.run(async () => {
      const question = isListed
        ? `Вы действительно хотите удалить документы${list}?`
        : 'Вы действительно хотите удалить выбранные документы?';
      if (!(await this.askToDelete('Удаление документов', question))) {
        return false;
      }
      await firstValueFrom(this.historyService.deleteDocuments(ids).pipe(failWithoutAnswer));
      this.modalService.showSuccess(isListed ? `Документы${list} удалены.` : 'Выбранные документы удалены');
      return true;
    });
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

  private openForm(document: DocumentReference, mode: FormMode): Observable<void> {
    return this.run(async () => {
      const found = await firstValueFrom(this.historyService.getDocument(document));
      const route = found && getPaymentParams(found, mode);
      if (route) {
        this.open(route);
      }
      return !!route;
    });
  }

  private async sign(documents: Documents, send: boolean): Promise<boolean> {
    const report = await this.signingRun.start(documents, { send });
    const { total, signed, sent, refusal } = report;
    if (signed.length === 0) {
      return false;
    }
    this.historyService.toDocumentListChange();
    sent.forEach((document) => this.watch(document, total === 1));
    if ((send ? sent : signed).length === total) {
      const [subject, ending] = total > 1 ? ['Документы', 'ы'] : ['Документ', ''];
      const sending = send ? ` и отправлен${ending} в банк` : '';
      this.modalService.showSuccess(`${subject} успешно подписан${ending}${sending}.`);
      return true;
    }
    if (total === 1) {
      const title = refusal?.IsUnanswered ? undefined : 'Документ подписан, но не отправлен в банк';
      this.modalService.showError(refusal, title);
    } else {
      this.modalService.showAttention(describeShortfall(report, send));
    }
    return false;
  }

  /** Follows a sent document. Of a single one the user hears how it ended. */
  private watch(document: DocumentReference, isSingle: boolean): void {
    const endStatus = isSingle && document.DocType === 'mail2bank' ? (['send'] as const) : undefined;
    const end = this.historyService.checkStatusChange({
      docIdentity: document,
      checkBalance: true,
      endStatus,
    });
    if (isSingle) {
      // It comes when the user is at something else, whose message they must be able to read.
      end.subscribe(({ Status }) =>
        this.modalService.showInTurn(() =>
          this.modalService.showSuccess(`Документ ${escapeHtml(Status?.StatusCaption ?? '')}`),
        ),
      );
    }
  }

  private async askToDelete(title: string, question: string): Promise<boolean> {
    let agrees = false;
    const agree = new ModalButtonModel('Да, удалить', () => (agrees = true));
    const dialog = this.modalService.showConfirm(title, agree, new ModalButtonModel('Отмена'), question);
    await firstValueIfAny(dialog.onDestroy);
    return agrees;
  }

  private open(route: string[], queryParams?: object): void {
    void this.navigation.navigateForward(route, { queryParams });
  }

  private run(action: () => Promise<boolean>): Observable<void> {
    const done = new AsyncSubject<void>();
    action()
      .then((isDone) => {
        if (isDone) {
          done.next();
        }
      })
      .catch((error) => void this.modalService.showError(error))
      .finally(() => done.complete());
    return done.asObservable();
  }
}

/** A request that was dropped, as by a change of the company, may or may not have reached the bank. */
function failWithoutAnswer(deletion: Observable<void>): Observable<void> {
  return deletion.pipe(
    throwIfEmpty(() => new ErrorModel().explainUnanswered('Удалено ли выбранное, покажет история операций.')),
  );
}
