import { Component } from '@angular/core';
import { PartsComponentBase } from './parts-component-base';

/** A form in three parts, marked `form-body-header`, `form-body-content` and `form-body-footer`. */
@Component({
  selector: 'vn-form-body',
  template: `
    @if (isPartEnabled('Header')) {
      <div class="text-head"><ng-content select="[form-body-header]" /></div>
    }
    <div><ng-content select="[form-body-content]" /></div>
    @if (isPartEnabled('Footer')) {
      <div><ng-content select="[form-body-footer]" /></div>
    }
  `,
  host: { class: 'stack' },
})
export class FormBodyComponent extends PartsComponentBase {}
