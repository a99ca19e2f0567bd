import { Component, input } from '@angular/core';
import { IconComponent } from '@/ui/kit';
import type { IconName } from '@/ui/kit';
import type { ProductViewModel } from '../../views/product-view-model';

/** The top of a product's slide: its icon, name and number. What stands inside goes to the right of them. */
@Component({
  selector: 'vn-slide-head',
  imports: [IconComponent],
  template: `
    <span class="mark"><vn-icon [name]="icon()" /></span>
    <div>
      <p class="text-strong">{{ model().Title }}</p>
      <p class="text-small">{{ model().Number }}</p>
    </div>
    <ng-content />
  `,
  styles: `
    :host {
      display: grid;
      grid-auto-flow: column;
      grid-template-columns: auto 1fr;
      align-items: center;
      gap: var(--s3);
      overflow-wrap: anywhere;
    }
  `,
})
export class SlideHeadComponent {
  readonly model = input.required<ProductViewModel>();
  readonly icon = input.required<IconName>();
}
