import { Observable, filter, fromEvent, merge } from 'rxjs';

/** What only a person before the screen causes. A screen reader may send nothing but the click. */
const signs = ['visibilitychange', 'pointermove', 'pointerdown', 'click', 'keydown', 'wheel'];

/** Tells whenever the user stirs. A screen that goes dark is no sign of them. */
export function signsOfUser(): Observable<Event> {
  return merge(...signs.map((name) => fromEvent(document, name, { capture: true, passive: true }))).pipe(
    filter(() => document.visibilityState === 'visible'),
  );
}
