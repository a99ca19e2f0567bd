import { Directive, computed, input } from '@angular/core';

/** Writes a card's number by its last four digits. */
@Directive({ selector: '[cardMaskNumber]', host: { '[textContent]': 'text()' } })
export class CardMaskNumberDirective {
  readonly cardMaskNumber = input<string | null>();
  /** What stands before the digits. */
  readonly symbols = input('');

  protected readonly text = computed(() => this.symbols() + (this.cardMaskNumber() ?? '').slice(-4));
}
