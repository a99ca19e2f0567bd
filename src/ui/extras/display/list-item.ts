import { Component, booleanAttribute, input } from '@angular/core';

/** A row with slots: `list-item-img` for its picture, `list-item-label` and `list-item-descr` for its two lines. */
@Component({
  selector: 'list-item',
  template: `
    @if (iconImage() || cssClassIcon()) {
      <span class="list-item__icon mark" [class]="cssClassIcon()"
        ><ng-content select="[list-item-img]"
      /></span>
    }
    <div class="row__text">
      <div class="text-strong"><ng-content select="[list-item-label]" /></div>
      <div class="text-small"><ng-content select="[list-item-descr]" /></div>
    </div>
  `,
  styles: `
    :host(.row) {
      border-top: 0;
      overflow-wrap: anywhere;
    }
    :host(:not(.list-item_last)) {
      border-bottom: 1px solid var(--line);
    }
    .list-item__icon ::ng-deep img {
      max-width: 100%;
      max-height: 100%;
    }
  `,
  host: { class: 'row', '[class.list-item_last]': 'last()' },
})
export class ListItemComponent {
  /** No line below it. */
  readonly last = input(false, { transform: booleanAttribute });
  /** A class that gives the picture. */
  readonly cssClassIcon = input('');
  /** There is a picture in the slot. */
  readonly iconImage = input(false, { transform: booleanAttribute });
}
