/*
 * Shows the rating of one payee as an alert, driven by the `notice` signal. The INN and the retry
 * button feed one stream, and whichever changes starts a new `check` and abandons the running one.
 * Each check asks with `refresh`, so a kept rating isn't reused here. Failures turn into a notice
 * that offers the retry.
 */
import { Component, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import {
  BehaviorSubject,
  Observable,
  catchError,
  combineLatest,
  map,
  of,
  startWith,
  switchMap,
  throwIfEmpty,
} from 'rxjs';
import { ContragentRatingSettings } from '@/core/settings';
import { AppValidators } from '@/ui/forms';
import { AlertComponent, IconName } from '@/ui/kit';
import { ContragentRatingModel } from './contragent-rating-model';
import { ContragentRatingService } from './contragent-rating-service';

interface Notice {
  readonly type: string;
  readonly text: string;
  readonly icon?: IconName;
  readonly canRetry?: boolean;
}

/**
 * Only the failed notice can be retried; the empty one waits for another INN.
 */
const notices: Record<'empty' | 'loading' | 'failed', Notice> = {
  empty: { type: 'default', text: 'Для проверки контрагента введите ИНН', icon: 'empty-contragent' },
  loading: { type: 'loading', text: 'Проверка контрагента...' },
  failed: { type: 'error', text: 'Произошла ошибка', icon: 'error-contragent', canRetry: true },
};

/** Says how reliable the payee with this INN is. It asks anew for every INN, and shows only what belongs to it. */
@Component({
  selector: 'contragent-check-rating',
  imports: [AlertComponent],
  template: `
    @if (isOffered && notice().text) {
      <vn-alert withIcon [type]="notice().type" [icon]="notice().icon">
        <span alert-header>{{ notice().text }}</span>
        @if (notice().canRetry) {
          <button alert-aside type="button" class="retry" (click)="retry()">Повторить</button>
        }
      </vn-alert>
    }
  `,
  styles: `
    .retry {
      min-height: var(--tap);
      margin: calc((1.25rem - var(--tap)) / 2) 0;
      text-decoration: underline;
    }
  `,
})
export class ContragentCheckRatingComponent {
  readonly inn = input<string | null>();

  /**
   * Read once, when the component is created; later changes of the settings don't reach it.
   */
  protected readonly isOffered =
    !ContragentRatingSettings.Instance.Basic.MakeInvisible &&
    !!ContragentRatingSettings.Instance.EndPoints.GetContragentRatingWithoutClientPath;

  private readonly ratingService = inject(ContragentRatingService);
  /**
   * It has to hold a value from the start: `combineLatest` emits nothing until both sources have
   * emitted, so a plain `Subject` would hold back the first check until a retry.
   */
  private readonly tries = new BehaviorSubject<void>(undefined);

  protected readonly notice = toSignal(
    combineLatest([toObservable(this.inn), this.tries]).pipe(switchMap(([inn]) => this.check(inn ?? ''))),
    { initialValue: notices.empty },
  );

  /**
   * A signal that is set to the same INN emits nothing, so a repeat needs this second source. It
   * pairs the last INN with a new emission and runs `check` again.
   */
  protected retry(): void {
    this.tries.next();
  }

  /**
   * Half-typed numbers end here as the empty notice, without a request. For the rest the loading
   * notice comes first, which also takes the old rating or failure off the screen. `catchError`
   * stays within this inner stream so that the outer one survives for a retry.
   */
  private check(inn: string): Observable<Notice> {
    if (!inn || !AppValidators.checkValidInn(inn)) {
      return of(notices.empty);
    }
    return this.ratingService.getRating(inn, true).pipe(
      // A request that was dropped ends without an answer.
      throwIfEmpty(),
      map((rating) => (rating ? describe(rating) : notices.empty)),
      catchError(() => of(notices.failed)),
      startWith(notices.loading),
    );
  }
}

/**
 * A rating without a known code has an empty caption. The template shows no alert for an empty
 * text, so nothing is said of such a payee.
 */
function describe({ CodeCaption, Type }: ContragentRatingModel): Notice {
  return { type: Type ?? 'default', text: CodeCaption };
}
