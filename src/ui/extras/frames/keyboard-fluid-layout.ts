import { Directive, afterNextRender, signal } from '@angular/core';
import { injectHost } from '../host-element';

/** Makes its element lower by the height of the phone's keyboard while that is shown. */
@Directive({
  selector: '[keyboardfluidlayout]',
  host: {
    '[style.height]': 'height()',
    '(window:ionKeyboardDidShow)': 'makeRoom($event)',
    '(window:ionKeyboardDidHide)': 'height.set("100%")',
  },
})
export class KeyboardFluidLayoutDirective {
  protected readonly height = signal<string | undefined>(undefined);

  private fullHeight = 0;

  constructor() {
    const host = injectHost();
    afterNextRender(() => (this.fullHeight = host.offsetHeight));
  }

  protected makeRoom(event: Event): void {
    const { keyboardHeight } = (event as CustomEvent<{ keyboardHeight: number }>).detail;
    this.height.set(`${Math.max(0, this.fullHeight - keyboardHeight)}px`);
  }
}
