import { Observable, filter, fromEvent, merge } from 'rxjs';

/** What only a person before the screen causes. */
const signs = ['visibilitychange', 'pointermove', 'pointerdown', 'keydown', 'wheel'];

/** Tells whenever the user stirs. A screen that goes dark is no sign of them. */
export function signsOfUser(): Observable<Event> {
  return merge(...signs.map((name) => fromEvent(document, name, { capture: true, passive: true }))).pipe(
    filter(() => document.visibilityState === 'visible'),
  );
}
