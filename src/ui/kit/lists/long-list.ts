import { Component, computed, contentChild, input, numberAttribute } from '@angular/core';
import { LongListPartComponent, partSize } from './long-list-part';
import { LongListRowDirective } from './long-list-row';

/**
 * Rows under each other, of any height. However many there are, only those near the screen are drawn, so a row keeps
 * its state in its item:
 *
 *     <vn-long-list class="card" rowHeight="64">
 *       <office-row *longListRow="let office of offices(); index as place" [office]="office" />
 *     </vn-long-list>
 */
@Component({
  selector: 'vn-long-list',
  imports: [LongListPartComponent],
  template: `
    @for (start of starts(); track start) {
      <vn-long-list-part [row]="row()" [start]="start" [rowHeight]="rowHeight()" />
    }
  `,
  styles: `
    :host {
      display: block;
      overflow: clip;
    }
    vn-long-list-part + vn-long-list-part {
      border-top: 1px solid var(--line);
    }
  `,
  host: { role: 'list' },
})
export class LongListComponent {
  /** How high a row usually is, in px: the room that is kept for one that hasn't been seen. */
  readonly rowHeight = input(64, { transform: numberAttribute });

  protected readonly row = contentChild.required<LongListRowDirective<unknown>>(LongListRowDirective);
  protected readonly starts = computed(() => {
    const length = Math.ceil(this.row().longListRowOf().length / partSize);
    return Array.from({ length }, (_, part) => part * partSize);
  });
}
