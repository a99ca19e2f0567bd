import { Directive, input } from '@angular/core';

/**
 * Makes the text area within grow with its text. The text stands there a second time, unseen, and gives the height:
 * so nothing has to be measured while the user types.
 */
@Directive({
  selector: '[growingText]',
  host: {
    class: 'growing-text',
    '[attr.data-text]': 'growingText() ?? ""',
    '[style.--min-rows]': 'minRows()',
    '[style.--max-rows]': 'maxRows()',
  },
})
export class GrowingTextDirective {
  readonly growingText = input.required<string | null | undefined>();
  readonly minRows = input(1);
  /** With more rows the text scrolls. */
  readonly maxRows = input(15);
}
