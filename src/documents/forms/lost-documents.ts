import { Injectable, inject } from '@angular/core';
import { Observable, Subscription, firstValueFrom, map, merge, of, switchMap, takeUntil, timer } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ServerRecord, escapeHtml, firstValueIfAny } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { DataService } from '@/user';
import { DocumentFactoryRegistry } from '../models/document-factory-registry';
import { DocumentModelBase } from '../models/document-model-base';
import { DocumentStatusInfo } from '../models/document-status-info';
import { MoneyDocumentModel } from '../models/money-document-model';
import { DocumentService, isAroundToday } from '../service/document-service';
import { mayBeSame } from '../service/may-be-same';
import { DocumentFormModelBase } from './document-form-model-base';
import { nameDocument } from './name-document';
import { OpenSaves } from './open-saves';

/** A document that the bank may have, since its saving or deleting got no answer. */
interface Doubt {
  readonly form: DocumentFormModelBase;
  readonly company?: string;
  /** The time of its note. */
  readonly since: number;
  /** What was saved. */
  readonly sent?: DocumentModelBase;
  /** What was deleted, or found again. */
  readonly id?: string;
  /** What the bank had of the kind before; absent when nobody knows. */
  readonly known?: ReadonlySet<string>;
  /** Another form was filled in since, and its user has heard of this one. */
  readonly isTold?: boolean;
}

/** Milliseconds after which a save that didn't show at the bank will not come any more. */
const longestDelay = 30_000;

/** Milliseconds in which most saves are answered. */
const usualDelay = 1000;

/**
 * Finds at the bank what forms have saved without an answer. Such a document is known by being new there: the bank is
 * asked what it has of the kind before the form saves anything. In doubt the user decides, so that nobody's document
 * is written over.
 */
@Injectable({ providedIn: 'root' })
export class LostDocuments {
  private readonly documentService = inject(DocumentService);
  private readonly factories = inject(DocumentFactoryRegistry);
  private readonly modalService = inject(ModalService);
  private readonly dataService = inject(DataService);
  private readonly sessionEnd: Observable<unknown>;

  /** The documents of a form's kind that the bank has and that aren't the form's. */
  private readonly known = new WeakMap<DocumentFormModelBase, ReadonlySet<string>>();
  private readonly asked = new WeakMap<DocumentFormModelBase, Subscription>();
  /** Forms that go on in a document which they didn't save for sure. */
  private readonly takenUp = new WeakSet<DocumentFormModelBase>();
  private readonly openSaves = new OpenSaves();
  private doubts: readonly Doubt[] = [];

  constructor() {
    const events = inject(GlobalEventService);
    this.sessionEnd = merge(events.onUnauthorize(), events.onSetCompany());
    events.onUnauthorize().subscribe(() => {
      this.doubts = [];
      this.openSaves.leave();
    });
  }

  /** Asks what the bank has before the form saves anything. Nobody waits for the answer. */
  prepare(form: DocumentFormModelBase): void {
    const answer = this.documentService.getUnknownRecords(form, { isQuiet: true });
    const subscription = answer.subscribe({
      next: (records) => this.known.set(form, idsOf(records)),
      error: () => undefined,
    });
    this.asked.set(form, subscription);
  }

  /** The bank may have this document. True if the next save will surely find it. */
  doubt(form: DocumentFormModelBase, sent: DocumentModelBase): boolean {
    const known = this.knownBefore(form, sent);
    this.add({ form, sent, known }, known);
    return !!known;
  }

  doubtDeletion(form: DocumentFormModelBase, id: string): void {
    this.add({ form, id }, this.known.get(form));
  }

  /** Whether the form goes on in a document that may be a colleague's, since it says the same as the lost one. */
  isTakenUp(form: DocumentFormModelBase): boolean {
    return this.takenUp.has(form);
  }

  /**
   * To be asked before a form saves a new document: if the bank has it from an earlier try, it gets its id. False when
   * the user wants no other one besides those that are there.
   */
  async claim(form: DocumentFormModelBase, document: DocumentModelBase): Promise<boolean> {
    // An answer that comes from now on may name this very document.
    this.asked.get(form)?.unsubscribe();
    if (!(await this.examine(form, document))) {
      return false;
    }
    // Now, since the app may be closed before the answer.
    this.note(form, this.knownBefore(form, document));
    return true;
  }

  /** The bank has refused the form's document, or was never asked to save it. */
  release(form: DocumentFormModelBase): void {
    if (!this.doubts.some((doubt) => doubt.form === form)) {
      this.openSaves.forget(form);
    }
  }

  private async examine(form: DocumentFormModelBase, document: DocumentModelBase): Promise<boolean> {
    const isConcerned = (doubt: Doubt) => doubt.form === form || isRepeated(doubt, document);
    const ofKind = this.recall(form, document);
    if (!ofKind.some(isConcerned)) {
      return this.tellOfOthers(
        form,
        ofKind.filter(({ isTold }) => !isTold),
      );
    }
    // Another tab may be saving at this moment: its answer leaves nothing to doubt.
    const latest = Math.max(...ofKind.map(({ since }) => since));
    await firstValueFrom(timer(Math.min(usualDelay, latest + usualDelay - Date.now())));
    const records = await this.look(form, ofKind.filter(isConcerned));
    const doubts = this.recall(form, document).filter(isConcerned);
    const suspects = records?.filter((record) => doubts.some((doubt) => mayBeLost(doubt, record)));
    const [only] = suspects?.length === 1 ? suspects : [];
    const found = only && doubts.find((doubt) => isLost(doubt, only));
    if (found) {
      form.Id = document.Id = idOf(only);
      dropMadeTemplate(document, found.sent);
      if (found.sent) {
        this.takenUp.add(form);
      }
    } else if (suspects?.length !== 0 && !(await this.askForAnother(suspects))) {
      return false;
    }
    const ids = records && [...(this.known.get(form) ?? []), ...idsOf(records)];
    const known = ids && new Set(ids.filter((id) => id !== form.Id));
    if (known) {
      this.known.set(form, known);
    }
    // What was found stays in doubt until the bank has answered its saving, too.
    const open = doubts.filter(({ sent }) => sent);
    this.replace(
      doubts,
      open.map((doubt) => ({
        ...doubt,
        form,
        known: known ?? doubt.known,
        id: doubt === found ? form.Id : undefined,
      })),
    );
    return true;
  }

  /** The form's document is saved. Should an earlier save of it reach the bank only now, the user hears of the second. */
  settle(form: DocumentFormModelBase): void {
    const open = this.doubts.filter((doubt) => doubt.form === form && !doubt.id);
    this.doubts = this.doubts.filter((doubt) => doubt.form !== form);
    this.openSaves.forget(form);
    if (open.length === 0) {
      return;
    }
    timer(longestDelay)
      .pipe(
        switchMap(() => this.documentService.getUnknownRecords(form, { isQuiet: true })),
        map((records) => records.filter((record) => open.some((doubt) => isLost(doubt, record)))),
        switchMap((late) => (late.length ? this.nameAll(late) : of(''))),
        takeUntil(this.sessionEnd),
      )
      .subscribe({
        next: (names) => names && this.modalService.showInTurn(() => this.tellLate(names)),
        error: () => undefined,
      });
  }

  private add(doubt: Omit<Doubt, 'company' | 'since'>, known?: ReadonlySet<string>): void {
    const company = this.dataService.getPersonalKey();
    this.doubts = [...this.doubts, { ...doubt, company, since: this.note(doubt.form, known) }];
  }

  /** The notes of the former doubts go: the form that saves now has one of its own, and the user has heard of the rest. */
  private replace(former: readonly Doubt[], doubts: readonly Doubt[]): void {
    this.doubts = [...this.doubts.filter((doubt) => !former.includes(doubt)), ...doubts];
    this.openSaves.drop(former.map(({ since }) => since));
  }

  private note(form: DocumentFormModelBase, known?: ReadonlySet<string>): number {
    const company = this.dataService.getPersonalKey();
    return this.openSaves.note(form, { company, kind: form.DocType, known: known && [...known] });
  }

  /** What the bank had of the kind before the form saved anything, if a later look can be compared with it. */
  private knownBefore(form: DocumentFormModelBase, { DocDate }: DocumentModelBase) {
    return isAroundToday(DocDate) ? this.known.get(form) : undefined;
  }

  /** All doubts about the form's kind. What another run has saved nobody knows any more: it may be this document. */
  private recall(form: DocumentFormModelBase, document: DocumentModelBase): readonly Doubt[] {
    const company = this.dataService.getPersonalKey();
    const others = this.openSaves.ofOthers(company, form.DocType).map(({ time, known }) => ({
      form,
      company,
      since: time,
      sent: document,
      known: known && new Set(known),
    }));
    const own = this.doubts.filter(
      (doubt) => doubt.company === company && doubt.form.DocType === form.DocType,
    );
    return [...own, ...others];
  }

  /** What the bank has of the kind now; nothing when it doesn't tell. */
  private look(form: DocumentFormModelBase, doubts: readonly Doubt[]): Promise<object[] | undefined> {
    const days = doubts
      .flatMap(({ sent, since }) => [since, sent?.DocDate ?? since])
      .map((day) => new Date(day));
    return firstValueIfAny(this.documentService.getUnknownRecords(form, { days })).catch(() => undefined);
  }

  /** Who has left a form may say the same in other words in the next one. False when the user wants no other document. */
  private async tellOfOthers(form: DocumentFormModelBase, doubts: readonly Doubt[]): Promise<boolean> {
    const records = doubts.length ? await this.look(form, doubts) : [];
    const found = records?.filter((record) => doubts.some((doubt) => isCopy(doubt, record)));
    if (found?.length !== 0 && !(await this.askForAnother(found))) {
      return false;
    }
    this.replace(
      doubts,
      doubts.map((doubt) => ({ ...doubt, isTold: true })),
    );
    return true;
  }

  /** Tells who doesn't sign a document that was taken up where it is. */
  tellKept(form: DocumentFormModelBase): void {
    if (this.takenUp.has(form)) {
      this.modalService.showAttention(
        'Документ остался в истории без подписи. Если он не нужен, удалите его там.',
      );
    }
  }

  private tellLate(names: string): void {
    this.modalService.showAttention(
      `Банк получил документ ещё раз: ${names}. Если он лишний, удалите его в истории.`,
    );
  }

  /** Asks about the documents that may be the form's, or what to do when the bank doesn't list any. */
  private async askForAnother(records: readonly object[] | undefined): Promise<boolean> {
    const names = records && (await firstValueFrom(this.nameAll(records)));
    return this.modalService.confirm({
      title: 'Документ уже сохранён?',
      message: names
        ? `После попытки, на которую банк не ответил, у него появилось:<br>${names}.<br>Если это Ваш документ, второй не нужен: откройте его в истории.`
        : 'Не удалось узнать, сохранён ли он при прошлой попытке. Если да, появится второй.',
      yes: names ? 'Создать ещё один' : 'Всё равно сохранить',
      no: 'Не создавать',
      isRisky: true,
    });
  }

  /** Ready to be shown: what documents say may be anybody's text. */
  private nameAll(records: readonly object[]): Observable<string> {
    return of(records).pipe(
      this.factories.loadFactories(),
      map((loaded) =>
        loaded
          .map((record) => escapeHtml(nameDocument(this.documentService.createDocumentFromDto(record))))
          .join(';<br>'),
      ),
    );
  }
}

/** Another form says the same, as when the user has left the one whose save got no answer and fills in a new one. */
function isRepeated({ sent }: Doubt, document: DocumentModelBase): boolean {
  return !!sent && sent.DocType === document.DocType && mayBeSame(sent.toDto(), document.toDto());
}

/** It is new, and could be signed by mistake or was signed already. */
function mayBeLost(doubt: Doubt, record: object): boolean {
  const { id, known } = doubt;
  const isNew = !!known && !known.has(idOf(record));
  return idOf(record) === id || (isNew && isUnsigned(record)) || ((isNew || !known) && says(doubt, record));
}

/** It surely is the document that got no answer, and can still be changed. */
function isLost(doubt: Doubt, record: object): boolean {
  return isUnsigned(record) && isCopy(doubt, record);
}

function isCopy(doubt: Doubt, record: object): boolean {
  const { id, known } = doubt;
  return idOf(record) === id || (!!known && !known.has(idOf(record)) && says(doubt, record));
}

/** The lost save has made the template too: saving over its document would make it once more. */
function dropMadeTemplate(document: DocumentModelBase, sent?: DocumentModelBase): void {
  const hasMade = sent !== document && sent instanceof MoneyDocumentModel && !!sent.Template;
  if (hasMade && document instanceof MoneyDocumentModel) {
    document.Template = undefined;
  }
}

function says({ sent }: Doubt, record: object): boolean {
  return !!sent && mayBeSame(sent.toDto(), record);
}

function isUnsigned(record: object): boolean {
  return new DocumentStatusInfo(record).ForSign;
}

function idOf(record: object): string {
  return new ServerRecord(record).text('id');
}

function idsOf(records: readonly object[]): ReadonlySet<string> {
  return new Set(records.map(idOf));
}
