import {
  Component,
  TemplateRef,
  booleanAttribute,
  computed,
  contentChild,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { ChoiceSheetComponent } from './choice-sheet';
import type { Choice } from './choice-sheet';
import type { FieldOwner } from './control-base';
import { FieldOpenerComponent } from './field-opener';
import { whileSeen } from './while-seen';

/** A field for a choice from a list, with the sheet that it opens. Its template `#row` draws an item of the list. */
@Component({
  selector: 'vn-choice-field',
  imports: [ChoiceSheetComponent, FieldOpenerComponent],
  templateUrl: './choice-field.html',
})
export class ChoiceFieldComponent<Item extends Choice> {
  readonly control = input.required<FieldOwner>();
  readonly items = input<readonly Item[]>([]);
  /** The items that are ticked. */
  readonly chosen = input<readonly Item[]>([]);
  readonly multiple = input(false, { transform: booleanAttribute });
  /** The caption of the row that stands for all items. */
  readonly allLabel = input<string>();
  readonly withReset = input(false);
  readonly clearable = input(false);

  readonly pick = output<Item>();
  readonly pickAll = output<void>();
  readonly clear = output<void>();

  protected readonly row = contentChild.required<TemplateRef<{ $implicit: Item }>>('row');
  /** A field that gets locked closes its sheet. */
  protected readonly opened = linkedSignal({
    source: () => this.control().locked(),
    computation: () => false,
  });
  protected readonly seen = whileSeen(this.opened);
  protected readonly label = computed(
    () => this.control().model()?.Label || this.control().model()?.Placeholder || '',
  );

  protected close(): void {
    this.opened.set(false);
    this.control().model()?.Control.markAsTouched();
  }
}
