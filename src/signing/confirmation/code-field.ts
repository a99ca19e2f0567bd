import { Component, computed, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TextControlModel } from '@/ui/forms';
import { SetFocusDirective } from '@/ui/kit';

/** A short code of digits, a cell for each. */
@Component({
  selector: 'vn-code-field',
  imports: [ReactiveFormsModule, SetFocusDirective],
  template: `
    <input
      [formControl]="model().Control"
      [attr.aria-label]="model().Label"
      [readOnly]="readonly()"
      [maxLength]="length()"
      inputmode="numeric"
      autocomplete="one-time-code"
      [setFocus]="!readonly()"
      (input)="keepDigits()"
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

  protected readonly filled = computed(() => this.text().length);
  protected readonly cells = computed(() =>
    Array.from({ length: this.length() }, (_, index) => this.text()[index]),
  );

  private readonly text = computed(() => `${this.model().Control.state().value ?? ''}`);

  /** A code that is pasted with blanks or words around it counts as well. */
  protected keepDigits(): void {
    const digits = this.text().replace(/\D/g, '').slice(0, this.length());
    if (digits !== this.text()) {
      this.model().Control.setValue(digits);
    }
  }
}
