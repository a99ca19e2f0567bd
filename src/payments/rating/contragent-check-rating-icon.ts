/*
 * Turns an INN into one small picture, kept in the `picture` signal that both the template and the
 * host attributes read. Each change of `inn` starts a new `check` and drops the one before,
 * together with its pending wait or request. A check yields the loading picture first, then the
 * rating, the empty picture or the failed one.
 */
import { Component, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Observable, catchError, map, of, startWith, switchMap, throwIfEmpty, timer } from 'rxjs';
import { ContragentRatingSettings } from '@/core/settings';
import { AppValidators } from '@/ui/forms';
import { IconComponent, IconName } from '@/ui/kit';
import { ContragentRatingService } from './contragent-rating-service';

/**
 * An `icon` wins over `css` in the template. Without a `label` the host gets neither a role nor an
 * accessible name.
 */
interface Picture {
  readonly label?: string;
  readonly css?: string;
  readonly icon?: IconName;
}

const pictures: Record<'empty' | 'loading' | 'failed', Picture> = {
  empty: { icon: 'empty-contragent' },
  loading: { css: 'code-loading' },
  failed: { icon: 'error-contragent', label: 'Не удалось проверить' },
};

/** The wait before a rating is asked for, in ms: rows that only scroll by cost no request. */
const rest = 300;

/** How reliable the payee with this INN is, as a small picture for lists. It takes ratings that are kept. */
@Component({
  selector: 'contragent-check-rating-icon',
  imports: [IconComponent],
  template: `
    @if (picture().icon; as icon) {
      <vn-icon [name]="icon" />
    } @else {
      <span [class]="picture().css"></span>
    }
  `,
  styles: `
    :host {
      display: grid;
      place-items: center;
      width: 24px;
      height: 24px;
      color: var(--ink-3);
    }
  `,
  host: {
    '[style.display]': 'isHidden ? "none" : null',
    '[attr.role]': 'picture().label ? "img" : null',
    '[attr.aria-label]': 'picture().label || null',
  },
})
export class ContragentCheckRatingIconComponent {
  readonly inn = input<string | null>();

  protected readonly isHidden = ContragentRatingSettings.Instance.Basic.MakeInvisible;

  private readonly ratingService = inject(ContragentRatingService);

  /**
   * `toObservable` emits from an effect, so the initial value covers the time before the first INN
   * arrives.
   */
  protected readonly picture = toSignal(
    toObservable(this.inn).pipe(switchMap((inn) => this.check(inn ?? ''))),
    {
      initialValue: pictures.empty,
    },
  );

  /**
   * Failures become a picture inside this inner stream. If one got out, it would end the outer
   * stream, and later INNs would go unanswered.
   */
  private check(inn: string): Observable<Picture> {
    if (this.isHidden || !inn || !AppValidators.checkValidInn(inn)) {
      return of(pictures.empty);
    }
    // Only an INN that needs a request waits the 300 ms; a row gone after 200 ms has sent nothing.
    // A rating without a known code has no class and an empty caption, so it draws a bare span.
    return (this.ratingService.needsRequest(inn) ? timer(rest) : of(0)).pipe(
      switchMap(() => this.ratingService.getRating(inn)),
      throwIfEmpty(),
      map((rating) => (rating ? { css: rating.CodeCss, label: rating.CodeCaption } : pictures.empty)),
      catchError(() => of(pictures.failed)),
      startWith(pictures.loading),
    );
  }
}
