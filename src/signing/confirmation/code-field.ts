import { Component, computed, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TextControlModel, VnMaskDirective } from '@/ui/forms/basic';
import { SetFocusDirective } from '@/ui/kit';
import { CodeFormat } from './code-format';

/** A short code, a cell for each character. */
@Component({
  selector: 'vn-code-field',
  imports: [ReactiveFormsModule, SetFocusDirective, VnMaskDirective],
  template: `
    <input
      [formControl]="model().Control"
      [attr.aria-label]="model().Label"
      [attr.aria-invalid]="isInvalid() || null"
      [readOnly]="readonly()"
      [vnMask]="mask()"
      [type]="format().isHidden ? 'password' : 'text'"
      [attr.inputmode]="format().isNumeric ? 'numeric' : 'text'"
      autocapitalize="off"
      spellcheck="false"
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
  readonly format = input.required<CodeFormat>();
  readonly readonly = input(false);

  /** A code that is pasted with blanks or words around it counts as well. */
  protected readonly mask = computed(() => ({ mask: this.format().mask }));
  protected readonly filled = computed(() => this.text().length);
  protected readonly cells = computed(() =>
    Array.from({ length: Math.max(this.length(), this.filled()) }, (_, index) => this.shown()[index]),
  );

  protected readonly isInvalid = computed(() => {
    const { touched, errors } = this.model().Control.state();
    return touched && !!errors;
  });

  private readonly text = computed(() => `${this.model().Control.state().value ?? ''}`);
  private readonly shown = computed(() => (this.format().isHidden ? '•'.repeat(this.filled()) : this.text()));
}
