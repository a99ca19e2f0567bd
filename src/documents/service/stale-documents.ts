import { Injectable, inject } from '@angular/core';
import { Observable, catchError, of, tap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { asList } from '@/core/utilities';
import { DocumentFormModelBase } from '../forms/document-form-model-base';
import { nameSubject } from '../forms/name-document';
import { DocumentReference } from '../kinds/document-identity';
import { getMergedStatusCaption } from '../kinds/merged-status';
import { AnyDocument, describeDocument } from '../models/describe-document';
import { DocumentModelBase } from '../models/document-model-base';
import { findDifferences } from './differences';
import { DocumentService } from './document-service';
import { explainUnread } from './explain-unread';

/** What the user sees of a document. */
interface Shown {
  readonly reference: DocumentReference;
  readonly model: DocumentModelBase;
}

/** Keeps users from signing or sending what they haven't read: a colleague may change a document meanwhile. */
@Injectable({ providedIn: 'root' })
export class StaleDocuments {
  private readonly documentService = inject(DocumentService);
  /** What the bank had in place of a form's document when the user was told so: the next time they know. */
  private readonly told = new WeakMap<DocumentReference, string>();

  /**
   * The documents as the bank has them now. Fails when that isn't what the user sees, and when the bank doesn't tell.
   * What is known by its identity alone shows nothing that could differ, and isn't read.
   */
  read(documents: DocumentReference | readonly DocumentReference[]): Observable<DocumentModelBase[]> {
    const shown = asList(documents).flatMap((reference) => {
      const model = reference.Id ? readShown(reference) : undefined;
      return model ? [{ reference, model }] : [];
    });
    if (shown.length === 0) {
      return of([]);
    }
    return this.documentService.getDocumentByIds(shown.map(({ reference }) => reference)).pipe(
      catchError((error) => {
        throw explainUnread(
          error,
          'Не удалось узнать, не изменился ли документ, поэтому ничего не подписано и не отправлено.',
        );
      }),
      tap((found) => {
        const pairs = shown.map((one) => ({ one, now: found.find(({ Id }) => Id === one.reference.Id) }));
        const changed = pairs.filter(({ one, now }) => !now || this.isChanged(one, now));
        if (changed.length > 0) {
          throw explain(
            changed.map(({ now }) => now),
            shown.length,
          );
        }
      }),
    );
  }

  private isChanged({ reference, model }: Shown, now: DocumentModelBase): boolean {
    const isForm = reference instanceof DocumentFormModelBase;
    const content = readContent(now, isForm);
    const differences = findDifferences(readContent(model, isForm), content);
    // What only one of them tells can't have changed: lists know less than the documents themselves.
    if (!differences.some((one) => one.before !== undefined && one.now !== undefined)) {
      return false;
    }
    const told = JSON.stringify(content);
    const isKnown = this.told.get(reference) === told;
    this.told.set(reference, told);
    return !(isForm && isKnown);
  }
}

/** Forms, documents and rows of the history show what is in a document. */
function readShown(reference: DocumentReference): DocumentModelBase | undefined {
  const model: unknown =
    reference instanceof DocumentFormModelBase
      ? reference.toModel()
      : reference instanceof DocumentModelBase
        ? reference
        : (reference as { Model?: unknown }).Model;
  return model instanceof DocumentModelBase ? model : undefined;
}

/** What the user decides by. A form has no signatures, and the bank writes names in its own way. */
function readContent(document: AnyDocument, isForm: boolean): object {
  const { money, title } = describeDocument(document);
  const { AccId, CorrAccNumber, CorrDirection, Status } = document;
  return {
    sum: money && Math.abs(money.Amount),
    payer: AccId,
    account: CorrDirection?.CorrAccNumber || CorrAccNumber,
    // Such as the lines of a payroll.
    parts: Object.fromEntries(Object.entries(document.toDto()).filter(([, part]) => Array.isArray(part))),
    ...(!isForm && { payee: title, state: Status?.Status, signatures: Status?.SignStatus }),
  };
}

function explain(found: readonly (DocumentModelBase | undefined)[], total: number): ErrorModel {
  const names = found.map((document) => (document ? describe(document) : 'один удалён'));
  if (total > 1) {
    const text = `Пока Вы читали документы, изменились: ${names.join('; ')}. Проверьте их и повторите.`;
    return ErrorModel.create(text, undefined, 'Документы изменились');
  }
  const text = found[0]
    ? `Пока Вы читали документ, он изменился. Теперь это: ${names[0]}. Проверьте его и повторите.`
    : 'Пока Вы читали документ, его удалили.';
  return ErrorModel.create(text, undefined, 'Документ изменился');
}

function describe(document: AnyDocument): string {
  const account = document.CorrDirection?.CorrAccNumber || document.CorrAccNumber;
  const status = getMergedStatusCaption(document.Status);
  return [...nameSubject(document), account && `счёт *${account.slice(-4)}`, status && `«${status}»`]
    .filter(Boolean)
    .join(', ');
}
