import { Component, input } from '@angular/core';
import type { ControlCounter } from '../models/control-counter';

/** Says how many of a form's required fields are filled in. */
@Component({
  selector: 'controls-counter-control',
  template: `
    @if (model(); as counter) {
      <span class="count" [class.is-success]="counter.Valid === counter.All">
        {{ counter.Valid }} из {{ counter.All }}
      </span>
      обязательных полей заполнено
    }
  `,
  styles: `
    :host {
      display: block;
      color: var(--ink-2);
      font: var(--t-small);
    }
    .count {
      display: inline-block;
      margin-right: var(--s1);
      padding: 2px var(--s2);
      border-radius: var(--r-pill);
      background: var(--error-soft);
      color: var(--error-ink);
      font-weight: 600;
    }
    .count.is-success {
      background: var(--good-soft);
      color: var(--good-ink);
    }
  `,
})
export class ControlsCounterControlComponent {
  readonly model = input<ControlCounter>();
}
