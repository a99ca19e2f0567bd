import { Component, booleanAttribute, input, output } from '@angular/core';
import { ActionButtonModel } from './action-button-model';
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
      [disabled]="!enabled() || loading()"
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
export class ButtonComponent {
  readonly model = input.required<ActionButtonModel>();
  readonly enabled = input(true, { transform: booleanAttribute });
  /** Shows that the button works: it keeps its width and reports no taps. */
  readonly loading = input(false, { transform: booleanAttribute });
  /** Another look than the filled one: "btn_s" small, "btn-border" or "btn-white-border" white with a frame. */
  readonly styleClass = input<string>();

  /** The model's action code. */
  readonly onClick = output<string>();

  buttonClick(): void {
    if (this.enabled() && !this.loading()) {
      this.onClick.emit(this.model().Action);
    }
  }
}
