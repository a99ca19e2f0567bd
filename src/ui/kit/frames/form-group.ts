import { Component } from '@angular/core';
import { newGuid } from '@/core/utilities';

/** Fields that belong together, under the heading marked `form-group-title`. */
@Component({
  selector: 'vn-form-group',
  template: `
    <div class="form-group__title" [id]="titleId"><ng-content select="[form-group-title]" /></div>
    <div class="form-group__fields card card_pad stack"><ng-content /></div>
  `,
  styles: `
    :host {
      display: block;
    }
    .form-group__title {
      display: flex;
      align-items: center;
      gap: var(--s2);
      margin-bottom: var(--s2);
      font: var(--t-head);
      overflow-wrap: anywhere;
    }
    .form-group__title:empty {
      display: none;
    }
  `,
  host: { role: 'group', '[attr.aria-labelledby]': 'titleId' },
})
export class FormGroupComponent {
  protected readonly titleId = newGuid();
}
