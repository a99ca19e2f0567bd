import { signal } from '@angular/core';
import { AbstractControl, FormArray } from '@angular/forms';
import { LineForm } from './line-form';

/** The repeating lines of a form. The form is valid only when each of them is. */
export class FormLines<Line extends object = object, Form extends LineForm<Line> = LineForm<Line>> {
  readonly Control = new FormArray<AbstractControl>([]);

  private readonly held = signal<readonly Form[]>([]);

  constructor(
    readonly Name: string,
    private readonly create: () => Form,
  ) {}

  get forms(): readonly Form[] {
    return this.held();
  }

  /** Adds a line at the end: an empty one, or one filled from this. */
  append(line?: Line): Form {
    const form = this.create();
    form.initialize();
    if (line) {
      form.fromModel(line);
    }
    this.held.update((forms) => [...forms, form]);
    this.Control.push(form.Form);
    return form;
  }

  remove(index: number): void {
    this.held.update((forms) => forms.filter((_, place) => place !== index));
    this.Control.removeAt(index);
  }

  /** Puts these lines in the place of all others, or one empty line. A copy of a document doesn't keep their ids. */
  fill(lines: readonly Line[] = [], keepIds = false): void {
    this.held.set([]);
    this.Control.clear();
    for (const line of lines) {
      this.append(line).Id = keepIds ? (line as { Id?: string }).Id : undefined;
    }
    if (lines.length === 0) {
      this.append();
    }
  }

  toModels(): Line[] {
    return this.forms.map((form) => form.toModel()!);
  }
}
