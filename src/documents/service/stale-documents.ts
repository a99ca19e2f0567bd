import { Injectable, inject } from '@angular/core';
import { Observable, catchError, merge, of, tap } from 'rxjs';
import { GlobalEventService } from '@/core/events';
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

/** What the bank has in its place; absent when it is deleted. */
interface Change {
  readonly one: Shown;
  readonly now?: DocumentModelBase;
}

/** Keeps users from signing or sending what they haven't read: a colleague may change a document meanwhile. */
@Injectable({ providedIn: 'root' })
export class StaleDocuments {
  private readonly documentService = inject(DocumentService);
  /** Of which documents the user was told what the bank has, and what showed in its place. */
  private readonly told = new Map<string, { readonly content: string; readonly shown: DocumentModelBase }>();

  constructor() {
    const events = inject(GlobalEventService);
    merge(events.onUnauthorize(), events.onEndSession(), events.onSetCompany()).subscribe(() =>
      this.told.clear(),
    );
  }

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
          throw explain(changed, shown.length);
        }
      }),
    );
  }

  private isChanged({ reference, model }: Shown, now: DocumentModelBase): boolean {
    const isForm = reference instanceof DocumentFormModelBase;
    const content = readContent(now, isForm);
    if (!differ(readContent(model, isForm), content)) {
      return false;
    }
    const id = reference.Id ?? '';
    const told = { content: JSON.stringify(content), shown: model };
    const former = this.told.get(id);
    this.told.set(id, told);
    // A form keeps what was typed, and a bank may list a document otherwise than it is: the user knows by now.
    return !(former?.content === told.content && former.shown !== model);
  }
}

/** What only one of them tells can't have changed: lists know less than the documents themselves. */
function differ(shown: object, now: object): boolean {
  return findDifferences(shown, now).some((one) => one.before !== undefined && one.now !== undefined);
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

/** What the user decides by. A form has no signatures, and the bank completes names and purposes in its own way. */
function readContent(document: AnyDocument, isForm: boolean): object {
  const { money, title } = describeDocument(document);
  const { AccId, CorrAccNumber, CorrDirection, Description, Status } = document;
  return {
    sum: Math.abs(money?.Amount ?? 0) || undefined,
    payer: AccId,
    account: CorrDirection?.CorrAccNumber || CorrAccNumber,
    parts: readParts(document),
    ...(!isForm && {
      payee: readWords(title),
      purpose: readWords(Description),
      state: Status?.Status,
      signatures: Status?.SignStatus,
    }),
  };
}

/** Such as the lines of a payroll. The bank numbers them anew, and sends them in any order. */
function readParts(document: AnyDocument): object {
  const lists = Object.entries(document.toDto()).filter(([, part]) => Array.isArray(part));
  const withoutId = (part: unknown) =>
    JSON.stringify(part, (key, value: unknown) => (key === 'id' ? undefined : value));
  return Object.fromEntries(
    lists.map(([key, parts]) => [
      key,
      (parts as unknown[])
        .map(withoutId)
        .sort()
        .map((part) => JSON.parse(part) as unknown),
    ]),
  );
}

/** Case, blanks and quotation marks say nothing. */
function readWords(text = ''): string {
  return text
    .toLowerCase()
    .replace(/[^\p{L}\d]+/gu, ' ')
    .trim();
}

function explain(changes: readonly Change[], total: number): ErrorModel {
  const names = changes.map(({ one, now }) => (now ? describe(now, one.model) : 'один удалён'));
  if (total > 1) {
    const text = `Пока Вы читали документы, изменились: ${names.join('; ')}. Проверьте их и повторите.`;
    return ErrorModel.create(text, undefined, 'Документы изменились');
  }
  const text = changes[0].now
    ? `Пока Вы читали документ, он изменился. Теперь это: ${names[0]}. Проверьте его и повторите.`
    : 'Пока Вы читали документ, его удалили.';
  return ErrorModel.create(text, undefined, 'Документ изменился');
}

function describe(document: AnyDocument, shown: DocumentModelBase): string {
  const account = document.CorrDirection?.CorrAccNumber || document.CorrAccNumber;
  const status = getMergedStatusCaption(document.Status);
  const { Description: purpose } = document;
  const isOther = purpose && readWords(purpose) !== readWords(shown.Description);
  return [
    ...nameSubject(document),
    account && `счёт *${account.slice(-4)}`,
    isOther && `назначение «${purpose}»`,
    status && `«${status}»`,
  ]
    .filter(Boolean)
    .join(', ');
}
