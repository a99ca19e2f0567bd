import { Directive, booleanAttribute, effect, input, signal } from '@angular/core';

/** How long a block may take to open, in ms. */
const openingTime = 500;

/** For a block that opens and closes: it cuts off what sticks out, except while it stands fully open. */
@Directive({ selector: '[toggleProperty]', host: { '[style.overflow]': 'overflow()' } })
export class TogglePropertyDirective {
  readonly toggleProperty = input(false, { transform: booleanAttribute });

  protected readonly overflow = signal<'hidden' | 'visible' | undefined>(undefined);

  constructor() {
    effect((onCleanup) => {
      if (this.toggleProperty()) {
        const opening = setTimeout(() => this.overflow.set('visible'), openingTime);
        onCleanup(() => clearTimeout(opening));
      } else {
        this.overflow.set('hidden');
      }
    });
  }
}
