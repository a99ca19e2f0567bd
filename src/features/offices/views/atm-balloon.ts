/*
 * Shows one point's name, contacts, hours, status and services from a single input, and neither
 * loads nor changes anything. The phone and the services take room only when there are some, while
 * the line of hours also appears when just the status is known.
 */
import { Component, input } from '@angular/core';
import { IconComponent } from '@/ui/kit';
import type { AtmItem } from '../data/atm-item';

/** All about one point. */
@Component({
  selector: 'atm-balloon',
  imports: [IconComponent],
  template: `
    @let atm = item().Atm;
    <h2 class="text-head">{{ atm.Objname }}</h2>
    @if (atm.Phone) {
      <p class="fact"><vn-icon name="phone" />{{ atm.Phone }}</p>
    }
    <p class="fact"><vn-icon name="place" />{{ atm.Addr }}</p>
    @if (atm.Worktime || item().WorkingStatus) {
      <p class="fact">
        <vn-icon name="history" />{{ atm.Worktime }}
        @if (item().WorkingStatus; as status) {
          <span class="tag" [class]="item().IsWorking ? 'tag_good' : 'tag_quiet'">{{ status }}</span>
        }
      </p>
    }
    @if (atm.Services.length) {
      <h3 class="text-strong">Услуги</h3>
      <ul>
        @for (service of atm.Services; track $index) {
          <li>{{ service }}</li>
        }
      </ul>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s3);
      overflow-wrap: anywhere;
    }
    .fact {
      display: flex;
      align-items: start;
      gap: var(--s3);
      margin: 0;
    }
    vn-icon {
      color: var(--ink-3);
    }
    .tag {
      flex: none;
    }
    ul {
      margin: 0;
      padding-left: 1.2em;
      list-style: disc;
    }
  `,
})
export class AtmBalloonComponent {
  /**
   * Services is read for its length without a check, so a point without services needs an empty
   * array. IsWorking picks the look of the tag alone; its text is WorkingStatus as it comes.
   */
  readonly item = input.required<AtmItem>();
}
