import { Directive, computed, input } from '@angular/core';

const grounds = new Map([
  ['loader_blur', 'rgb(255 255 255 / 0.7)'],
  ['loader_height-transparent', 'none'],
  ['preloadingLayer_transparent', 'none'],
  ['loader_height-white', 'var(--card)'],
]);

/** More looks of a `<loader>`: small dots, a place within the text, and both size and ground by the name of a class. */
@Directive({
  selector: 'loader[typeSize], loader[typeDisplay], loader[customCssClass], loader[customCssClassSize]',
  host: {
    '[style.display]': 'typeDisplay()',
    '[style.--loader-position]': 'typeDisplay() && "static"',
    '[style.--loader-height]': 'isInText() ? "1lh" : null',
    '[style.--loader-ground]': 'ground()',
    '[style.--loader-dot]': 'isSmall() ? "5px" : null',
  },
})
export class LoaderLookDirective {
  readonly typeSize = input<'small' | 'normal'>('normal');
  /** It covers nothing, but stands like a paragraph or like a word. */
  readonly typeDisplay = input<'block' | 'inline-block'>();
  readonly customCssClass = input('');
  readonly customCssClassSize = input('');

  protected readonly isInText = computed(() => this.typeDisplay() === 'inline-block');
  protected readonly isSmall = computed(
    () => this.typeSize() === 'small' || this.customCssClassSize() === 'mainloader_s',
  );
  protected readonly ground = computed(
    () => grounds.get(this.customCssClass()) ?? (this.typeDisplay() && 'none'),
  );
}
