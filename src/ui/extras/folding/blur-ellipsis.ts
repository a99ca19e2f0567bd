import { Directive, booleanAttribute, computed, input, numberAttribute, signal } from '@angular/core';
import { injectHost } from '../host-element';
import { watchSize } from '../watch-size';

/** The share of the fading end that is fully transparent. */
const blankShare = 0.29;

/** Cuts a text that is higher than `maxHeight` px and lets its last line fade. */
@Directive({
  selector: '[blurEllipsis]',
  host: {
    '[style.max-height.px]': 'isCut() ? maxHeight() : null',
    '[style.overflow]': 'isCut() ? "hidden" : null',
    '[style.mask]': 'isCut() ? mask() : null',
  },
})
export class BlurEllipsisDirective {
  readonly maxHeight = input.required({ transform: numberAttribute });
  /** How much of the last line fades, in per cent. */
  readonly blurWidth = input(40, { transform: numberAttribute });
  /** How high that line is, in px. */
  readonly blurHeight = input(22, { transform: numberAttribute });
  /** Leaves the text whole. */
  readonly ellipsisMode = input(false, { transform: booleanAttribute });

  private readonly wholeHeight = signal(0);
  protected readonly isCut = computed(() => !this.ellipsisMode() && this.wholeHeight() > this.maxHeight());
  protected readonly mask = computed(() => {
    const [width, height] = [this.blurWidth(), this.blurHeight()];
    const upperLines = `linear-gradient(black, black) top / 100% calc(100% - ${height}px)`;
    const lastLine = `linear-gradient(to left, transparent ${width * blankShare}%, black ${width}%) bottom / 100% ${height}px`;
    return `${upperLines} no-repeat, ${lastLine} no-repeat`;
  });

  constructor() {
    const host = injectHost();
    watchSize(
      () => [host],
      () => this.wholeHeight.set(host.scrollHeight),
    );
  }
}
