import { Component } from '@angular/core';

/** The grey shapes of a day with operations. */
@Component({
  selector: 'vn-history-skeleton',
  template: `
    <span class="bone day"></span>
    <div class="card">
      @for (row of rows; track $index) {
        <div class="row">
          <span class="bone bone_mark"></span>
          <span class="row__text stack stack_close">
            <span class="bone"></span>
            <span class="bone bone_short"></span>
          </span>
          <span class="bone sum"></span>
        </div>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
    .day {
      width: 9rem;
      margin: 15px 0;
    }
    .row > .sum {
      width: 6rem;
    }
  `,
})
export class HistorySkeletonComponent {
  protected readonly rows = Array.from({ length: 6 });
}
