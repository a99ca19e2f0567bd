import { Component, booleanAttribute, input } from '@angular/core';
import { PartsComponentBase } from './parts-component-base';

/** Two columns: `layout-form-body` takes two thirds of the width and `layout-form-aside` the rest. */
@Component({
  selector: 'vn-layout-form-wrapper',
  template: `
    <div class="body"><ng-content select="[layout-form-body]" /></div>
    @if (isPartEnabled('Aside')) {
      <div class="aside" [attr.inert]="isAsideInert() ? '' : null">
        <ng-content select="[layout-form-aside]" />
      </div>
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: var(--s3);
      overflow-wrap: anywhere;
    }
    .body {
      flex: 2;
      min-width: 0;
    }
    .aside {
      flex: 1;
      min-width: 0;
    }
  `,
  host: { '[style.flex-direction]': 'inversion() ? "row-reverse" : null' },
})
export class LayoutFormWrapperComponent extends PartsComponentBase {
  /** The aside stands at the left. */
  readonly inversion = input(false, { transform: booleanAttribute });
  /** The aside is only looked at: it takes no taps and no focus. */
  readonly isAsideInert = input(false, { alias: 'with-out-aside-event', transform: booleanAttribute });
}
