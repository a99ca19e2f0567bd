import { signal } from '@angular/core';
import { Observable, catchError, debounceTime, defer, finalize, of, switchMap, tap } from 'rxjs';
import { withoutBlanks } from '@/core/utilities';
import { AutocompleteControlModel, SelectItem } from '@/ui/forms';

/** What the user types to find a bank. */
export type BankSearchMode = 'swift' | 'name';

export interface ForeignBank {
  readonly Swift: string;
  readonly Name: string;
}

/** The bank's directory is asked from so many characters on. */
const shortestQuery = 3;
/** Codes have eight characters, or eleven with the branch. */
const wholeCode = /^[A-Z\d]{8}([A-Z\d]{3})?$/;
/** "SWIFT: ", "BIC/SWIFT code ". A code may itself begin with "BIC", so something has to part the two. */
const codeName = /^.*\b(?:SWIFT|BIC)(?:\W+code)?\W+(?=\w)/i;
/** With it a code means the bank's head office, as it does without. */
const headOffice = /^([A-Z\d]{8})XXX$/;
/** Milliseconds without typing after which the directory is asked. */
const queryPause = 200;

/** A bank abroad, found in the directory by its SWIFT code or by its name. */
export class SwiftBankControlModel extends AutocompleteControlModel {
  private mode: BankSearchMode = 'swift';
  /** Every bank that was found, the chosen one first: a later search doesn't undo a choice. */
  private readonly known = signal<readonly ForeignBank[]>([]);
  private readonly lastSearch = signal<'none' | 'answered' | 'failed'>('none');
  /** The code that a document came with. It needs no search. */
  private storedSwift = '';

  constructor(
    name: string,
    private readonly labels: Record<BankSearchMode, string> = {
      swift: 'SWIFT-код банка',
      name: 'Наименование банка',
    },
    required = true,
  ) {
    super(name, '', [], { label: labels.swift, required, offDefaultSearch: true, showDescription: true });
    this.replaceOptions({
      customValidators: [
        ({ value }) => {
          const message = this.findFault(value as string);
          return message ? { error: { message } } : null;
        },
      ],
    });
    this.onSelectItem.subscribe(({ RelatedData }) =>
      this.known.update((banks) => [RelatedData as ForeignBank, ...banks]),
    );
  }

  /** The code that goes into the document. */
  get Swift(): string {
    const found = this.find(this.CurrentValue)?.Swift;
    return found ?? (this.mode === 'swift' && this.CurrentValue ? this.CurrentValue : '');
  }

  override get Description(): string {
    const bank = this.find(this.CurrentValue);
    return bank ? this.toItem(bank).Description : '';
  }

  /** Without an answer the empty list shows the hint, and doesn't say that there is no such bank. */
  override get IsSearched(): boolean {
    return this.lastSearch() === 'answered';
  }

  override get Hint(): string {
    return 'Введите не менее трёх символов латиницей';
  }

  override get SearchFailure(): string {
    return this.lastSearch() === 'failed'
      ? 'Не удалось найти банк: справочник не ответил. Введите запрос ещё раз.'
      : '';
  }

  /** A code may be pasted with its name, in groups, in small letters and with the "XXX" that directories leave out. */
  override read(text: string): string {
    return this.mode === 'swift' ? shorten(withoutBlanks(text.replace(codeName, '')).toUpperCase()) : text;
  }

  setSwift(code = ''): void {
    this.storedSwift = code;
    this.prefill(code);
  }

  /** A bank that was found stays chosen; a text that is only typed goes. */
  setMode(mode: BankSearchMode): void {
    const bank = this.find(this.CurrentValue);
    this.mode = mode;
    this.items = bank ? [this.toItem(bank)] : [];
    this.replaceOptions({ label: this.labels[mode] });
    this.prefill(bank && this.toItem(bank).Name);
    this.Control.markAsUntouched();
  }

  /** From now on what is typed is searched for. Only the latest query counts, and a failed one ends nothing. */
  searchWith(searchSwift: (query: string, mode: BankSearchMode) => Observable<readonly ForeignBank[]>): void {
    this.onChageQuery
      .pipe(
        tap((query) => {
          this.Loading = this.needsDirectory(query);
          if (this.Loading) {
            // What the directory said before is about another text.
            this.lastSearch.set('none');
          }
        }),
        debounceTime(queryPause),
        switchMap((query) =>
          this.needsDirectory(query)
            ? this.follow(searchSwift(query.trim(), this.mode))
            : of(this.beginningWith(query)).pipe(tap((items) => this.filteringCallback.next(items))),
        ),
      )
      .subscribe();
  }

  private needsDirectory(query: string): boolean {
    const isSearchable = query.length >= shortestQuery && !/[а-яё-]/i.test(query);
    return isSearchable && (query.length === shortestQuery || !this.beginningWith(query).length);
  }

  private beginningWith(query: string): SelectItem[] {
    return this.items.filter(({ Name }) => query && Name.toUpperCase().startsWith(query.toUpperCase()));
  }

  private follow(search: Observable<readonly ForeignBank[]>): Observable<unknown> {
    return defer(() => {
      this.Loading = true;
      this.filteringCallback.next([]);
      return search;
    }).pipe(
      tap({ next: (banks) => this.offer(banks), error: () => this.lastSearch.set('failed') }),
      catchError(() => of(undefined)),
      finalize(() => (this.Loading = false)),
    );
  }

  private offer(banks: readonly ForeignBank[]): void {
    this.known.update((known) => [...known, ...banks]);
    this.items = banks.map((bank) => this.toItem(bank));
    this.lastSearch.set('answered');
    this.Control.updateValueAndValidity();
  }

  /** A whole code may be typed as long as the directory has said nothing; a name means nothing without its bank. */
  private findFault(value?: string): string | undefined {
    const isStored = this.mode === 'swift' && value === this.storedSwift;
    if (!value || isStored || this.find(value)) {
      return undefined;
    }
    if (this.mode === 'swift' && !this.IsSearched) {
      return wholeCode.test(value) ? undefined : 'SWIFT-код состоит из 8 или 11 знаков';
    }
    return 'Значение не из списка';
  }

  private find(value?: string | null): ForeignBank | undefined {
    return this.known().find(({ Name, Swift }) =>
      this.mode === 'swift' ? !!value && shorten(value) === shorten(Swift) : value === Name,
    );
  }

  private toItem(bank: ForeignBank): SelectItem<ForeignBank> {
    const [value, description] = this.mode === 'swift' ? [bank.Swift, bank.Name] : [bank.Name, bank.Swift];
    return new SelectItem(value, value, description, '', bank);
  }
}

function shorten(swift: string): string {
  return swift.replace(headOffice, '$1');
}
