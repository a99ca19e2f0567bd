import { DestroyRef, Signal, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, ReplaySubject, Subscription, defer, throwIfEmpty } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { SessionLock } from '@/core/session';
import { DataLoadingScheduler } from './data-loading-scheduler';
import { DataService } from './data-service';

export interface CompanyDataOptions<T, Params> {
  /** What is asked for, read from signals. When it changes, the former value is gone and the new one is loaded. */
  readonly params?: () => Params;
  readonly load: (params: Params) => Observable<T>;
  /** Tells that the data has changed at the bank, such as `dataService.onDataChangeTag(…)`. */
  readonly reloadOn?: Observable<unknown>;
  /** The user types into the value, so a pull-to-refresh leaves it alone. */
  readonly isForm?: boolean;
}

interface State<T> {
  readonly value?: T;
  readonly error?: unknown;
  readonly isLoading: boolean;
}

/**
 * Something of the active company, as a page shows it with `<vn-loaded>`:
 *
 *     protected readonly card = new CompanyData({
 *       params: () => this.id(),
 *       load: (id) => this.cardService.getCard(id),
 *       reloadOn: this.productService.onProductChange(),
 *     });
 *
 * It loads when the page opens, when the company or the params change, and when the user pulls the page down. With the
 * company its data is gone at once, and no late answer brings it back; otherwise the latest load wins, and until then
 * the former value stays. A load that ends without a value has failed.
 */
export class CompanyData<T, Params = undefined> {
  readonly value = computed(() => this.state().value);
  /** Why the last load failed. */
  readonly error = computed(() => this.state().error);
  readonly isLoading = computed(() => this.state().isLoading);

  private readonly dataService = inject(DataService);
  private readonly params = computed(() => this.options.params?.() as Params);
  /** A new object whenever the company or the params change. */
  private readonly question: Signal<{ params: Params }> = computed(() => ({
    companyId: this.dataService.getPersonalKey(),
    params: this.params(),
  }));
  private readonly state = linkedSignal<unknown, State<T>>({
    source: this.question,
    computation: () => ({ isLoading: true }),
  });
  private asked?: unknown;
  private running = Subscription.EMPTY;

  constructor(private readonly options: CompanyDataOptions<T, Params>) {
    const lock = inject(SessionLock);
    // Under the lock the question waits until the user is back.
    effect(() => {
      if (this.question() !== this.asked && lock.isUnlocked()) {
        this.load();
      }
    });
    options.reloadOn?.pipe(takeUntilDestroyed()).subscribe(() => this.load());
    const leavePull = options.isForm ? undefined : inject(DataLoadingScheduler).register(() => this.load());
    inject(DestroyRef).onDestroy(() => {
      leavePull?.();
      this.running.unsubscribe();
    });
  }

  /** Loads anew. The stream tells when the first answer is there or another load has taken this one's place. */
  load(): Observable<void> {
    return untracked(() => this.ask(this.question()));
  }

  private ask(question: { params: Params }): Observable<void> {
    const answered = new ReplaySubject<void>(1);
    const settle = (state: State<T>) => {
      if (question === this.question()) {
        this.state.set(state);
      }
      answered.next();
    };
    this.asked = question;
    this.running.unsubscribe();
    this.state.update((state) => ({ ...state, isLoading: true }));
    this.running = defer(() => this.options.load(question.params))
      .pipe(throwIfEmpty(() => ErrorModel.create('Не удалось получить ответ банка.')))
      .subscribe({
        next: (value) => settle({ value, isLoading: false }),
        error: (error: unknown) => settle({ value: this.value(), error, isLoading: false }),
      });
    this.running.add(() => answered.complete());
    return answered;
  }
}
