import { Injectable, inject } from '@angular/core';
import { Observable, Subject, catchError, forkJoin, map, merge, of, switchMap, tap } from 'rxjs';
import { confirmAtBank, ifNotFound, readData, requestService } from '@/core/http';
import { DateUtils, ServerRecord, asList, asRecords, unwrapFirstList } from '@/core/utilities';
import { DocumentIdentity, DocumentService, DocumentSetting } from '@/documents/basic';
import type { DateRange } from '@/ui/forms';
import { CacheType, DataService, DictionaryItem } from '@/user';
import { MailSettings } from './mail-settings';
import { MailCounters } from './models/mail-counters';
import { MailKind, MailMessage } from './models/mail-message';

export interface BankSectionModel {
  readonly BankSectionId: string;
  readonly Name: string;
}

const outboxKey = 'OUTBOX_MESSAGE_LIST_KEY';
const detailKey = (id?: string) => `MESSAGE_DETAIL_KEY_${id}`;

/** Reads the company's letters to the bank and from it. */
@Injectable({ providedIn: 'root' })
export class MailService {
  /** The number of unread letters may have changed; with the new counters where they are known. */
  readonly OnChangeUnread = new Subject<MailCounters | void>();

  private readonly requestService = inject(requestService);
  private readonly documentService = inject(DocumentService);
  private readonly dataService = inject(DataService);
  private readonly endpoints = MailSettings.Instance.EndPoints;
  private readonly options = MailSettings.Instance.MailOptions;

  /** Always read anew: the bank may write at any time. */
  getInboxMessages(period: DateRange, counters = this.getUnreadMessages()): Observable<MailMessage[]> {
    return forkJoin([this.loadList('mail2client', period).pipe(this.withNames()), counters]).pipe(
      map(([letters, { Ids }]) =>
        letters.map((letter) => letter.with({ IsReaded: !Ids.includes(letter.Id ?? '') })),
      ),
    );
  }

  getOutboxMessages(period: DateRange): Observable<MailMessage[]> {
    const key = { key: `${outboxKey}_${period.toString()}`, tags: [outboxKey, DataService.DOCUMENT_TAG] };
    return this.dataService.runCached(key, () => this.loadList('mail2bank', period)).pipe(this.withNames());
  }

  getMessages(period: DateRange): Observable<MailMessage[]> {
    return forkJoin([this.getInboxMessages(period), this.getOutboxMessages(period)]).pipe(
      map((lists) => lists.flat()),
    );
  }

  /** The letters of these ids that the bank has. */
  getMessage(ids: string | readonly string[], isInbox = true, useCache = true): Observable<MailMessage[]> {
    const wanted = asList(ids);
    const kept = wanted.flatMap((id) => this.dataService.getCached<MailMessage>(detailKey(id)) ?? []);
    const hasAll = kept.length === wanted.length && (useCache || wanted.length === 0);
    return (hasAll ? of(kept) : this.loadByIds(isInbox ? 'mail2client' : 'mail2bank', wanted)).pipe(
      this.withNames(),
    );
  }

  /** Never fails. */
  getUnreadMessages(): Observable<MailCounters> {
    return this.loadCounters(this.endpoints.GetUnreadMessageCorporate);
  }

  /** The unread letters that the bank needs the user to read; none when it doesn't tell. */
  getRequiredMessages(): Observable<MailMessage[]> {
    return this.loadCounters(this.endpoints.GetUnreadMessageCorporateV2).pipe(
      switchMap(({ RequiredIds }) =>
        RequiredIds.length ? this.loadByIds('mail2client', RequiredIds) : of([]),
      ),
      catchError(() => of([])),
    );
  }

  notifyReadMessage(id: string): Observable<unknown> {
    const url = `${this.endpoints.GetUnreadMessageCorporate}/${encodeURIComponent(id)}`;
    return readData(this.requestService.putLocked(url, {})).pipe(tap(() => this.OnChangeUnread.next()));
  }

  /** Tells the bank that the letter is read, unless it knows. */
  markRead(id: string): Observable<unknown> {
    return this.getUnreadMessages().pipe(
      switchMap(({ Ids, HasFailed }) =>
        HasFailed || Ids.includes(id) ? this.notifyReadMessage(id) : of(undefined),
      ),
    );
  }

  /** None unless the settings ask for them, or while the bank can't tell. */
  getMailTypes(): Observable<DictionaryItem[]> {
    return this.options.OnMailType
      ? this.getDictionary('MAIL_TYPE', this.endpoints.GetMailTypes, (record) => new DictionaryItem(record))
      : of([]);
  }

  /** The bank's departments to which a letter can go. */
  getBankSection(): Observable<BankSectionModel[]> {
    const read = (record: object) => {
      const sent = new ServerRecord(record);
      return { BankSectionId: sent.text('bankSectionId'), Name: sent.text('name') };
    };
    return this.options.OnBankSection
      ? this.getDictionary('BANK_SECTION', this.endpoints.GetBankSection, read)
      : of([]);
  }

  /** The limits of attachments. */
  getInvestmentsOption(url = this.endpoints.GetInvestmentsOption): Observable<DocumentSetting[]> {
    return readData(this.requestService.getLocked<object>(url)).pipe(
      map((setup) => new ServerRecord(setup).list<DocumentSetting>('docSettings')),
    );
  }

  /** Deletes an own letter. Of one that is gone the bank says that it isn't found, or shows none. */
  deleteMessage(id: string): Observable<void> {
    const isGone = () =>
      this.documentService.getDocumentByIds(new DocumentIdentity('qorsaul', 'mail2bank', id)).pipe(
        map(({ length }) => length === 0),
        ifNotFound(true),
      );
    return this.documentService.deleteDocumentById(id).pipe(
      confirmAtBank(isGone, {
        notDone: 'Сообщение не удалено. Попробуйте ещё раз.',
        unknown: 'Удалено ли сообщение, покажет список сообщений.',
      }),
      tap({ finalize: () => this.dataChange(id) }),
    );
  }

  /** An own letter has changed: what is kept of it and of its lists goes. */
  dataChange(id?: string): void {
    this.dataService.dataChangeTag(outboxKey);
    this.dataService.removeByKey(detailKey(id));
  }

  onMailListChange(): Observable<unknown> {
    return merge(
      this.dataService.onDataChangeTag(outboxKey),
      this.dataService.onDataChangeTag(DataService.DOCUMENT_TAG),
    );
  }

  private loadList(kind: MailKind, { From, To }: DateRange): Observable<MailMessage[]> {
    const params = {
      doc_module: 'qorsaul',
      doc_type: kind,
      date_from: DateUtils.toCompactDate(From),
      date_to: DateUtils.toCompactDate(To),
    };
    return readData(this.requestService.get<object>(this.endpoints.GetMailsDocs, { params })).pipe(
      map((answer) =>
        readLetters(answer).map((record) => {
          const letter = new MailMessage(kind);
          letter.fromDto(record);
          return letter;
        }),
      ),
    );
  }

  private loadByIds(kind: MailKind, ids: readonly string[]): Observable<MailMessage[]> {
    const company = this.dataService.getPersonalKey();
    return this.documentService
      .getDocumentByIds(ids.map((id) => new DocumentIdentity('qorsaul', kind, id)))
      .pipe(
        map((documents) => documents.filter((document) => document instanceof MailMessage)),
        tap((letters) => {
          if (company === this.dataService.getPersonalKey()) {
            this.dataService.setCachedFor(
              CacheType.Personal,
              letters,
              ({ Id }) => detailKey(Id),
              DataService.DOCUMENT_TAG,
            );
          }
        }),
      );
  }

  /** Not shared: one that is under way may have been asked before a letter was read, or for another company. */
  private loadCounters(url: string): Observable<MailCounters> {
    return readData(this.requestService.get<object>(url, { isQuiet: true })).pipe(
      map((record) => new MailCounters(record)),
      catchError(() => of(new MailCounters(undefined, true))),
    );
  }

  private getDictionary<T>(key: string, url: string, read: (record: object) => T): Observable<T[]> {
    const load = () =>
      readData(this.requestService.get<object | object[]>(url)).pipe(
        map((list) => asRecords(list).map(read)),
      );
    return this.dataService.runCached({ key }, load).pipe(catchError(() => of([])));
  }

  /** Gives letters the names of their type and of the bank's department. */
  private withNames() {
    return switchMap((letters: MailMessage[]) =>
      forkJoin([this.getMailTypes(), this.getBankSection()]).pipe(
        map(([types, sections]) =>
          letters.map((letter) =>
            letter.with({
              Type: types.find(({ Code }) => Code === letter.MailType)?.Caption,
              BankSectionName: sections.find(({ BankSectionId }) => BankSectionId === letter.SectionId)?.Name,
            }),
          ),
        ),
      ),
    );
  }
}

/** Letters come as a list, as a single one, or under a key as the history's documents do. */
function readLetters(answer: object | null): object[] {
  return Array.isArray(answer) || new ServerRecord(answer).has('id')
    ? asRecords(answer)
    : unwrapFirstList(answer);
}
