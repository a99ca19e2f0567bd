import { Component, input, output } from '@angular/core';
import { IconComponent, IconName } from '@/ui/kit';

/** An icon beside a page's title. */
@Component({
  selector: 'salary-project-bar-button',
  imports: [IconComponent],
  template: `<button type="button" [attr.aria-label]="label()" (click)="press.emit()">
    <vn-icon [name]="icon()" />
  </button>`,
  styles: `
    button {
      display: grid;
      place-items: center;
      width: var(--tap);
      height: var(--tap);
    }
  `,
})
export class BarButtonComponent {
  readonly icon = input.required<IconName>();
  readonly label = input.required<string>();
  readonly press = output<void>();
}
