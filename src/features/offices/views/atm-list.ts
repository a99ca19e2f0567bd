/*
 * Draws the model's points as a long list in which a tapped row unfolds in place. The component
 * keeps no state and does no sorting: rows come from AtmItems in the model's order, and a tap
 * hands the item to toggleAtmInfo. The arrow, the background and the services then follow from the
 * model's Opened.
 */
import { Component, input } from '@angular/core';
import { IconComponent, LongListComponent, LongListRowDirective } from '@/ui/kit';
import type { AtmFilterModel } from '../data/atm-filter-model';

/** The points of a model, the nearest first. A tap on one shows its services. */
@Component({
  selector: 'atm-list',
  imports: [IconComponent, LongListComponent, LongListRowDirective],
  template: `
    <vn-long-list class="card" rowHeight="112">
      <button
        *longListRow="let item of model().AtmItems()"
        type="button"
        class="point"
        [attr.aria-expanded]="item === model().Opened()"
        (click)="model().toggleAtmInfo(item)"
      >
        <vn-icon [name]="item === model().Opened() ? 'up' : 'down'" />
        <span class="lines">
          <span class="text-strong">{{ item.Atm.Objname }}</span>
          <span>{{ item.Atm.Addr }}</span>
          @if (item.Atm.Phone) {
            <span class="text-small">{{ item.Atm.Phone }}</span>
          }
          <span class="text-small">{{ item.Atm.Worktime }}</span>
          @if (item === model().Opened() && item.Atm.Services.length) {
            <span class="lines services" animate.enter="unfold" animate.leave="fold">
              <span class="text-strong">Услуги</span>
              @for (service of item.Atm.Services; track $index) {
                <span>—&nbsp;{{ service }}</span>
              }
            </span>
          }
        </span>
      </button>
    </vn-long-list>
  `,
  styles: `
    .point {
      display: flex;
      gap: var(--s3);
      width: 100%;
      padding: var(--s3) var(--s4);
      text-align: start;
    }
    .point[aria-expanded='true'] {
      background: var(--accent-soft);
    }
    vn-icon {
      color: var(--ink-3);
    }
    .lines {
      display: grid;
      gap: 2px;
      overflow-wrap: anywhere;
    }
    .services {
      margin-top: var(--s2);
    }
  `,
})
export class AtmListComponent {
  /**
   * Rows are compared with Opened by identity, so the model has to give the same objects in both
   * places; an equal copy would leave its row folded. An opened point with no services changes its
   * arrow and background but gets no further block.
   */
  readonly model = input.required<AtmFilterModel>();
}
