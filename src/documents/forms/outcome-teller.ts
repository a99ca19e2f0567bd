import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, catchError, filter, switchMap, takeUntil } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { escapeHtml } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { DocumentModelBase } from '../models/document-model-base';
import { nameSubject } from '../models/name-document';
import { DocumentDeclinedError } from '../service/document-declined-error';
import { MissingSignaturesError } from '../service/missing-signatures-error';
import { ActionOutcome, FormAction, isSendingForbidden } from './form-actions';

/** What the user reads after a button. An empty text of a success says nothing; a failure is always told. */
export interface OutcomeTexts extends Readonly<Partial<Record<FormAction, string>>> {
  /** The successes. A text under the name of an action goes before them, when that action has done all its work. */
  readonly saved: string;
  readonly signed: string;
  readonly sent: string;
  /** Signed by this user, and waiting for others to sign. A success, too. */
  readonly waiting: string;
  /** The heading over the reason why a signed document isn't sent. */
  readonly unsent: string;
  /** Why a signed document isn't sent, for a user who has no right to send. */
  readonly forbidden: string;
  /** What else comes to nothing when the user leaves before signing. */
  readonly unsigned?: string;
  /** In place of `sent` for a user who has left the form. */
  readonly sentUnseen?: string;
}

export const documentTexts: OutcomeTexts = {
  saved: 'Документ сохранен.',
  signed: 'Документ успешно подписан.',
  sent: 'Документ отправлен в банк.',
  waiting: 'Документ подписан, но для отправки в Банк требуется наложение необходимого количества подписей.',
  unsent: 'Документ подписан, но не отправлен в Банк',
  forbidden: 'Документ успешно подписан. Недостаточно прав для отправки документа в Банк.',
};

export const requestTexts: OutcomeTexts = {
  saved: 'Заявка сохранена.',
  signed: 'Заявка успешно подписана.',
  sent: 'Заявка отправлена в банк.',
  waiting: 'Заявка подписана, но для отправки в Банк требуется наложение необходимого количества подписей.',
  unsent: 'Заявка подписана, но не отправлена в Банк',
  forbidden: 'Заявка успешно подписана. Недостаточно прав для отправки документа в Банк.',
};

/** For a request whose next page tells that it is sent: only who has left its form hears of it in words. */
export const requestTextsBeforeResult: OutcomeTexts = {
  ...requestTexts,
  sent: '',
  sentUnseen: 'Заявка, форму которой Вы закрыли, отправлена в банк.',
};

/** The reason, where the bank names none. */
export const notSentText = 'Не удается отправить один или более документов в банк';

/** Tells the user what became of a document. What stopped short of its goal never looks like a success. */
@Injectable({ providedIn: 'root' })
export class OutcomeTeller {
  private readonly modalService = inject(ModalService);
  private readonly events = inject(GlobalEventService);

  tell({ action, result, place, refusal }: ActionOutcome, texts = documentTexts): void {
    if (refusal instanceof MissingSignaturesError) {
      this.modalService.showSuccess(texts.waiting);
    } else if (result === 'unsent') {
      this.modalService.showError(explainUnsent(refusal, texts));
    } else if (result === 'unsigned') {
      // Only what the user did, and nothing of now: they may have signed it elsewhere since.
      const text = `Вы закрыли форму, не подписав документ. Он есть ${place}.`;
      this.modalService.showAttention([text, texts.unsigned].filter(Boolean).join(' '));
    } else if (result !== 'cancelled') {
      const text = texts[action] ?? texts[result];
      if (text) {
        this.modalService.showSuccess(text);
      }
    }
  }

  /** Tells how the bank has ended a document that is being watched. */
  tellEnd(watch: Observable<DocumentModelBase>): void {
    this.tellInTurn(watch, (document) => {
      const text = escapeHtml(
        `Документ ${document.Status?.StatusCaption}: ${nameSubject(document).join(', ')}`,
      );
      if (document.Status?.IsDeclined) {
        this.modalService.showError(new DocumentDeclinedError(document));
      } else if (document.Status?.IsTaken) {
        this.modalService.showSuccess(text);
      } else {
        this.modalService.showAttention(text);
      }
    });
  }

  /** Tells only if the bank declines it; `subject` is the document that a request was about. */
  tellRefusal(watch: Observable<DocumentModelBase>, title?: string, subject?: DocumentModelBase): void {
    const declined = watch.pipe(filter(({ Status }) => !!Status?.IsDeclined));
    this.tellInTurn(declined, (document) =>
      this.modalService.showError(new DocumentDeclinedError(document, title, subject)),
    );
  }

  /**
   * Waits until no dialog is open. A watch that fails tells the user nothing: the document's page shows how far it is.
   * Nor does anybody hear of it who has left meanwhile.
   */
  private tellInTurn(
    watch: Observable<DocumentModelBase>,
    tell: (document: DocumentModelBase) => void,
  ): void {
    const awaitTurn = (document: DocumentModelBase) =>
      new Observable<DocumentModelBase>((listener) =>
        this.modalService.showInTurn(() => {
          listener.next(document);
          listener.complete();
        }),
      );
    watch
      .pipe(
        catchError(() => EMPTY),
        switchMap(awaitTurn),
        takeUntil(this.events.onLeave()),
      )
      .subscribe(tell);
  }
}

function explainUnsent(refusal: ErrorModel | undefined, { unsent, forbidden }: OutcomeTexts): ErrorModel {
  if (refusal instanceof DocumentDeclinedError) {
    return refusal;
  }
  if (refusal?.IsUnanswered) {
    return new ErrorModel().explainUnanswered('Документ подписан. Отправлен ли он, покажет его статус.');
  }
  const reason = isSendingForbidden(refusal) ? forbidden : refusal?.ErrorText;
  return ErrorModel.create(reason || notSentText, refusal?.ErrorCode, unsent);
}
