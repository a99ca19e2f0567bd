import { EMPTY, Observable, catchError, debounceTime, finalize, switchMap, tap } from 'rxjs';
import { AppValidators, AutocompleteControlModel, SelectItem } from '@/ui/forms';
import { DictionaryItem } from '@/user';

/** Milliseconds without a key after which the bank is asked. */
const typingPause = 200;
const shortestQuery = 3;

/** A foreign bank by its SWIFT code, looked up while the user types. The latest text wins. */
export class SwiftField extends AutocompleteControlModel {
  constructor(name: string) {
    super(name, '', [], {
      label: 'SWIFT-код банка',
      required: true,
      offDefaultSearch: true,
      showDescription: true,
    });
  }

  searchWith(findBanks: (swift: string) => Observable<readonly DictionaryItem[]>): void {
    this.onChageQuery
      .pipe(
        debounceTime(typingPause),
        switchMap((query) => {
          const known = this.items.filter(
            ({ Name }) => query && Name.toUpperCase().startsWith(query.toUpperCase()),
          );
          const mayBeCode = query.length >= shortestQuery && !/[а-яё-]/i.test(query);
          this.filteringCallback.next(known);
          return mayBeCode && (query.length === shortestQuery || !known.length)
            ? this.load(findBanks(query.trim()))
            : EMPTY;
        }),
      )
      .subscribe();
  }

  private load(banks: Observable<readonly DictionaryItem[]>): Observable<unknown> {
    this.Loading = true;
    return banks.pipe(
      tap((found) => {
        this.items = found.map(({ Swift, Name }) => new SelectItem(Swift, Swift, Name));
        // A search that the user gives up must not spoil the code that the field already has.
        const codes = [
          ...found.map(({ Swift }) => Swift),
          ...(this.Control.valid ? [this.CurrentValue] : []),
        ];
        this.replaceOptions(
          { customValidators: [AppValidators.checkAutocomplteItems(codes)] },
          { emitEvent: true },
        );
      }),
      catchError(() => EMPTY),
      finalize(() => (this.Loading = false)),
    );
  }
}
