import { Component, input } from '@angular/core';

/** The repaid share of a credit from the left, and the overdue share from the right. Both are CSS widths. */
@Component({
  selector: 'vn-repaid-bar',
  template: `<span class="paid" [style.width]="paid()"></span
    ><span class="overdue" [style.width]="overdue()"></span>`,
  styles: `
    :host {
      display: flex;
      justify-content: space-between;
      height: 8px;
      overflow: hidden;
      border-radius: var(--r-pill);
      background: var(--line);
    }
    .paid {
      background: var(--accent);
    }
    .overdue {
      background: var(--error);
    }
  `,
})
export class RepaidBarComponent {
  readonly paid = input('0');
  readonly overdue = input('0');
}
