/*
 * Joins a free text field to a sheet of known texts and serves as one form control. Typing and
 * picking both go through `take`, which tells the form and then shows the text; a value from the
 * form enters at `writeValue` and isn't reported back. Whether the sheet is open is kept here, and
 * closing it counts as a touch, as leaving the field does.
 */
import {
  Component,
  booleanAttribute,
  computed,
  forwardRef,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { NG_VALUE_ACCESSOR } from '@angular/forms';
import { IconComponent } from '@/ui/kit';
import { ChoiceSheetComponent } from '../../controls/choice-sheet';
import { ValueAccessor } from './value-accessor';

/** A text, such as a card's number, that is typed or picked from a few known ones. */
@Component({
  selector: 'select-input',
  imports: [ChoiceSheetComponent, IconComponent],
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => SelectInputComponent), multi: true },
  ],
  template: `
    <div class="field">
      <input
        #field
        class="field__input"
        autocomplete="off"
        [attr.aria-label]="label()"
        [placeholder]="placeholder()"
        [value]="text()"
        [readonly]="readonly()"
        [disabled]="disabled()"
        (input)="take(field.value)"
        (blur)="touch()"
        (keydown.arrowDown)="opened.set(!locked())"
      />
      <button
        type="button"
        class="field__end"
        aria-label="Выбрать из списка"
        aria-haspopup="listbox"
        [disabled]="locked()"
        (click)="opened.set(true)"
      >
        <vn-icon name="down" />
      </button>
    </div>
    <vn-choice-sheet
      [row]="row"
      [label]="label()"
      [items]="items()"
      [chosen]="chosen()"
      [visible]="opened()"
      (visibleChange)="opened.set(false); touch()"
      (pick)="take($event.text)"
    />
    <ng-template #row let-item>{{ item.text }}</ng-template>
  `,
})
export class SelectInputComponent extends ValueAccessor<string> {
  readonly options = input<readonly string[]>([]);
  /** What the field and its list are called. */
  readonly label = input.required<string>();
  readonly placeholder = input('____ ____ ____ ____');
  readonly readonly = input(false, { transform: booleanAttribute });
  /** Each text that is typed, picked or set from code. */
  readonly selectedValueChanged = output<string>();

  protected readonly text = signal('');
  /**
   * `readonly` comes from the template and `disabled` from the form; either one keeps the list
   * shut.
   */
  protected readonly locked = computed(() => this.readonly() || this.disabled());
  /**
   * Falls back to false whenever `locked` changes, so a field that gets disabled closes its open
   * list, and enabling it doesn't open the list again.
   */
  protected readonly opened = linkedSignal({ source: this.locked, computation: () => false });
  protected readonly items = computed(() => this.options().map((text) => ({ text, IsDisabled: false })));
  /**
   * Takes the very objects of `items`, by exact text. It is empty while the typed text matches no
   * option.
   */
  protected readonly chosen = computed(() => this.items().filter(({ text }) => text === this.text()));

  /**
   * Null, as after a form's reset, becomes an empty text, and listeners hear of that too.
   */
  writeValue(text: string | null): void {
    this.text.set(text ?? '');
    this.selectedValueChanged.emit(this.text());
  }

  /**
   * The form is told first, so a listener of `selectedValueChanged` finds the control already up
   * to date.
   */
  protected take(text: string): void {
    this.report(text);
    this.writeValue(text);
  }
}
