/*
 * Shows either the details of one point or a list to choose from, depending on whether selected
 * holds an item. The input feeds both the grouped list and the starting choice; a tap on a row
 * sets the choice and the link back clears it. That link is left out for a single point, which has
 * no list to return to.
 */
import { Component, computed, input, linkedSignal } from '@angular/core';
import { groupByKey } from '@/core/utilities';
import { ModalPageBase } from '@/ui/dialogs';
import { IconComponent, UiButtonComponent } from '@/ui/kit';
import type { AtmItem } from '../data/atm-item';
import { AtmBalloonComponent } from './atm-balloon';

/** What a tap on the map has met: one point, or the points of a cluster to choose from. */
@Component({
  selector: 'vn-atm-points-modal',
  imports: [AtmBalloonComponent, IconComponent, UiButtonComponent],
  template: `
    @if (selected(); as item) {
      <div class="modal__content stack fade-in">
        <atm-balloon [item]="item" />
        @if (items().length > 1) {
          <vn-ui-button type="link" (onClick)="selected.set(undefined)">Назад к списку</vn-ui-button>
        }
      </div>
    } @else {
      <header class="modal__header"><h2 class="modal__title">Отделения и банкоматы</h2></header>
      <div class="modal__content fade-in">
        @for (item of byType(); track item.Key) {
          <button type="button" class="row" [class.row_first]="$first" (click)="selected.set(item)">
            <span class="row__text">
              {{ item.Atm.Objname }}
              @if (item.Atm.Phone) {
                <span class="text-small">{{ item.Atm.Phone }}</span>
              }
              <span class="text-small">{{ item.Atm.Worktime }}</span>
            </span>
            <vn-icon name="right" />
          </button>
        }
      </div>
    }
  `,
  styles: `
    atm-balloon {
      padding-top: var(--s5);
    }
    .text-small {
      display: block;
    }
    .row {
      padding-inline: var(--s3);
      border-radius: var(--r-field);
      text-align: start;
      content-visibility: auto;
      contain-intrinsic-size: auto 88px;
    }
    .row_first {
      background: var(--ground);
    }
  `,
})
export class AtmPointsModal extends ModalPageBase {
  readonly items = input.required<readonly AtmItem[]>();

  /**
   * Flattening the groups puts points with the same TypeCaption next to each other. Rows are
   * tracked by Key, so keys have to differ within one set.
   */
  protected readonly byType = computed(() =>
    groupByKey(this.items(), ({ Atm }) => Atm.TypeCaption).flatMap(({ Values }) => Values),
  );
  /**
   * A single item is chosen from the start, so its details open without a list; with two or more
   * the value starts as undefined. A new set of items resets the choice by the same rule, so a
   * point of an earlier set can't stay open.
   */
  protected readonly selected = linkedSignal(() => (this.items().length === 1 ? this.items()[0] : undefined));
}
