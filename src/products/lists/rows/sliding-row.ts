/*
 * Lays the projected content and the action menu side by side in a horizontally scrolling box, so
 * the scroll position alone says whether the row is open. Swipes, the button and focus all move
 * that same position, and no separate flag has to be kept in step. With an empty `actions` list
 * neither the button nor the menu is drawn.
 */
import { Component, ElementRef, inject, input, output } from '@angular/core';
import { IconComponent } from '@/ui/kit';
import type { ProductActionModel } from '../../actions/product-action-model';
import type { ProductActionCode } from '../../models/product-action';
import { ProductContextMenuComponent } from '../../views/product-context-menu';

/** A row with actions beyond its right edge. A swipe brings them into sight, as does the focus, or a button for the mouse. */
@Component({
  selector: 'vn-sliding-row',
  imports: [IconComponent, ProductContextMenuComponent],
  template: `
    <div class="face">
      <ng-content />
      @if (actions().length) {
        <button type="button" class="more" aria-label="Действия" (click)="toggle()">
          <vn-icon name="more" />
        </button>
      }
    </div>
    @if (actions().length) {
      <product-context-menu [items]="actions()" (focusin)="slide(true)" (select)="choose($event)" />
    }
  `,
  styles: `
    :host {
      display: flex;
      overflow-x: auto;
      scroll-snap-type: x mandatory;
      scrollbar-width: none;
    }
    .face {
      display: grid;
      flex: 0 0 100%;
      grid-template-columns: minmax(0, 1fr) auto;
      scroll-snap-align: start;
    }
    .more {
      width: var(--tap);
      color: var(--ink-2);
      outline-offset: -2px;
    }
    product-context-menu {
      flex: none;
      max-width: 100%;
      scroll-snap-align: end;
    }
    @media (hover: none) {
      .more {
        display: none;
      }
    }
    @media (prefers-reduced-motion: no-preference) {
      :host {
        scroll-behavior: smooth;
      }
    }
  `,
})
export class SlidingRowComponent {
  readonly actions = input.required<readonly ProductActionModel[]>();
  readonly chosen = output<ProductActionCode>();

  private readonly row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected toggle(): void {
    // Only a fully closed row opens; one that is partly slid aside closes.
    this.slide(this.row.scrollLeft === 0);
  }

  protected choose(action: ProductActionCode): void {
    // The row is closed first, then the choice is reported to the parent.
    this.slide(false);
    this.chosen.emit(action);
  }

  protected slide(open: boolean): void {
    // `scrollWidth` is more than the row can scroll, and the browser clamps it: a 360px face with
    // a 200px menu gives 560, which ends at 200.
    this.row.scrollLeft = open ? this.row.scrollWidth : 0;
  }
}
