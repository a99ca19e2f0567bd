import { computed, isDevMode, signal } from '@angular/core';
import { FormArray, FormGroup } from '@angular/forms';
import type { AbstractControl } from '@angular/forms';
import { AsyncSubject, NEVER, Subject, debounceTime, filter, map, merge } from 'rxjs';
import type { Observable, Subscription } from 'rxjs';
import { bufferUntilPause, distinctValues } from '@/core/utilities';
import { ControlCounter } from './control-counter';
import { modelOf } from './control-model';
import type { ControlModel } from './control-model';

export interface FormOptions {
  /** Counts the required fields in `ControlCounter`. */
  useControlCounter?: boolean;
  /** Required fields of one name and label count once. */
  useControlCounterAllControls?: boolean;
  /** `Valid` doesn't follow the fields. */
  offCheckValidForm?: boolean;
}

/**
 * The base of all forms: owns the models of the fields, fills them from a domain model (`fromModel`) and makes a new
 * one of what they hold (`toModel`). A form says in `getControls` which fields it has.
 */
export class FormManagerBase<Model = unknown> {
  /** The fields as Angular's forms know them, each under its model's name. Exists from `initialize` on. */
  Form!: FormGroup<Record<string, AbstractControl>>;

  /** Counts the required fields, in forms that ask for it. */
  ControlCounter?: ControlCounter;

  /** Gives true once the fields exist, also to those who ask later. */
  readonly OnInit = new AsyncSubject<true>();

  /** Tells that the form is given up; subscriptions that serve only the form end on it. */
  readonly takeUntilForm$ = new Subject<void>();

  /** What the form was last filled from. */
  protected modelBaseValue?: Model;

  private readonly controls = signal<readonly ControlModel[]>([]);
  private readonly byName = computed(() =>
    Object.fromEntries(this.controls().map((model) => [model.Name, model])),
  );
  private readonly initialized = signal(false);
  private readonly valid = signal(true);
  private readonly loading = signal(false);
  /** Counts the changes of the lists of lines, for templates to follow. */
  private readonly lineChanges = signal(0);
  private following?: Subscription;

  /** `createModel` makes an empty domain model of the form's kind. */
  constructor(private readonly createModel: () => Model | undefined = () => undefined) {}

  /** The fields in the order in which they show. */
  get Controls(): readonly ControlModel[] {
    return this.controls();
  }

  get ControlsMap(): Readonly<Record<string, ControlModel>> {
    return this.byName();
  }

  get ControlsInvalid(): ControlModel[] {
    return this.withLines().filter((model) => model.Control.state().errors);
  }

  get Initialized(): boolean {
    return this.initialized();
  }

  /** Whether all is filled in well, 100 ms after the last key. Before sending a form ask `checkValid`. */
  get Valid(): boolean {
    return this.valid();
  }

  /** A request of this form is under way. */
  get Loading(): boolean {
    return this.loading();
  }

  set Loading(loading: boolean) {
    this.loading.set(loading);
  }

  /** The form differs from the model that it was filled from. */
  get isUpdate(): boolean {
    const [before, now] = [this.modelBaseValue, this.toModel()].map(fieldTexts);
    return before.size !== now.size || [...now].some(([name, text]) => before.get(name) !== text);
  }

  /** Makes the fields. A form that needs data for them overrides it, and takes a type that extends `FormOptions`. */
  initialize({ useControlCounter, useControlCounterAllControls, offCheckValidForm }: FormOptions = {}): void {
    const controls = this.getControls();
    this.controls.set(controls);
    this.Form = new FormGroup<Record<string, AbstractControl>>(
      Object.fromEntries(controls.map((model) => [model.Name, model.Control])),
    );
    this.initialized.set(true);
    this.checkValid();
    if (useControlCounter) {
      this.ControlCounter = new ControlCounter();
      this.ControlCounter.init(
        controls.filter((model) => model.IsRequired),
        { checkOnlyUniqueControls: !!useControlCounterAllControls },
      );
    }
    this.following?.unsubscribe();
    if (!offCheckValidForm) {
      this.following = this.Form.valueChanges.pipe(debounceTime(100)).subscribe(() => this.checkValid());
    }
    this.OnInit.next(true);
    this.OnInit.complete();
  }

  /** Fills the fields. Forms extend it, and call it when they want `isUpdate` and `cancel`. */
  fromModel(model: Model): void {
    this.modelBaseValue = model;
  }

  /** A new domain model with what the fields hold. */
  toModel(): Model | undefined {
    const model = this.createModel();
    if (model !== undefined) {
      this.updateModel(model);
    }
    return model;
  }

  /** Another day may have begun since the form was filled: what counts from today moves along. */
  followCalendar(): void {
    modelsIn(this.Form).forEach((model) => model.followCalendar());
  }

  /** Whether the form may be sent at this very moment. */
  checkValid(): boolean {
    this.followCalendar();
    this.setFormValid(!this.Form.invalid);
    return this.Valid;
  }

  /** Puts back what the form was filled from. */
  cancel(): void {
    if (this.modelBaseValue) {
      this.fromModel(this.modelBaseValue);
    }
    this.Form.markAsPristine();
  }

  /** Empties all fields. */
  reset(): void {
    this.Loading = false;
    this.withLines().forEach((model) => model.resetValue());
  }

  /** Makes every field show what is wrong with it. */
  markAsTouched(): void {
    this.Form?.markAllAsTouched();
  }

  markAsUntouchedControl(name: string): void {
    this.getControl(name)?.Control.markAsUntouched();
  }

  setFormReadonly(readonly: boolean, emitEvent = true): void {
    this.withLines().forEach((model) => model.setReadonly(readonly, { emitEvent }));
  }

  /** Puts the cursor into a field. */
  focus(name: string): void {
    this.getControl(name)?.Focus.next();
  }

  getControl<Control extends ControlModel = ControlModel>(name: string): Control | undefined {
    return this.ControlsMap[name] as Control | undefined;
  }

  getFormValue<Value = unknown>(name: string): Value | undefined {
    return this.getControl(name)?.getValue() as Value | undefined;
  }

  setFormValue(name: string, value: unknown, emitEvent = true, markAsTouched = true): void {
    this.getControl(name)?.setValue(value, emitEvent, markAsTouched);
    if (this.Initialized) {
      this.checkValid();
    }
  }

  /** Sets only a value that says something: not 0, false or "". */
  setFormCheckValue(name: string, value: unknown, emitEvent = true, markAsTouched = true): void {
    if (value) {
      this.setFormValue(name, value, emitEvent, markAsTouched);
    }
  }

  /** A field's new values as the form reads them. */
  valueChanges<Value = unknown>(name: string): Observable<Value> {
    return (this.getControl(name)?.ValueChanges ?? NEVER) as Observable<Value>;
  }

  /** The names of the fields that changed, told once the changes pause. */
  formValueChanges({ excludeFields = [] as string[], debounceTime: pause = 100 } = {}): Observable<string[]> {
    const names = this.Controls.map(({ Name, ValueChanges }) => ValueChanges.pipe(map(() => Name)));
    const changed = (names.length ? merge(...names) : NEVER).pipe(
      filter((name) => !excludeFields.includes(name)),
    );
    return bufferUntilPause(changed, pause).pipe(map(distinctValues));
  }

  /** Puts a field in the place of the one of its name, or at the end. */
  setControl(model: ControlModel): void {
    const known = this.getControl(model.Name);
    this.controls.update((models) =>
      known ? models.map((old) => (old === known ? model : old)) : [...models, model],
    );
    this.Form.setControl(model.Name, model.Control);
  }

  /** Puts a field at the end. */
  addControl(model: ControlModel): void {
    this.controls.update((models) => [...models, model]);
    this.Form.addControl(model.Name, model.Control);
  }

  removeControl(name: string): void {
    if (this.getControl(name)) {
      this.controls.update((models) => models.filter((model) => model.Name !== name));
      this.Form.removeControl(name);
    }
  }

  /** Appends an initialized form as a line of the list of that name. */
  addArrayForm(name: string, line: Pick<FormManagerBase, 'Form'>): void {
    this.Form.addControl(name, new FormArray([]));
    this.changeLines(name, (lines) => lines.push(line.Form));
  }

  rmArrayForm(name: string, index: number): void {
    this.changeLines(name, (lines) => lines.removeAt(index));
  }

  /** Ends what waits for `takeUntilForm$`. */
  destroyForm(): void {
    if (isDevMode()) {
      console.debug(`${this.constructor.name} destroyForm`);
    }
    this.takeUntilForm$.next();
  }

  /** Called with the files of a saved document that could not be uploaded; forms give them back to their field. */
  onAttachmentError(_files: readonly unknown[]): void {}

  /** The fields of the form, in the order in which they show. */
  protected getControls(): ControlModel[] {
    return [];
  }

  /** Writes what the fields hold into the domain model. */
  protected updateModel(_model: Model): void {
    throw new Error('Реализовать в наследниках при необходимости.');
  }

  protected setFormValid(valid: boolean): void {
    this.valid.set(valid);
  }

  private changeLines(name: string, change: (lines: FormArray) => void): void {
    const lines = this.Form.controls[name];
    if (lines instanceof FormArray) {
      change(lines);
      this.lineChanges.update((count) => count + 1);
    }
  }

  /** The form's own fields and those of its lines, however these were put into `Form`. */
  private withLines(): ControlModel[] {
    this.lineChanges();
    const lists = Object.values(this.Form?.controls ?? {}).filter((entry) => entry instanceof FormArray);
    return [...this.Controls, ...lists.flatMap(modelsIn)];
  }
}

function modelsIn(control: AbstractControl): ControlModel[] {
  if (control instanceof FormArray || control instanceof FormGroup) {
    return Object.values<AbstractControl>(control.controls).flatMap(modelsIn);
  }
  const model = modelOf(control);
  return model ? [model] : [];
}

/** A model's own data fields as texts; what is absent, false or empty is the same. */
function fieldTexts(model: unknown): Map<string, string> {
  const fields = Object.entries(model ?? {}).filter(([name]) => !name.startsWith('_'));
  return new Map(fields.map(([name, value]) => [name, value || value === 0 ? String(value) : '']));
}
