import { Component, DestroyRef, computed, inject, linkedSignal, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { ModalLayerForKeyboardComponent } from '@/ui/dialogs';
import { HighlightPipe, IconComponent, SpinnerComponent } from '@/ui/kit';
import type { AutocompleteControlModel } from '../models/autocomplete-control-model';
import { LiveControl } from '../models/live-control';
import type { SelectItem } from '../models/select-item';
import { ControlInputType } from '../models/text-control-model';
import { ControlBaseDirective } from './control-base';
import { FieldOpenerComponent } from './field-opener';
import { FocusOnOpenDirective } from './focus-on-open';
import { FormControlContainerComponent } from './form-control-container';
import { GrowingTextDirective } from './growing-text';
import { Mask } from './mask';
import { VnMaskDirective } from './mask-directive';
import { whileSeen } from './while-seen';

/** The pause after the last key before suggestions are looked for, in ms. */
const pause = 500;
/** Rows listed at most: all of a short list, until the user types. */
const rows = { typed: 100, whole: 350 };

/**
 * A text that is typed or chosen from suggestions, both on a sheet of its own. The closed field always shows the value
 * that the form has: what was typed and not taken is forgotten when the sheet closes.
 */
@Component({
  selector: 'string-autocomplete-input-control',
  imports: [
    FieldOpenerComponent,
    FocusOnOpenDirective,
    FormControlContainerComponent,
    GrowingTextDirective,
    HighlightPipe,
    IconComponent,
    ModalLayerForKeyboardComponent,
    ReactiveFormsModule,
    SpinnerComponent,
    VnMaskDirective,
  ],
  templateUrl: './string-autocomplete-input-control.html',
  styleUrl: './string-autocomplete-input-control.css',
})
export class StringAutocompleteInputControlComponent extends ControlBaseDirective<AutocompleteControlModel> {
  protected readonly query = new LiveControl('');
  protected readonly text = computed(() => this.query.state().value ?? '');
  /** A field that gets locked closes its sheet. */
  protected readonly opened = linkedSignal({ source: this.locked, computation: () => false });
  protected readonly seen = whileSeen(this.opened);
  /** The row that the arrow keys have reached. */
  protected readonly marked = signal(-1);

  protected readonly shownValue = computed(() => {
    const { CurrentValue: value, VnMask: mask } = this.model() ?? {};
    return value && mask?.mask ? new Mask(mask.mask).write(value) : value;
  });
  protected readonly items = computed(() => {
    const items = this.model()?.ShownItems ?? [];
    return !this.typed() && items.length < rows.whole ? items : items.slice(0, rows.typed);
  });
  /** The text to mark in the rows. */
  protected readonly searched = computed(() => (this.model()?.HighlightSearch ? this.meant() : ''));
  protected readonly inputMode = computed(() => {
    const { InputMode, InputType } = this.model() ?? {};
    return InputMode ?? (InputType === ControlInputType.tel ? 'tel' : null);
  });
  protected readonly lineBreaks = /[\r\n]+/;
  /** What was typed can be taken though it isn't listed. */
  protected readonly canApply = computed(() => !!this.model()?.AllowInput && !!this.text() && !this.exact());
  /** What was typed is a good value as it stands, so nothing need be said about it. */
  protected readonly fits = computed(
    () => this.canApply() && !this.model()?.Control.validator?.(new FormControl(this.meant())),
  );

  /** The user has typed since the sheet opened. */
  private readonly typed = signal(false);
  /** The value that the text stands for. */
  private readonly meant = computed(() => this.model()?.read(this.text()) ?? '');
  private readonly exact = computed(() => this.items().find((item) => item.Value === this.meant()));
  private waiting?: ReturnType<typeof setTimeout>;

  constructor() {
    super();
    inject(DestroyRef).onDestroy(() => clearTimeout(this.waiting));
  }

  /** Begins with the value that the field has, and all suggestions. */
  protected open(): void {
    this.query.setValue(this.model()?.CurrentValue ?? '');
    this.model()?.itemsUpdated.next('');
    this.typed.set(false);
    this.marked.set(-1);
    this.opened.set(true);
  }

  /** Without a choice everything is as before. */
  protected close(): void {
    this.stopWaiting();
    this.opened.set(false);
    this.model()?.Control.markAsTouched();
  }

  protected type(): void {
    this.typed.set(true);
    this.marked.set(-1);
    clearTimeout(this.waiting);
    this.waiting = setTimeout(() => this.search(), pause);
  }

  protected clearQuery(): void {
    this.query.setValue('');
    this.type();
    this.search();
  }

  protected clear(): void {
    this.change('');
    this.open();
    this.search();
  }

  protected move(event: Event, step: 1 | -1): void {
    event.preventDefault();
    const next = this.marked() + step;
    if (next < 0 || next >= this.items().length) return;
    this.marked.set(next);
    document.getElementById(this.rowId(next))?.scrollIntoView({ block: 'nearest' });
  }

  /** Takes the marked row, else the text itself when it is listed, else the first row that was found for it. */
  protected enter(event: Event): void {
    event.preventDefault();
    const marked = this.items()[this.marked()];
    const searched = this.waiting !== undefined;
    if (searched) this.search();
    // Until the server has answered, the rows still belong to an earlier text.
    const outdated = this.model()?.Loading || (searched && this.model()?.ControlOptions.offDefaultSearch);
    const found = this.typed() && this.text() && !outdated ? this.items()[0] : undefined;
    const item = marked ?? this.exact() ?? found;
    if (item) this.choose(item);
    else this.apply();
  }

  protected choose(item: SelectItem): void {
    const model = this.model();
    this.take(String((model?.ShowTextInsteadRawValue ? item.Name : item.Value) ?? ''));
    model?.onSelectItem.next(item);
  }

  /** Takes the text as it was typed. */
  protected apply(): void {
    if (this.model()?.AllowInput) this.take(this.meant());
  }

  protected rowId(index: number): string {
    return `${this.fieldId}-row-${index}`;
  }

  private take(value: string): void {
    this.change(value);
    this.close();
  }

  private search(): void {
    this.stopWaiting();
    this.model()?.onChageQuery.next(this.meant());
  }

  private stopWaiting(): void {
    clearTimeout(this.waiting);
    this.waiting = undefined;
  }
}
