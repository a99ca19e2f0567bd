import { Component, computed, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TextControlModel, VnMaskDirective } from '@/ui/forms';
import { SetFocusDirective } from '@/ui/kit';

/** A short code of digits, a cell for each. */
@Component({
  selector: 'vn-code-field',
  imports: [ReactiveFormsModule, SetFocusDirective, VnMaskDirective],
  template: `
    <input
      [formControl]="model().Control"
      [attr.aria-label]="model().Label"
      [readOnly]="readonly()"
      [regexpReplaceMask]="notDigits"
      [room]="length()"
      inputmode="numeric"
      autocomplete="one-time-code"
      [setFocus]="!readonly()"
    />
    @for (digit of cells(); track $index) {
      <span class="cell" [class.cell_next]="!readonly() && $index === filled()" aria-hidden="true">{{
        digit
      }}</span>
    }
  `,
  styleUrl: './code-field.css',
})
export class CodeFieldComponent {
  readonly model = input.required<TextControlModel>();
  readonly length = input.required<number>();
  readonly readonly = input(false);

  /** A code that is pasted with blanks or words around it counts as well. */
  protected readonly notDigits = /\D/;
  protected readonly filled = computed(() => this.text().length);
  protected readonly cells = computed(() =>
    Array.from({ length: this.length() }, (_, index) => this.text()[index]),
  );

  private readonly text = computed(() => `${this.model().Control.state().value ?? ''}`);
}
