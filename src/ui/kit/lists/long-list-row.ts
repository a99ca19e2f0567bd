import { Directive, TemplateRef, inject, input } from '@angular/core';

interface RowContext<Item> {
  readonly $implicit: Item;
  readonly index: number;
}

/** The items of a `vn-long-list`, and how one of them is drawn. */
@Directive({ selector: '[longListRow]' })
export class LongListRowDirective<Item> {
  readonly longListRowOf = input.required<readonly Item[]>();
  /** By what a row is recognised when the items are read anew; without it, by the item itself. */
  readonly longListRowKey = input<(item: Item) => unknown>((item) => item);
  /** An item that is drawn however far from the screen it is, so that its row can take the focus. */
  readonly longListRowSought = input<Item>();

  readonly template = inject<TemplateRef<RowContext<Item>>>(TemplateRef);

  static ngTemplateContextGuard<Item>(
    _row: LongListRowDirective<Item>,
    _context: unknown,
  ): _context is RowContext<Item> {
    return true;
  }
}
