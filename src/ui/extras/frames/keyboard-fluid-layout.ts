import { Directive, afterNextRender } from '@angular/core';
import { injectHost } from '../host-element';

/** Makes its element lower by the height of the phone's keyboard while that is shown. */
@Directive({
  selector: '[keyboardfluidlayout]',
  host: {
    '(window:ionKeyboardDidShow)': 'makeRoom($event)',
    '(window:ionKeyboardDidHide)': 'host.style.height = "100%"',
  },
})
export class KeyboardFluidLayoutDirective {
  // Written by hand: a height that the template gives would win over a bound one.
  protected readonly host = injectHost();

  private fullHeight = 0;

  constructor() {
    afterNextRender(() => (this.fullHeight = this.host.offsetHeight));
  }

  protected makeRoom(event: Event): void {
    const { keyboardHeight } = (event as CustomEvent<{ keyboardHeight: number }>).detail;
    this.host.style.height = `${Math.max(0, this.fullHeight - keyboardHeight)}px`;
  }
}
