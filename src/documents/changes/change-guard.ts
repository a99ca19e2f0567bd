import { Injectable, inject } from '@angular/core';
import { Observable, catchError, defer, firstValueFrom, of, switchMap } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { asList } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import type { DocumentReference } from '../kinds/document-identity';
import { getMergedStatusCaption } from '../kinds/merged-status';
import { DocumentModelBase } from '../models/document-model-base';
import { nameSubject } from '../models/name-document';
import { DocumentService } from '../service/document-service';
import { compareWithShown, compareWithTyped, findChanges } from './compare-documents';
import { listChanges, nameChanges } from './describe-changes';
import { Difference, findDifferences } from './differences';

/** What the bank keeps: a document, a template's payment, a counterparty. */
interface Stored {
  toDto(): object;
}

/** What a form knows of the record that it changes. */
export interface KnownRecord {
  /** What the bank had when the user last read or saved it. After a save this may be on its way. */
  seen?: object | Promise<object | undefined>;
}

/** The form of a document: its user knows what they typed, and what the bank had then. */
interface EditedDocument extends DocumentReference {
  readonly stored: KnownRecord;
  toModel(): DocumentModelBase | undefined;
}

/** Keeps users from undoing, signing or sending what they haven't read: a colleague may change it meanwhile. */
@Injectable({ providedIn: 'root' })
export class ChangeGuard {
  private readonly documentService = inject(DocumentService);
  private readonly modalService = inject(ModalService);
  /** What the user was told last, by document, and what showed it then. */
  private readonly told = new Map<string, { readonly news: string; readonly shown: unknown }>();

  constructor() {
    inject(GlobalEventService)
      .onLeave()
      .subscribe(() => this.told.clear());
  }

  /**
   * For a form that has saved and stays open: what the bank makes of that is what its user knows from now on, as banks
   * complete what they are given. Nobody waits for the answer, and without one nobody is asked.
   */
  rememberSaved(record: KnownRecord, read: () => Observable<Stored | undefined>): void {
    record.seen = firstValueFrom(defer(read)).then(
      (saved) => saved?.toDto(),
      () => undefined,
    );
  }

  /**
   * To be asked before a form saves `own` over what the bank has; `read` gets that anew. False when the user wants to
   * look at a colleague's changes first.
   */
  async mayOverwrite(
    record: KnownRecord,
    own: Stored,
    read: () => Observable<Stored | undefined>,
  ): Promise<boolean> {
    const seen = await record.seen;
    if (!seen) {
      return true;
    }
    const now = await firstValueFrom(read()).catch((error: unknown) => {
      throw ErrorModel.safeCast(error).explainUnread(
        'Не удалось узнать, не изменились ли данные, поэтому ничего не сохранено.',
      );
    });
    if (!now) {
      throw ErrorModel.notFound(
        'Пока Вы меняли данные, их удалили. Чтобы сохранить их, создайте новую запись.',
      );
    }
    const current = now.toDto();
    // An own save whose answer was lost undoes nothing.
    const undone = new Set(findDifferences(own.toDto(), current).map(({ place }) => place));
    const lost = findChanges(seen, current).filter(({ place }) => undone.has(place));
    if (lost.length === 0) {
      return true;
    }
    const isAccepted = await this.modalService.confirm({
      title: 'Данные уже изменили',
      message: `Пока Вы их меняли, это сделал и кто-то другой. Теперь у банка:<br>${listChanges(lost, current)}.<br>Если сохранить Ваши данные, эти изменения пропадут.`,
      yes: 'Сохранить мои данные',
      no: 'Не сохранять',
      isRisky: true,
    });
    if (isAccepted) {
      record.seen = current;
    }
    return isAccepted;
  }

  /**
   * To be asked before documents are signed or sent: delivers them as the bank has them now. Fails when that isn't what
   * the user has seen, and when the bank doesn't tell. What is known by its identity alone shows nothing that could
   * differ: it isn't read, nor delivered.
   */
  readUnchanged(
    documents: DocumentReference | readonly DocumentReference[],
  ): Observable<DocumentModelBase[]> {
    const known = asList(documents).filter((one) => one.Id && (isForm(one) || findShown(one)));
    if (known.length === 0) {
      return of([]);
    }
    return this.documentService.getDocumentByIds(known).pipe(
      catchError((error: unknown) => {
        throw ErrorModel.safeCast(error).explainUnread(
          'Не удалось узнать, не изменился ли документ, поэтому ничего не подписано и не отправлено.',
        );
      }),
      switchMap(async (found) => {
        const byId = new Map(found.map((document) => [document.Id, document]));
        const changes = await Promise.all(known.map((one) => this.describeNews(one, byId.get(one.Id))));
        requireNone(changes.filter(Boolean), known.length, found);
        return found;
      }),
    );
  }

  /** What has become of a document, unless the user knows it. */
  private async describeNews(one: DocumentReference, now?: DocumentModelBase): Promise<string> {
    if (!now) {
      return 'один удалён';
    }
    const shown = isForm(one) ? one : findShown(one)!;
    const [changes, others = []] = isForm(shown)
      ? await compareWithForm(shown, now)
      : [compareWithShown(shown, now)];
    const differences = [...changes, ...others];
    const id = `${one.Id}`;
    if (differences.length === 0) {
      this.told.delete(id);
      return '';
    }
    // A change may be taken back and made again. What else differs from a form does so after each of its saves.
    const news = JSON.stringify([differences, changes.length > 0 && now.ChangeStamp]);
    const former = this.told.get(id);
    // A form keeps what was typed, and a bank may list a document otherwise than it is: the user knows by now.
    const isKnown = former?.news === news && isForm(shown) === (former.shown === shown);
    if (isKnown) {
      return '';
    }
    this.told.set(id, { news, shown });
    return describe(now, differences);
  }
}

function isForm(reference: DocumentReference): reference is EditedDocument {
  return 'stored' in reference;
}

/** Documents and rows of the history show what is in a document. */
export function findShown(reference: DocumentReference): DocumentModelBase | undefined {
  const model = reference instanceof DocumentModelBase ? reference : (reference as { Model?: unknown }).Model;
  return model instanceof DocumentModelBase ? model : undefined;
}

/** What was changed since the form's last save, and what else the document says otherwise than the form. */
async function compareWithForm(form: EditedDocument, now: DocumentModelBase): Promise<Difference[][]> {
  // What the bank made of the last save isn't waited for: it was asked for long before.
  const seen = await Promise.race([form.stored.seen, Promise.resolve(undefined)]);
  const typed = form.toModel();
  return [seen ? findChanges(seen, now.toDto()) : [], typed ? compareWithTyped(typed, now) : []];
}

/** The document as it is now, by payee and sum, and what else is new in it. */
function describe(now: DocumentModelBase, differences: readonly Difference[]): string {
  const isState = ({ key }: Difference) => key === 'state' || key === 'signStatus';
  const isNamed = ({ place }: Difference) => ['.amount', '.payAmount', '.corrFullname'].includes(place);
  const others = differences.filter((one) => !isState(one) && !isNamed(one));
  return [
    ...nameSubject(now),
    ...(others.length > 0 ? [nameChanges(others, now.toDto())] : []),
    ...(differences.some(isState) ? [`«${getMergedStatusCaption(now.Status)}»`] : []),
  ].join(', ');
}

/** Fails if documents have changed, and says how. */
function requireNone(changes: readonly string[], total: number, found: readonly DocumentModelBase[]): void {
  if (changes.length === 0) {
    return;
  }
  if (found.length === 0 && total === 1) {
    throw ErrorModel.notFound('Пока Вы читали документ, его удалили.');
  }
  const unsent = found.filter(({ Status }) => Status?.IsUnsent).length;
  const [title, text, what] =
    total > 1
      ? [
          'Документы изменились',
          `Пока Вы читали документы, изменились: ${changes.join('; ')}.`,
          unsent < total ? 'оставшиеся' : 'их',
        ]
      : ['Документ изменился', `Пока Вы читали документ, он изменился. Теперь это: ${changes[0]}.`, 'его'];
  // What is sent can only be repeated: whoever was told to try again would pay twice.
  const advice = unsent > 0 ? ` Проверьте ${what} и попробуйте ещё раз.` : '';
  throw ErrorModel.create(text + advice, undefined, title);
}
