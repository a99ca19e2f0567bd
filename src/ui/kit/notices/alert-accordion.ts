import { Component, booleanAttribute, input, signal } from '@angular/core';
import { IconComponent } from '../icons/icon';
import { AlertComponent } from './alert';

/** A notice that says the rest when it is opened; mark its title with `alert-header`. */
@Component({
  selector: 'vn-alert-accordion',
  imports: [AlertComponent, IconComponent],
  template: `
    <vn-alert [type]="type()" [withIcon]="withIcon()" [inversion]="inversion()">
      <button alert-header type="button" [attr.aria-expanded]="open()" (click)="toggleShowContent()">
        <span><ng-content select="[alert-header]" /></span>
        <vn-icon class="arrow" name="down" />
      </button>
      @if (open()) {
        <div animate.enter="unfold" animate.leave="fold"><ng-content /></div>
      }
    </vn-alert>
  `,
  styles: `
    :host {
      display: block;
    }
    button {
      display: flex;
      gap: var(--s2);
      width: 100%;
      font-weight: 600;
    }
    span {
      flex: 1;
    }
  `,
})
export class AlertAccordionComponent {
  readonly type = input<string | null>();
  readonly withIcon = input(false, { transform: booleanAttribute });
  readonly inversion = input(false, { transform: booleanAttribute });

  protected readonly open = signal(false);

  toggleShowContent(): void {
    this.open.update((open) => !open);
  }
}
