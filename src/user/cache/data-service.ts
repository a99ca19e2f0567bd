import { Injectable, inject, isDevMode, signal } from '@angular/core';
import {
  AsyncSubject,
  EMPTY,
  Observable,
  Subject,
  catchError,
  concat,
  debounceTime,
  defaultIfEmpty,
  defer,
  filter,
  map,
  merge,
  of,
  switchMap,
  take,
  throwError,
  timeout,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { asList } from '@/core/utilities';

/** After so many ms without a new value, the old one has to do. */
const longestWait = 1000;

export enum CacheType {
  None,
  /** Data that is the same for every company. */
  Public,
  /** Belongs to the company for which the user acts. */
  Personal,
}

/** Names a piece of data. Kind and tags of a key are those of its first use. */
export interface CacheKey {
  key: string;
  /** Personal, unless it says otherwise. */
  type?: CacheType;
  tags?: string | readonly string[];
}

/** What changed: the data of a key, or all that a tag names. */
interface Change {
  key?: string;
  tag?: string;
  value?: unknown;
}

/** What the bank has told, or is being asked for. */
class Entry {
  /** For whoever asks; absent when the bank has to be asked anew. */
  answer?: Observable<unknown>;
  /** Stays while it is read anew. */
  value?: unknown;
  isLoading = false;
  /** Somebody still shows the former value. */
  isLate = false;

  constructor(
    readonly key: CacheKey,
    readonly companyId: string | undefined,
  ) {}
}

/**
 * What the bank has told the app, each thing asked once and shared by all who need it. Whoever changes something at
 * the bank says so here (`dataChange`, `dataChangeTag`), and who shows it listens and asks again.
 */
@Injectable({ providedIn: 'root' })
export class DataService {
  /** Data that changes when money moves. */
  static readonly BALANCE_TAG = 'BALANCE_TAG';
  /** Details of documents and messages. */
  static readonly DOCUMENT_TAG = 'DOCUMENT_TAG';
  static readonly CERTIFICATES_TAG = 'CERTIFICATES_TAG';

  private readonly keys = new Map<string, CacheKey>();
  private readonly entries = new Map<string, Entry>();
  private readonly changes = new Subject<Change>();
  private readonly personalKey = signal<string | undefined>(undefined);
  private findPersonalKey?: () => Observable<unknown>;

  constructor() {
    const events = inject(GlobalEventService);
    merge(events.onAuthorize(), events.onUnauthorize()).subscribe(() => this.forgetUser());
  }

  /**
   * The kept value; else the answer of the load that is under way; else that of a new load, which starts now.
   * Only a success is kept. The loader sends its own request: one shared with others may be older than the last change.
   */
  runCached<T>(key: CacheKey, load: () => Observable<T>): Observable<T> {
    if (typeOf(key) !== CacheType.Personal || this.personalKey() !== undefined || !this.findPersonalKey) {
      return this.run(key, load);
    }
    const answer = new AsyncSubject<T>();
    this.findPersonalKey()
      .pipe(
        take(1),
        switchMap(() => this.run(key, load)),
      )
      .subscribe(answer);
    return answer;
  }

  getCached<T>(key: string): T | undefined {
    return this.entries.get(this.placeOf(key))?.value as T | undefined;
  }

  /** Keeps a value and hands it to the key's listeners. */
  setCached(key: CacheKey, value: unknown): void {
    this.keep(key, value);
    this.changes.next({ key: key.key, value });
  }

  /** The kept values of those items that have one. */
  getCachedFor<Item, T>(items: Item | readonly Item[], keyOf: (item: Item) => string): Map<Item, T> {
    const values = asList(items).map((item) => [item, this.getCached<T>(keyOf(item))] as const);
    return new Map(values.filter((entry): entry is [Item, T] => !!entry[1]));
  }

  /** Keeps each item under its own key. */
  setCachedFor<Item>(
    type: CacheType,
    items: Item | readonly Item[],
    keyOf: (item: Item) => string,
    tags?: CacheKey['tags'],
  ): void {
    asList(items).forEach((item) => this.keep({ key: keyOf(item), type, tags }, item));
  }

  /** Forgets the active company's value; an answer that is still on its way isn't kept either. */
  removeByKey(key: string): void {
    this.entries.delete(this.placeOf(key));
  }

  /** Forgets all values of a kind, those of every company. */
  removeType(type: CacheType): void {
    for (const [place, entry] of this.entries) {
      if (typeOf(entry.key) === type) {
        this.entries.delete(place);
      }
    }
  }

  /**
   * Balances and documents are old by now, all of them, as statements and lists of documents must fit together. Those who
   * show them ask for them again, and have the old ones until the new ones come.
   */
  renewOld(): void {
    const tags = [DataService.BALANCE_TAG, DataService.DOCUMENT_TAG];
    for (const entry of this.entries.values()) {
      const { key } = entry.key;
      if (!entry.isLoading && tags.some((tag) => this.hasTag(key, tag))) {
        entry.answer = undefined;
        this.changes.next({ key });
      }
    }
  }

  /** Forgets all values, and the kinds and tags of their keys. */
  removeAll(): void {
    this.entries.clear();
    this.keys.clear();
  }

  /**
   * The keys, as `getCached` and `setCached` take them, of the active company's values that begin so, the newest last.
   * Old values aren't among them: a correction would make them pass for new.
   */
  getExactKeys(prefix: string): string[] {
    return [...this.entries]
      .filter(
        ([place, { key, answer, isLoading }]) => answer && !isLoading && place === this.placeOf(key.key),
      )
      .map(([, { key }]) => key.key)
      .filter((key) => key.startsWith(prefix));
  }

  /** The newest of them, or "". */
  getExactKey(prefix: string): string {
    return this.getExactKeys(prefix).at(-1) ?? '';
  }

  /** The data behind these keys has changed: forgets it and tells those who show it, with a value if one is given. */
  dataChange(
    keys: string | readonly string[],
    { announce = true, value }: { announce?: boolean; value?: unknown } = {},
  ): void {
    for (const key of asList(keys)) {
      this.removeByKey(key);
      if (announce) {
        this.changes.next({ key, value });
      }
    }
  }

  /** Forgets the data now; the returned function tells those who show it. */
  dataChangeReset(keys: string | readonly string[]): (value?: unknown) => void {
    this.dataChange(keys, { announce: false });
    return (value) => asList(keys).forEach((key) => this.changes.next({ key, value }));
  }

  /** The data of all keys with this tag has changed. With `keep` their listeners are told, but it stays. */
  dataChangeTag(tag: string, keep = false): void {
    for (const key of this.keys.keys()) {
      if (this.hasTag(key, tag)) {
        if (!keep) {
          this.removeByKey(key);
        }
        this.changes.next({ key });
      }
    }
    // Also those hear it who wait for the first data of this tag.
    this.changes.next({ tag });
  }

  /** Tells once for each burst of changes, 100 ms after the last; with the new value if there is one. */
  onDataChange<T = unknown>(keys: string | readonly string[]): Observable<T | undefined> {
    const wanted = asList(keys);
    return this.listen(({ key }) => key !== undefined && wanted.includes(key));
  }

  onDataChangeTag<T = unknown>(tag: string): Observable<T | undefined> {
    return this.listen((change) => change.tag === tag || this.hasTag(change.key, tag));
  }

  /** The id of the active company, "" when there is none; absent while it isn't known. Templates and effects follow it. */
  getPersonalKey(): string | undefined {
    return this.personalKey();
  }

  /**
   * From now on personal data is that of this company. Answers that are still on their way to the former one are kept
   * for nobody, and balances are asked anew: money moves also while the user looks at another company. Without an id,
   * personal data waits until the next call.
   */
  changePersonalKey(companyId: string | undefined): void {
    if (companyId === this.personalKey()) {
      return;
    }
    this.personalKey.set(companyId);
    this.forgetFormerCompany();
    if (companyId !== undefined) {
      if (isDevMode()) {
        console.debug(`Установка кеш ключа для компании: ${companyId}`);
      }
      const personal = [...this.keys.values()].filter((key) => typeOf(key) === CacheType.Personal);
      personal.forEach(({ key }) => this.changes.next({ key }));
    }
  }

  /** How personal data finds out for which company the user acts. It must end in a call of `changePersonalKey`. */
  setPersonalKeySource(find: () => Observable<unknown>): void {
    this.findPersonalKey = find;
  }

  private run<T>(key: CacheKey, load: () => Observable<T>): Observable<T> {
    const place = this.register(key);
    const entry = this.entries.get(place) ?? this.createEntry(key);
    if (!entry.answer && entry.value !== undefined && this.isBankSlow) {
      // With more questions at once, those of the user wouldn't get through. Whoever asks hears when the bank has answered.
      entry.isLate = true;
      return of(entry.value as T);
    }
    return (entry.answer ?? this.read(place, entry, load)) as Observable<T>;
  }

  /**
   * Asks the bank. Where it fails, an old value stays until the next renewal; where it is slow, whoever asks goes on with
   * the old value after a moment, and hears of the new one later.
   */
  private read(place: string, entry: Entry, load: () => Observable<unknown>): Observable<unknown> {
    const { key, value: old } = entry;
    const loaded = new AsyncSubject<unknown>();
    const answer = new AsyncSubject<unknown>();
    entry.answer = answer;
    entry.isLoading = true;
    this.entries.set(place, entry);
    // What was forgotten or replaced in the meantime doesn't come back with a late answer.
    const isAwaited = () => this.entries.get(place) === entry;
    const oldOr = (other: Observable<unknown>) =>
      defer(() => (old !== undefined && isAwaited() ? of(old) : other));
    loaded
      .pipe(
        catchError(() => EMPTY),
        defaultIfEmpty(undefined),
      )
      .subscribe((value) => {
        if (isAwaited() && value !== undefined) {
          this.keep(key, value, entry.isLate);
        } else if (isAwaited()) {
          this.entries.delete(place);
        }
        this.tellOfLate();
      });
    const goOn = () => {
      entry.isLate = old !== undefined;
      return oldOr(loaded);
    };
    loaded.pipe(timeout({ first: longestWait, with: goOn })).subscribe(answer);
    concat(defer(load), oldOr(EMPTY))
      .pipe(
        take(1),
        catchError((error: unknown) => oldOr(throwError(() => error))),
      )
      .subscribe(loaded);
    return answer;
  }

  private get isBankSlow(): boolean {
    return [...this.entries.values()].some(({ isLate, isLoading }) => isLate && isLoading);
  }

  /** Once no answer is late any more, all who show such data ask again, whatever key of its kind they listen to. */
  private tellOfLate(): void {
    if (this.isBankSlow) {
      return;
    }
    const late = [...this.entries.values()].filter(({ isLate }) => isLate);
    late.forEach((entry) => (entry.isLate = false));
    new Set(late.flatMap(({ key }) => asList(key.tags))).forEach((tag) => this.dataChangeTag(tag, true));
  }

  private keep(key: CacheKey, value: unknown, isLate = false): void {
    const place = this.register(key);
    const entry = this.createEntry(key);
    entry.isLate = isLate;
    entry.value = value;
    entry.answer = of(value);
    this.entries.set(place, entry);
  }

  private createEntry(key: CacheKey): Entry {
    return new Entry(this.keys.get(key.key) ?? key, this.personalKey());
  }

  private register(key: CacheKey): string {
    if (!this.keys.has(key.key)) {
      this.keys.set(key.key, key);
    }
    return this.placeOf(key.key);
  }

  /** Where the value of a key stands now: personal ones apart for each company. */
  private placeOf(key: string): string {
    const isPersonal = typeOf(this.keys.get(key) ?? { key }) === CacheType.Personal;
    return isPersonal && this.personalKey() ? `${key}_${this.personalKey()}` : key;
  }

  private hasTag(key: string | undefined, tag: string): boolean {
    return asList(this.keys.get(key ?? '')?.tags).includes(tag);
  }

  private listen<T>(isWanted: (change: Change) => boolean): Observable<T | undefined> {
    return this.changes.pipe(
      filter(isWanted),
      debounceTime(100),
      map(({ value }) => value as T | undefined),
    );
  }

  /** Personal data that is still on its way, came while the company wasn't known, or changes when money moves. */
  private forgetFormerCompany(): void {
    for (const [place, { key, isLoading, companyId }] of this.entries) {
      const isOutdated =
        isLoading || companyId === undefined || this.hasTag(key.key, DataService.BALANCE_TAG);
      if (typeOf(key) === CacheType.Personal && isOutdated) {
        this.entries.delete(place);
      }
    }
  }

  private forgetUser(): void {
    this.removeAll();
    this.personalKey.set(undefined);
  }
}

function typeOf(key: CacheKey): CacheType {
  return key.type ?? CacheType.Personal;
}
