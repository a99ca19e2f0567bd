import { Directive, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent } from 'rxjs';
import { injectHost } from '../host-element';

/** Hears every click of the document before its target does, so also those that the target stops. */
function watchClicks(listener: (event: Event, isInside: boolean) => void): void {
  const host = injectHost();
  fromEvent(document, 'click', { capture: true })
    .pipe(takeUntilDestroyed())
    .subscribe((event) => listener(event, host.contains(event.target as Node)));
}

/** Reports every click on its element or within it. */
@Directive({ selector: '[clickin]' })
export class ClickinDirective {
  readonly clickin = output<void>();

  constructor() {
    watchClicks((_, isInside) => {
      if (isInside) {
        this.clickin.emit();
      }
    });
  }
}

/** Reports every click outside its element. */
@Directive({ selector: '[clickout]' })
export class ClickoutDirective {
  readonly clickout = output<Event>();

  constructor() {
    watchClicks((event, isInside) => {
      if (!isInside) {
        this.clickout.emit(event);
      }
    });
  }
}
