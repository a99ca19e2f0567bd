import { Injectable, Type, inject } from '@angular/core';
import { firstValueFrom, merge, timeout } from 'rxjs';
import { ErrorModel, OperationResult } from '@/core/http';
import { DateUtils, asList, firstValueIfAny, ifItComes, ifItComesSoon } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { HistoryBaseService } from '../abstract/history-base-service';
import { SignDocumentService, SigningOutcome } from '../abstract/sign-document-service';
import { isSendingForbidden } from '../forms/form-actions';
import { DocumentIdentity, DocumentReference } from '../kinds/document-identity';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentRevokeRequest } from '../models/document-revoke-request';
import { DocumentService } from '../service/document-service';
import { MissingSignaturesError } from '../service/missing-signatures-error';
import { CancelDocumentModal, RecalledDocument } from './cancel-document-modal';
import { RecallDialogBase } from './recall-dialog-base';
import type { RecalledPayroll } from './salary-cancel-confirm-page';

/** How long the bank works on a document at most: it may be dated a month ahead. */
const daysInWork = 31;

/**
 * Milliseconds after which a recall goes on without the list of earlier requests. It is worth a wait: a colleague's
 * request that is missed gets a second one beside it, and neither may get all signatures.
 */
const patience = 15_000;

/** A request that the bank keeps: a new one, or one that was there already. */
interface StoredRequest {
  readonly identity: DocumentIdentity;
  /** How its sending ended, if it had all its signatures already. */
  readonly sending?: OperationResult;
}

/** Recalls documents that the bank hasn't finished with: with a request that the user signs like any other. */
@Injectable({ providedIn: 'root' })
export class RecallService {
  private readonly modalService = inject(ModalService);
  private readonly documentService = inject(DocumentService);
  private readonly historyService = inject(HistoryBaseService);
  private readonly signDocumentService = inject(SignDocumentService);
  /** Documents whose recall got no answer: the bank may have the request. */
  private readonly unanswered = new Set<string>();

  /** Resolves to the request when the bank has it signed, and to nothing when the user gave up. */
  recall(document: RecalledDocument): Promise<DocumentIdentity | undefined> {
    return this.refreshOnFailure(this.askAndSend(CancelDocumentModal, document));
  }

  /** Recalls a payroll, which has a dialog of its own. */
  async recallPayroll(payroll: RecalledPayroll): Promise<DocumentIdentity | undefined> {
    const { SalaryCancelConfirmPage } = await import('./salary-cancel-confirm-page');
    return this.refreshOnFailure(this.askAndSend(SalaryCancelConfirmPage, payroll));
  }

  /** What the bank refuses was mostly changed meanwhile: pages show then what it has now. */
  private async refreshOnFailure<T>(recall: Promise<T>): Promise<T> {
    try {
      return await recall;
    } catch (error) {
      this.historyService.toDocumentListChange();
      throw error;
    }
  }

  private async askAndSend<Document extends DocumentReference>(
    component: Type<RecallDialogBase<Document>>,
    document: Document,
  ): Promise<DocumentIdentity | undefined> {
    // A lock of the app takes away neither the reason nor a recall that is under way: only the user gives up.
    const options = { sheetClass: 'modal_with-footer', offCloseAll: true };
    const container = this.modalService.show(component, {}, options);
    container.instance.initialize(document);
    const answer = merge(container.instance.submit, container.onDestroy);
    const request = await firstValueIfAny(answer);
    if (!request) {
      return undefined;
    }
    let stored: StoredRequest;
    let hasLeft: boolean;
    try {
      stored = await this.store(request, document, () => container.isOpen);
    } finally {
      hasLeft = !container.isOpen;
      container.close();
    }
    const { identity } = stored;
    let { sending } = stored;
    if (!sending) {
      const outcome = hasLeft ? 'left' : await this.sign(identity, document);
      if (outcome === 'left') {
        this.modalService.showAttention(
          `Вы закрыли отзыв, не отправив его. Если операция ещё не отменена, ${recallAgain(document)}.`,
        );
      }
      if (outcome !== 'signed') {
        return undefined;
      }
      sending = await firstValueFrom(this.documentService.sendDocuments(identity));
    }
    const { ErrorModel: refusal, IsSuccess } = sending;
    if (!IsSuccess) {
      if (refusal instanceof MissingSignaturesError) {
        this.historyService.toDocumentListChange();
        this.modalService.showSuccess(refusal.ErrorText);
        return undefined;
      }
      if (isSendingForbidden(refusal)) {
        throw ErrorModel.create(
          'Операция пока не отменена: у Вас нет права отправлять документы в банк. Пусть её отменит сотрудник с таким правом. Новая подпись не понадобится.',
          refusal?.ErrorCode,
          'Запрос подписан, но не отправлен',
        );
      }
      throw refusal!.explainUnanswered(
        `Неизвестно, отменена ли операция. Если она ещё в обработке, ${recallAgain(document)}.`,
      );
    }
    return identity;
  }

  private sign(request: DocumentIdentity, subject: DocumentReference): Promise<SigningOutcome> {
    const signing = this.signDocumentService.openSigning(request, {
      title: 'Подтвердите отмену операции',
      subject,
      unanswered: `Операция пока не отменена: ${recallAgain(subject)}.`,
    });
    return firstValueFrom(signing);
  }

  /** Goes on with a request that waits already, also a colleague's: of two, neither might get all signatures. */
  private async store(
    request: DocumentRevokeRequest,
    document: DocumentReference,
    isStillWanted: () => boolean,
  ): Promise<StoredRequest> {
    const id = `${request.CancelDocId}`;
    try {
      const [waiting] = await Promise.all([this.findWaiting(request), this.checkPossible(document)]);
      this.unanswered.delete(id);
      for (const { Id, Status } of waiting) {
        // Nobody has read the request itself, so a signature that it gets meanwhile is no change to be told of.
        const identity = new DocumentIdentity(request.DocModule, request.DocType, Id);
        if (Status?.ForSign || !isStillWanted()) {
          return { identity };
        }
        const sending = await firstValueFrom(this.documentService.sendDocuments(identity));
        // One that the bank never takes would keep the document from being recalled.
        if (!isRefusedForGood(sending)) {
          return { identity, sending };
        }
      }
      return { identity: await firstValueFrom(this.documentService.cancelDocument(request)) };
    } catch (error) {
      const failure = ErrorModel.safeCast(error);
      if (failure.IsUnanswered) {
        this.unanswered.add(id);
      }
      throw failure.explainUnanswered(
        'Документ пока не отозван. Попробуйте ещё раз: второго запроса не будет.',
      );
    }
  }

  /** The one to go on with comes first. */
  private async findWaiting({
    CancelDocId,
    DocModule,
    DocType,
  }: DocumentRevokeRequest): Promise<DocumentModelBase[]> {
    const days = [DateUtils.addDays(new Date(), -daysInWork)];
    const listing = this.documentService.getUnknownDocuments({ DocModule, DocType }, { days });
    // Without the list a recall goes on, unless its own request may be there since the last try.
    const isNeeded = this.unanswered.has(`${CancelDocId}`);
    const answer = isNeeded ? listing : ifItComes(listing.pipe(timeout({ first: patience })));
    const waiting = asList(await firstValueFrom(answer)).filter(
      (request) =>
        request instanceof DocumentRevokeRequest &&
        request.CancelDocId === `${CancelDocId}` &&
        request.Status?.IsUnsent,
    );
    // If there are several after all, a signed one gets on, or else the one that lacks the user's signature.
    const rank = ({ Actions, Status }: DocumentModelBase) =>
      Status?.ForSign ? (Actions.includes('sign_on_client') ? 1 : 2) : 0;
    return waiting.sort((one, other) => rank(one) - rank(other));
  }

  /** The bank may have carried it out since the list was drawn. If it doesn't say, it decides on the request itself. */
  private async checkPossible(document: DocumentReference): Promise<void> {
    const now = await firstValueFrom(ifItComesSoon(this.historyService.getDocument(document, false)));
    if (now?.Status?.IsEnd) {
      throw ErrorModel.create('Документ нельзя отменить, так как он уже обработан банком');
    }
  }
}

/** What the user has to do, in the word of the button for it. */
function recallAgain({ DocType }: DocumentReference): string {
  return DocType === 'payroll' ? 'отзовите её ещё раз' : 'отмените её ещё раз';
}

function isRefusedForGood({ ErrorModel: refusal }: OperationResult): boolean {
  const mayBeSentLater = refusal?.IsUnanswered || refusal instanceof MissingSignaturesError;
  return !!refusal && !mayBeSentLater && !isSendingForbidden(refusal);
}
