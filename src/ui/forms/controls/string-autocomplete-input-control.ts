import { Component, DestroyRef, computed, inject, linkedSignal, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { groupByKey } from '@/core/utilities';
import { ModalLayerForKeyboardComponent, TapGuardDirective } from '@/ui/dialogs';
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
import { findNamedRows } from './named-rows';
import { Mask } from '../models/mask';
import { VnMaskDirective } from './mask-directive';
import { SlidingWindowDirective } from './sliding-window';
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
    SlidingWindowDirective,
    SpinnerComponent,
    TapGuardDirective,
    VnMaskDirective,
  ],
  templateUrl: './string-autocomplete-input-control.html',
  styleUrl: './string-autocomplete-input-control.css',
})
export class StringAutocompleteInputControlComponent extends ControlBaseDirective<
  AutocompleteControlModel<unknown>
> {
  protected readonly query = new LiveControl('');
  protected readonly text = computed(() => this.query.state().value ?? '');
  /** A field that gets locked closes its sheet. */
  protected readonly opened = linkedSignal({ source: this.locked, computation: () => false });
  protected readonly seen = whileSeen(this.opened);
  /** The row that the arrow keys have reached. */
  protected readonly marked = signal(-1);

  protected readonly shownValue = computed(() => {
    const { Text: text, VnMask: mask } = this.model() ?? {};
    return text && (Mask.of(mask)?.write(text) ?? text);
  });
  /** The place of the first listed row among all that were found. */
  protected readonly offset = linkedSignal({ source: () => this.found(), computation: () => 0 });
  protected readonly items = computed(() => {
    const found = this.found();
    const isWhole = !this.typed() && found.length < rows.whole && !this.settings().slidingWindow;
    return isWhole ? found : found.slice(this.offset(), this.offset() + rows.typed);
  });
  /** What the rows say: a search that finds the same again leaves each where the finger expects it. */
  protected readonly wording = computed(() =>
    this.found()
      .map(({ Name, Description }) => `${Name}\n${Description}`)
      .join('\n'),
  );
  /** How many rows scrolling can bring besides those listed. */
  protected readonly further = computed(() =>
    this.settings().slidingWindow ? this.found().length - this.items().length : 0,
  );
  protected readonly settings = computed(() => this.model()?.ControlOptions ?? {});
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

  private readonly found = computed(() => {
    const items = this.model()?.ShownItems ?? [];
    if (!this.settings().enableGroupingOptions) {
      return items;
    }
    return groupByKey(items, (item) => item.GroupName).flatMap((group) => group.Values);
  });
  /** The user has typed since the sheet opened. */
  private readonly typed = signal(false);
  /** The value that the text stands for. */
  private readonly meant = computed(() => this.model()?.read(this.text()) ?? '');
  /** The row that the text names, by what the field would show of it or by its value. */
  private readonly exact = computed(() =>
    this.items().find((item) => [item.Value, this.model()?.textOf(item)].includes(this.meant())),
  );
  private readonly chosen = computed(() => this.model()?.Chosen);
  private waiting?: ReturnType<typeof setTimeout>;

  constructor() {
    super();
    inject(DestroyRef).onDestroy(() => clearTimeout(this.waiting));
  }

  /** Begins with the value that the field has. */
  protected open(): void {
    const model = this.model();
    const mode = this.settings().filteringOptionOpenSelect;
    this.query.setValue(model?.Text ?? '');
    if (mode === undefined) {
      model?.itemsUpdated.next('');
    } else if (!mode) {
      model?.onChageQuery.next(model.Text);
    }
    this.offset.set(0);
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
    const next = Math.max(this.marked() + step, step > 0 ? this.offset() : -1);
    if (!this.items()[next - this.offset()]) {
      return;
    }
    this.marked.set(next);
    document.getElementById(this.rowId(next))?.scrollIntoView({ block: 'nearest' });
  }

  /**
   * Takes the marked row, else the text itself when it is listed, else the row that it names, or the first that was found
   * for it. A text that hasn't changed still means what was chosen before. One that several share means none of them: the
   * sheet stays until a tap or the arrow keys choose.
   */
  protected enter(event: Event): void {
    event.preventDefault();
    const marked = this.found()[this.marked()];
    if (!marked && this.text() === this.model()?.Text) {
      return this.close();
    }
    const searched = this.waiting !== undefined;
    if (searched) {
      this.search();
    }
    // Until the server has answered, the rows still belong to an earlier text.
    const outdated = this.model()?.Loading || (searched && this.model()?.ControlOptions.offDefaultSearch);
    const sure = marked ?? this.exact();
    const isSearched = !sure && this.typed() && this.text() && !outdated;
    const named = isSearched ? findNamedRows(this.found(), this.text()) : [];
    const item = sure ?? named.at(0);
    const isShared = named.some(({ Value }) => Value !== item?.Value);
    if (!marked && item && (isShared || this.model()?.hasNamesake(item))) {
      return;
    }
    if (item) {
      this.choose(item);
    } else if (!outdated || this.fits()) {
      // Half a word that can't stand as it is waits for what the server finds.
      this.apply();
    }
  }

  protected choose(item: SelectItem): void {
    const model = this.model();
    this.take(model?.take(item) ?? '');
    model?.onSelectItem.next(item);
  }

  /** Takes the text as it was typed. */
  protected apply(): void {
    if (this.model()?.AllowInput) {
      if (this.waiting !== undefined) {
        // The server may still have to say whether the text is right.
        this.search();
      }
      this.take(this.meant());
    }
  }

  protected isTicked(item: SelectItem): boolean {
    return this.settings().filteringOptionOpenSelect !== 'default' && item === this.chosen();
  }

  /** The name of the group that begins with this row. */
  protected headingOf(index: number): string | null {
    const [before, item] = [this.items()[index - 1], this.items()[index]];
    return this.settings().enableGroupingOptions && item.GroupName !== before?.GroupName
      ? item.GroupName
      : null;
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
