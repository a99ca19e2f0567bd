import { DestroyRef, computed, effect, inject, linkedSignal, untracked } from '@angular/core';
import { Observable, ReplaySubject, Subscription, takeWhile } from 'rxjs';
import { SessionLock } from '@/core/session';
import { DataLoadingScheduler } from './data-loading-scheduler';
import { DataService } from './data-service';

interface State<T> {
  readonly value?: T;
  readonly error?: unknown;
  readonly isLoading: boolean;
}

/**
 * Something of the active company, as a page shows it:
 *
 *     protected readonly organization = new CompanyData(() => this.userService.getOrganization());
 *
 * It loads when the page opens, when the company changes and when the user pulls the page down. With the company its
 * data is gone at once, and no late answer brings it back; otherwise the latest load wins, and until then the former
 * value stays.
 */
export class CompanyData<T> {
  readonly value = computed(() => this.state().value);
  /** Why the last load failed. */
  readonly error = computed(() => this.state().error);
  readonly isLoading = computed(() => this.state().isLoading);

  private readonly dataService = inject(DataService);
  private readonly state = linkedSignal<string | undefined, State<T>>({
    source: () => this.dataService.getPersonalKey(),
    computation: () => ({ isLoading: true }),
  });
  private running = Subscription.EMPTY;

  constructor(private readonly request: () => Observable<T>) {
    const lock = inject(SessionLock);
    effect(() => {
      this.dataService.getPersonalKey();
      untracked(() => lock.isUnlocked() && this.load());
    });
    const leaveRefresh = inject(DataLoadingScheduler).register(() => this.load());
    inject(DestroyRef).onDestroy(() => {
      leaveRefresh();
      this.running.unsubscribe();
    });
  }

  /** Loads anew. The stream tells when the first answer is there or another load has taken this one's place. */
  load(): Observable<void> {
    const companyId = this.dataService.getPersonalKey();
    const answered = new ReplaySubject<void>(1);
    this.running.unsubscribe();
    this.state.update((state) => ({ ...state, isLoading: true }));
    this.running = this.request()
      .pipe(takeWhile(() => companyId === this.dataService.getPersonalKey()))
      .subscribe({
        next: (value) => {
          this.state.set({ value, isLoading: false });
          answered.next();
        },
        error: (error: unknown) => this.state.update(({ value }) => ({ value, error, isLoading: false })),
      });
    this.running.add(() => answered.complete());
    return answered;
  }
}
