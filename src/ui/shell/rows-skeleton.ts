import { Component } from '@angular/core';

/** The grey shapes of a card with rows, as most pages have it. */
@Component({
  selector: 'vn-rows-skeleton',
  template: `
    @for (row of rows; track $index) {
      <div class="row">
        <span class="bone bone_mark"></span>
        <span class="row__text stack stack_close">
          <span class="bone"></span>
          <span class="bone bone_short"></span>
        </span>
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  host: { class: 'card', role: 'status', 'aria-label': 'Загрузка' },
})
export class RowsSkeletonComponent {
  protected readonly rows = Array.from({ length: 4 });
}
