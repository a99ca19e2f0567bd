import { signal, untracked } from '@angular/core';
import type { AbstractControl, ValidatorFn } from '@angular/forms';
import { Subject, map } from 'rxjs';
import type { Observable } from 'rxjs';
import { isFilled } from '../rules/rule';
import { ControlType } from './control-type';
import { LiveControl } from './live-control';
import type { EventOptions } from './live-control';

/** What a form says about a field. */
export interface ControlOptions {
  label?: string;
  showLabel?: boolean;
  /** False: messages don't name the field. */
  showLabelInMessageError?: boolean;
  showMessage?: boolean;
  placeholder?: string;
  hint?: string;
  /** Beside the label, or after the input. */
  hintPosition?: 'top' | 'right';
  /** A line under the field's label. */
  caption?: string;
  required?: boolean;
  readonly?: boolean;
  disabled?: boolean;
  /** The field takes the focus when its page opens. */
  autofocus?: boolean;
  currency?: string;
  /** Characters that are taken out of what is typed. */
  regexpReplaceMask?: RegExp;
  /** What the field starts with, in place of the value that it is given. */
  defaultValue?: unknown;
  /** Rules besides those that follow from the other options. */
  customValidators?: ValidatorFn[];
}

const owners = new WeakMap<AbstractControl, ControlModel>();

/** The model that a control belongs to. */
export function modelOf(control: AbstractControl): ControlModel | undefined {
  return owners.get(control);
}

/**
 * The model behind a field: its value, what is shown of it, and its rules. `Value` is what the form reads, `View`
 * what the field holds while the user edits it. Templates that read a model follow all its changes.
 */
export class ControlModel<Value = unknown, View = unknown, Options extends ControlOptions = ControlOptions> {
  readonly Control = new LiveControl<View | null>(null);

  /** Each new value as the form reads it. */
  readonly ValueChanges: Observable<Value> = this.Control.valueChanges.pipe(
    map((value) => this.modelFormat(value)),
  );

  /** The field has the focus, or is to take it. */
  readonly Focus = new Subject<void>();

  /** The user left the field; carries its value. */
  readonly OnBlur = new Subject<unknown>();

  private readonly held = signal({ options: {} as Options, settings: {} as Options, visible: true });
  /** The options that the rules were made from; `setOptions` leaves them alone. */
  private ruleOptions = {} as Options;
  private rules: ValidatorFn[] = [];

  constructor(
    readonly Name: string,
    readonly Type: ControlType,
    value?: Value | View | null,
    options?: Options,
  ) {
    owners.set(this.Control, this);
    this.setOptions(options, { emitEvent: false });
    const first = (options?.defaultValue ?? value) as Value | View | null | undefined;
    if (first != null) {
      this.setSilently(first);
    }
    this.makeRules(this.ControlOptions);
    this.Control.valueChanges.subscribe(() => this.onChangeValue(this.CurrentValue));
  }

  /** The options last given as a whole, with the changes since. */
  get ControlOptions(): Options {
    return this.held().options;
  }

  get Label(): string {
    return this.settings.label ?? '';
  }

  get ShowLabel(): boolean {
    return this.settings.showLabel ?? true;
  }

  get ShowLabelInMessageError(): boolean {
    return this.settings.showLabelInMessageError ?? true;
  }

  get ShowMessage(): boolean {
    return this.settings.showMessage ?? true;
  }

  get Placeholder(): string {
    return this.settings.placeholder ?? '';
  }

  get Hint(): string {
    return this.settings.hint ?? '';
  }

  get HintPosition(): 'top' | 'right' {
    return this.settings.hintPosition ?? 'top';
  }

  get Caption(): string {
    return this.settings.caption ?? '';
  }

  /** The field is marked with a star. */
  get IsRequired(): boolean {
    return !!this.settings.required;
  }

  /** The value shows but can't be edited, and no message appears; the rules still hold. */
  get Readonly(): boolean {
    return !!this.settings.readonly;
  }

  get Disabled(): boolean {
    return this.Control.state().disabled;
  }

  get Autofocus(): boolean {
    return !!this.ControlOptions.autofocus;
  }

  get Currency(): string | undefined {
    return this.settings.currency;
  }

  get RegexpReplaceMask(): RegExp | undefined {
    return this.settings.regexpReplaceMask;
  }

  /** A hidden field isn't drawn and keeps its value; its rules rest, so that it never blocks its form. */
  get Visible(): boolean {
    return this.held().visible;
  }

  set Visible(visible: boolean) {
    if (visible === untracked(this.held).visible) {
      return;
    }
    this.held.update((held) => ({ ...held, visible }));
    this.setValidators(this.rules);
    // The value is the same, so only the form hears of it.
    this.Control.parent?.updateValueAndValidity();
  }

  /** The value as the form reads it: always that of the text or choice the field shows. */
  get CurrentValue(): Value {
    return this.modelFormat(this.Control.state().value);
  }

  getValue(): Value {
    return this.CurrentValue;
  }

  setValue(value: Value | View | null | undefined, emitEvent = true, markAsTouched = true): void {
    this.Control.setValue(this.viewFormat(value), { emitEvent });
    if (markAsTouched) {
      this.Control.markAsTouched();
    }
  }

  /** Fills in what the user hasn't entered: the form hears of it, and no message appears yet. */
  prefill(value: Value | View | null | undefined): void {
    this.setValue(value, true, false);
  }

  /** Changes what the field shows: neither the form nor its other fields hear of it, and no message appears. */
  setSilently(value: Value | View | null | undefined): void {
    this.setValue(value, false, false);
  }

  /** Empties the field as if nobody had been there. */
  resetValue(events?: EventOptions): void {
    this.Control.reset(null, events);
  }

  /** Changes what the field shows; its rules stay. Options that aren't given keep what they set before. */
  setOptions(options?: Options, events?: EventOptions): void {
    if (!options) {
      return;
    }
    const given = Object.fromEntries(Object.entries(options).filter(([, value]) => value !== undefined));
    this.held.update((held) => ({
      ...held,
      options: { ...held.options, ...options },
      settings: { ...held.settings, ...given },
    }));
    if (options.disabled !== undefined) {
      this.setEnableState(!options.disabled, events);
    }
  }

  /** Takes a whole new set of options and makes the rules anew; without one, from the set that it has. */
  updateOptions(options: Options = this.ControlOptions, events: EventOptions = { emitEvent: false }): void {
    this.held.update((held) => ({ ...held, options }));
    this.setOptions(options, events);
    this.makeRules(options, events);
  }

  /** Changes some options and makes the rules anew. */
  replaceOptions(options: Partial<Options>, events: EventOptions = { emitEvent: false }): void {
    this.setOptions({ ...this.ControlOptions, ...options }, events);
    this.makeRules({ ...this.ruleOptions, ...options }, events);
  }

  /** Options written in a page's template change what the field shows, never its rules. */
  replaceOptionsFromHtml(options?: Partial<Options>): void {
    this.setOptions({ ...this.ControlOptions, ...options });
  }

  setReadonly(readonly: boolean, events?: EventOptions): void {
    this.replaceOptions({ readonly } as Partial<Options>, events);
  }

  /** A disabled field takes no part in the form's value and validity. */
  setEnableState(enabled: boolean, events?: EventOptions): void {
    this.change({ disabled: !enabled } as Partial<Options>);
    this.lock(!enabled, events);
  }

  /** Another day may have begun since the field was filled. */
  followCalendar(): void {}

  /** Replaces the rules. Of several that fail, the last one's message shows. */
  setValidators(validators: ValidatorFn[], events: EventOptions = { emitEvent: false }): void {
    this.rules = validators;
    this.Control.setValidators(untracked(this.held).visible ? validators : []);
    this.Control.updateValueAndValidity(events);
  }

  /** Adds rules to those in force, until new options make the rules anew. */
  addValidators(validators: ValidatorFn[]): void {
    this.setValidators([...new Set([...this.rules, ...validators])]);
  }

  /** What the options have set so far. */
  protected get settings(): Options {
    return this.held().settings;
  }

  /** Changes single settings, so that they outlast later changes of other options. */
  protected change(changes: Partial<Options>): void {
    this.ruleOptions = { ...this.ruleOptions, ...changes };
    this.held.update(({ options, settings, ...held }) => ({
      ...held,
      options: { ...options, ...changes },
      settings: { ...settings, ...changes },
    }));
  }

  protected lock(locked: boolean, events?: EventOptions): void {
    if (locked !== this.Control.disabled) {
      this.Control[locked ? 'disable' : 'enable'](events);
    }
  }

  /** The rules that follow from the options. */
  protected getValidators(options: Options): ValidatorFn[] {
    const required = options.required && this.Type !== ControlType.Checkbox;
    return [...(required ? [isFilled] : []), ...(options.customValidators ?? [])];
  }

  /** The field's content as the form reads it. */
  protected modelFormat(value: View | null): Value {
    return value as unknown as Value;
  }

  /** A value as the field holds it. */
  protected viewFormat(value: Value | View | null | undefined): View | null {
    return (value ?? null) as View | null;
  }

  /** Called after each change that isn't silent. */
  protected onChangeValue(_value: Value): void {}

  private makeRules(options: Options, events?: EventOptions): void {
    this.ruleOptions = options;
    this.setValidators(this.getValidators(options), events);
  }
}
