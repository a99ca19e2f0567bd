import {
  Directive,
  afterRenderEffect,
  booleanAttribute,
  input,
  numberAttribute,
  signal,
  untracked,
} from '@angular/core';
import { injectHost } from '../host-element';
import { watchSize } from '../watch-size';

/** A panel that would come this near to the top, in px, takes its `defaultMarginTop`. */
const leastTop = 50;

/** Places a panel a little above the middle of the window. */
@Directive({
  selector: '[modalPosition]',
  host: { '[style.margin-top.px]': 'marginTop()', '(window:resize)': 'followSize()' },
})
export class ModalPositionDirective {
  /** The share of the window's height by which it stands above the middle. */
  readonly upRatio = input(0.1, { transform: numberAttribute });
  readonly defaultMarginTop = input(leastTop, { transform: numberAttribute });
  readonly visible = input(false, { transform: booleanAttribute });
  /** The window stays where it is when its size changes. */
  readonly disabled = input(false, { transform: booleanAttribute });

  protected readonly marginTop = signal<number | undefined>(undefined);

  private readonly host = injectHost();

  constructor() {
    afterRenderEffect(() => {
      this.disabled();
      this.place();
    });
    watchSize(
      () => [this.host],
      () => untracked(() => this.followSize()),
    );
  }

  protected followSize(): void {
    if (!this.disabled()) {
      this.place();
    }
  }

  private place(): void {
    if (!this.visible()) {
      return;
    }
    const top = Math.round((innerHeight - this.host.offsetHeight) / 2 - innerHeight * this.upRatio());
    this.marginTop.set(top > leastTop ? top : this.defaultMarginTop());
  }
}
