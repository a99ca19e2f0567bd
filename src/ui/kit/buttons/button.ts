import { Component, input } from '@angular/core';
import { ActionButtonModel } from './action-button-model';
import { ButtonBase } from './button-base';
import { SpinnerComponent } from './spinner';

/** A form's submit button, usually one for each action of the form's model. */
@Component({
  selector: 'vn-button',
  imports: [SpinnerComponent],
  template: `
    <button
      type="submit"
      [class]="'btn ' + (styleClass() ?? '')"
      [class.btn_with-loader]="loading()"
      [class.is-loading]="loading()"
      [attr.aria-disabled]="isDisabled() || loading() || null"
      [attr.aria-busy]="loading() || null"
      (click)="buttonClick()"
    >
      <span class="btn__title">{{ model().Title }}</span>
      @if (loading()) {
        <span class="btn__inner"><vn-spinner /></span>
      }
    </button>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class ButtonComponent extends ButtonBase {
  readonly model = input.required<ActionButtonModel>();
  /** Another look than the filled one: "btn_s" small, "btn-border" or "btn-white-border" white with a frame. */
  readonly styleClass = input<string>();
}
