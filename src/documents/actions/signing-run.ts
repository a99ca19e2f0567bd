import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { escapeHtml } from '@/core/utilities';
import { DataService } from '@/user';
import { SignDocumentService, SigningOutcome } from '../abstract/sign-document-service';
import { DocumentReference } from '../kinds/document-identity';
import { DocumentDeclinedError } from '../service/document-declined-error';
import { DocumentIdsGroup } from '../service/document-ids-group';
import { DocumentService } from '../service/document-service';
import { MissingSignaturesError } from '../service/missing-signatures-error';

/** How far several documents came. */
export interface SigningReport {
  readonly total: number;
  readonly signed: readonly DocumentReference[];
  readonly sent: readonly DocumentReference[];
  /** Signed, but others have to sign them as well before the bank takes them. */
  readonly waiting: readonly DocumentReference[];
  /** Why the bank didn't take some of the signed ones. */
  readonly refusal?: ErrorModel;
  /** How the last signing ended. After an "unknown" one the bank may have some of its signatures. */
  readonly outcome: SigningOutcome;
}

/**
 * Signs documents of any kinds, and sends them if asked: one kind after the other, since the bank takes only such
 * together. Ends with the first kind that the user doesn't sign.
 */
@Injectable({ providedIn: 'root' })
export class SigningRun {
  private readonly signDocumentService = inject(SignDocumentService);
  private readonly documentService = inject(DocumentService);
  private readonly dataService = inject(DataService);

  async start(
    documents: DocumentReference | readonly DocumentReference[],
    { send }: { send: boolean },
  ): Promise<SigningReport> {
    const groups = DocumentIdsGroup.create(documents);
    const total = groups.flatMap(({ Documents }) => Documents).length;
    const signed: DocumentReference[] = [];
    const sent: DocumentReference[] = [];
    const waiting: DocumentReference[] = [];
    let refusal: ErrorModel | undefined;
    const company = this.dataService.getPersonalKey();
    for (const { Documents } of groups) {
      // Whoever acts for another company by now, or is logged out, can't sign the rest.
      const isStillHere = this.dataService.getPersonalKey() === company;
      const outcome = isStillHere
        ? await firstValueFrom(this.signDocumentService.openSigning(Documents))
        : 'left';
      if (outcome !== 'signed') {
        return { total, signed, sent, waiting, refusal, outcome };
      }
      signed.push(...Documents);
      if (send) {
        const { ErrorModel: failure } = await firstValueFrom(this.documentService.sendDocuments(Documents));
        if (failure instanceof MissingSignaturesError) {
          waiting.push(...failure.documents);
          sent.push(...Documents.filter((document) => !failure.isAbout(document)));
        } else {
          sent.push(...(failure ? [] : Documents));
          refusal ??= failure;
        }
      }
    }
    return { total, signed, sent, waiting, refusal, outcome: 'signed' };
  }
}

/** What to say when not all documents came as far as they should: markup with a line for each part of the truth. */
export function describeShortfall(report: SigningReport, send: boolean): string {
  const { total, signed, sent, waiting, refusal, outcome } = report;
  const held = signed.length - sent.length - waiting.length;
  const lines = [
    send && `Отправлено в банк: ${sent.length} из ${total}.`,
    waiting.length > 0 && `Подписано, но нужны подписи других: ${waiting.length}.`,
    send && held > 0 && `${describeHeld(refusal)}: ${held}.`,
    !send && `Подписано: ${signed.length} из ${total}.`,
    signed.length < total &&
      `${outcome === 'unknown' ? 'Подпись не подтверждена' : 'Не подписано'}: ${total - signed.length}.`,
    refusal?.ErrorText && escapeHtml(refusal.ErrorText),
  ];
  return lines.filter(Boolean).join('<br>');
}

function describeHeld(refusal?: ErrorModel): string {
  if (refusal instanceof DocumentDeclinedError) {
    return 'Подписано, но банк принял не всё';
  }
  return refusal?.IsUnanswered ? 'Подписано, но банк не ответил' : 'Подписано, но не отправлено';
}
