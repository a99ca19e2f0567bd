import { Component, ViewEncapsulation, computed, model, output } from '@angular/core';
import { IconComponent } from '@/ui/kit';
import { ControlBaseDirective } from '../../controls/control-base';
import { TextControlComponent } from '../../controls/text-control';
import type { TextControlModel } from '../../models/text-control-model';

/** A `text-control` whose label lies in the field and slides up for the text. Its messages are the page's to show. */
@Component({
  selector: 'slide-label-text-control',
  imports: [IconComponent, TextControlComponent],
  template: `
    <text-control [model]="model()" (focusin)="ShowHint.set(true)" (focusout)="ShowHint.set(false)">
      @if (model()?.InputType === 'card') {
        <button
          content-inner-input
          type="button"
          class="field__end"
          aria-label="Сканировать карту"
          [disabled]="locked()"
          (click)="scanCard.emit()"
        >
          <vn-icon name="scan" />
        </button>
      }
    </text-control>
    <ng-content select="tooltip-control" />
  `,
  styleUrl: './slide-label-text-control.css',
  // Its styles must reach into the control that it wraps.
  encapsulation: ViewEncapsulation.None,
  host: { class: 'slide-label', '[class.slide-label_raised]': 'isRaised()' },
})
export class SlideLabelTextControlComponent extends ControlBaseDirective<TextControlModel> {
  /** True while the user is in the field: a page shows its `<tooltip-control>` by it. */
  readonly ShowHint = model(false);
  /** The button of a field for a card's number was tapped. */
  readonly scanCard = output<void>();

  protected readonly isRaised = computed(() => {
    const model = this.model();
    return !!model?.Control.state().value || !!model?.VnMask?.printMask || !model?.ShowLabel;
  });
}
