import { Directive, booleanAttribute, computed, contentChildren, input, model, signal } from '@angular/core';
import { injectHost } from '../host-element';
import { watchSize } from '../watch-size';

/** An item of an `expandable` block: it is seen whole or not at all. */
@Directive({
  selector: '[expandable-item]',
  host: { '[style.visibility]': 'isHidden() ? "hidden" : null' },
})
export class ExpandableItemDirective {
  readonly element = injectHost();
  readonly isHidden = signal(false);
}

/** Shows only the items, marked `expandable-item`, that fit into `maxHeight` px, until `overflowVisibile` is set. */
@Directive({
  selector: '[expandable]',
  host: {
    '[style.height.px]': 'isMinimized() ? visibleHeight() : null',
    '[style.overflow]': 'isMinimized() ? "hidden" : null',
  },
})
export class ExpandableDirective {
  /** Without it everything is shown. */
  readonly maxHeight = input<number | null | undefined>(0);
  readonly overflowVisibile = input(false, { transform: booleanAttribute });
  /** Tells whether there is more than fits. */
  readonly expandable = model(false);

  protected readonly visibleHeight = signal(0);
  protected readonly isMinimized = computed(() => this.expandable() && !this.overflowVisibile());

  private readonly host = injectHost();
  private readonly items = contentChildren(ExpandableItemDirective);

  constructor() {
    watchSize(
      () => [this.host, ...this.items().map(({ element }) => element)],
      () => this.fitItems(),
    );
  }

  private fitItems(): void {
    const maxHeight = this.maxHeight() ?? Infinity;
    const { top } = this.host.getBoundingClientRect();
    const bottoms = this.items().map(({ element }) => element.getBoundingClientRect().bottom - top);
    const fitting = bottoms.filter((bottom) => bottom <= maxHeight);

    this.visibleHeight.set(fitting.length > 0 ? Math.max(...fitting) : maxHeight);
    this.expandable.set(fitting.length < bottoms.length);
    this.items().forEach((item, index) =>
      item.isHidden.set(this.isMinimized() && bottoms[index] > maxHeight),
    );
  }
}
