import { signal } from '@angular/core';
import type { ValidatorFn } from '@angular/forms';
import { Subject, merge } from 'rxjs';
import { toSearchUpperCase } from '@/core/utilities';
import { checkAutocomplteItems } from '../rules/choice-rules';
import { ControlModel } from './control-model';
import type { ControlOptions } from './control-model';
import { ControlType } from './control-type';
import type { MaskOptions } from './mask-options';
import { SelectItem } from './select-item';
import { isHeldBack, textLimitValidators } from './text-limits';
import type { TextLimits } from './text-limits';

export interface AutocompleteOptions extends ControlOptions, TextLimits {
  items?: readonly SelectItem[];
  /** False: only listed values are taken. */
  allowInput?: boolean;
  /** The page finds the suggestions for what is typed. */
  offDefaultSearch?: boolean;
  searchInDescription?: boolean;
  /** The value has to be one of the suggestions given at first. */
  checkValueInItems?: boolean;
  showDescription?: boolean;
  /** A choice writes the suggestion's name into the field, not its value. */
  showTextInsteadRawValue?: boolean;
  highlightSearch?: boolean;
  /** The field has several lines. */
  textarea?: boolean;
  withCounter?: boolean;
  /** "object": the form reads the suggestion itself, and for a typed text an item made of it. */
  resultValue?: 'string' | 'object';
  /** The suggestions stand under their `GroupName`s. */
  enableGroupingOptions?: boolean;
  /**
   * What is listed on opening; all suggestions unless it is given. "": those that fit the value. "default": those last
   * found, none of them ticked. Any other text: those last found.
   */
  filteringOptionOpenSelect?: string;
  /** Scrolling moves the hundred rows that are drawn through a longer list. */
  slidingWindow?: boolean;
  /** Nothing is said when there are no suggestions. */
  hideItemsIftheyAreNot?: boolean;
  hideArrow?: boolean;
  hideSelectTick?: boolean;
  /** A prompt stands above the suggestions. */
  showSignList?: boolean;
  signListMessage?: string;

  inputType?: string;
  inputMode?: string;
}

/** A text that is typed or chosen from suggestions. With `resultValue: 'object'` its `Value` is a `SelectItem`. */
export class AutocompleteControlModel<Value = string | null> extends ControlModel<
  Value,
  string,
  AutocompleteOptions
> {
  /** What the user types while choosing. */
  readonly onChageQuery = new Subject<string>();

  /** Pages that replaced the suggestions search them anew with it. */
  readonly itemsUpdated = new Subject<string>();

  /** The suggestions to show until `items` change. */
  readonly filteringCallback = new Subject<readonly SelectItem[]>();

  /** The suggestion that the user picked. */
  readonly onSelectItem = new Subject<SelectItem>();

  private readonly found = signal<readonly SelectItem[] | null>(null);
  private readonly loading = signal(false);
  /** The suggestion last taken: by now `items` may be those of another search. */
  private readonly taken = signal<SelectItem | undefined>(undefined);

  constructor(
    name: string,
    value?: string | null,
    items: readonly SelectItem[] = [],
    options?: AutocompleteOptions,
  ) {
    super(
      name,
      ControlType.StringAutocompleteInput,
      (fromJson(options?.defaultValue) as string | undefined) ?? value,
      {
        ...options,
        defaultValue: undefined,
        items,
      },
    );
    if (!options?.offDefaultSearch) {
      merge(this.onChageQuery, this.itemsUpdated).subscribe((query) => this.search(query));
    }
    this.filteringCallback.subscribe((found) => this.found.set(found));
  }

  get items(): readonly SelectItem[] {
    return this.settings.items ?? [];
  }

  set items(items: readonly SelectItem[]) {
    this.change({ items });
    this.found.set(null);
  }

  /** The suggestions that fit what is typed. */
  get ShownItems(): readonly SelectItem[] {
    return (this.found() ?? this.items).filter((item) => item.Visible !== false);
  }

  /** The server is still looking for suggestions. */
  get Loading(): boolean {
    return this.loading();
  }

  set Loading(loading: boolean) {
    this.loading.set(loading);
  }

  /** The value as a text, whatever the form reads. */
  get Text(): string {
    return String(this.Control.state().value ?? '');
  }

  get SignListMessage(): string {
    const { showSignList, signListMessage = 'Выберите вариант или продолжите ввод' } = this.settings;
    return showSignList ? signListMessage : '';
  }

  /** The suggestion whose text the field holds. Of several with that text it is the one that was taken. */
  get Chosen(): SelectItem | undefined {
    const text = this.Text;
    const fitting = text ? this.items.filter((item) => this.textOf(item) === text) : [];
    return fitting.length > 1 ? fitting.find((item) => item === this.taken()) : fitting[0];
  }

  /** The description of the suggestion that the value stands for. */
  get Description(): string {
    const { value } = this.Control.state();
    return (value && this.items.find((item) => item.Value === value)?.Description) || '';
  }

  /** Why there are no suggestions, in fields whose search can fail. */
  get SearchFailure(): string {
    return '';
  }

  get AllowInput(): boolean {
    return this.settings.allowInput ?? true;
  }

  get ShowDescription(): boolean {
    return !!this.settings.showDescription;
  }

  get ShowTextInsteadRawValue(): boolean {
    return !!this.settings.showTextInsteadRawValue;
  }

  get HighlightSearch(): boolean {
    return !!this.settings.highlightSearch;
  }

  get Textarea(): boolean {
    return !!this.settings.textarea;
  }

  get WithCounter(): boolean {
    return !!this.settings.withCounter;
  }

  get MaxLength(): number | undefined {
    return this.settings.maxLength;
  }

  get VnMask(): MaskOptions | undefined {
    return this.settings.vnMask;
  }

  get InputType(): string {
    return this.settings.inputType ?? 'text';
  }

  get InputMode(): string | undefined {
    return this.settings.inputMode;
  }

  /** There is something that a text can be searched in. */
  get IsSearched(): boolean {
    return !!this.items.length || !!this.settings.offDefaultSearch;
  }

  /** The value that a typed text means. */
  read(text: string): string {
    return text;
  }

  /** Takes a suggestion, and gives the text that the field then holds. */
  take(item: SelectItem): string {
    this.taken.set(item);
    return this.textOf(item);
  }

  /** What the field holds once the suggestion is taken. */
  textOf({ Name, Value }: SelectItem): string {
    return String((this.ShowTextInsteadRawValue ? Name : Value) ?? '');
  }

  /** Among those that show, another suggestion leaves the same text in the field and means something else. */
  hasNamesake(item: SelectItem): boolean {
    return this.ShownItems.some(
      (other) =>
        this.textOf(other) === this.textOf(item) &&
        (other.Value !== item.Value || other.RelatedData !== item.RelatedData),
    );
  }

  protected override modelFormat(text: string | null): Value {
    const value = isHeldBack(text, this.VnMask) ? '' : text;
    if (this.settings.resultValue !== 'object') {
      return value as Value;
    }
    if (!value) {
      return null as Value;
    }
    const known = [this.taken(), ...this.items].find((item) => item && this.textOf(item) === value);
    return (known ?? new SelectItem(value, value)) as Value;
  }

  /** An item stands for its text. */
  protected override viewFormat(value: Value | string | null | undefined): string | null {
    return value instanceof SelectItem ? this.take(value) : ((value ?? null) as string | null);
  }

  protected override getValidators(options: AutocompleteOptions): ValidatorFn[] {
    const values = options.checkValueInItems && options.items?.map((item) => item.Value);
    return [
      ...super.getValidators(options),
      ...(values && values.length ? [checkAutocomplteItems(values)] : []),
      ...textLimitValidators(options),
    ];
  }

  private search(typed: string): void {
    const query = toSearchUpperCase(typed);
    const fits = (text: unknown) => typeof text === 'string' && toSearchUpperCase(text).includes(query);
    this.filteringCallback.next(
      this.items.filter(
        ({ Name, Value, Description }) =>
          !query || fits(Name) || fits(Value) || (this.settings.searchInDescription && fits(Description)),
      ),
    );
  }
}

/** A default value comes as JSON. What is none stays as it is, and so do more digits than a number keeps. */
function fromJson(text: unknown): unknown {
  try {
    return typeof text === 'string' && !/^\d{16,}$/.test(text) ? JSON.parse(text) : text;
  } catch {
    return text;
  }
}
