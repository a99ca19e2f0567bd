import { Component } from '@angular/core';
import { IconComponent } from '../icons/icon';

/** The turning mark of something that works, in the colour of the text around it. */
@Component({
  selector: 'vn-spinner',
  imports: [IconComponent],
  template: `<vn-icon name="loading" />`,
  styles: `
    :host {
      display: inline-grid;
      animation: turn 900ms linear infinite;
    }
  `,
  host: { role: 'status', 'aria-label': 'Загрузка' },
})
export class SpinnerComponent {}
