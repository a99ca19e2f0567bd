import { Directive, afterRenderEffect, input, output, untracked } from '@angular/core';

/** Reports that a list's last row is drawn: `<li [lastfor]="$last" (last)="…">`. */
@Directive({ selector: '[lastfor]' })
export class LastForDirective {
  readonly lastfor = input<unknown>();

  readonly last = output<{ value: true }>();

  constructor() {
    afterRenderEffect(() => {
      if (this.lastfor()) {
        untracked(() => this.last.emit({ value: true }));
      }
    });
  }
}
