/*
 * Wraps a single text field of at most 30 characters as a form whose value is a plain string.
 * Callers read it with getValue or follow it through OnChangeSearch.
 */
import type { Observable } from 'rxjs';
import { FormManagerBase } from './form-manager-base';
import { TextControlModel } from './text-control-model';

/** The form of a search field. */
export class SearchControlModel extends FormManagerBase<string> {
  readonly Search: TextControlModel;

  constructor(placeholder = 'Начните вводить название') {
    super(() => '');
    // Has to be assigned before initialize, because getControls returns this field.
    this.Search = new TextControlModel('Search', '', { maxLength: 30, showLabel: false, placeholder });
    this.initialize();
  }

  /** The text that is looked for, at each change. */
  get OnChangeSearch(): Observable<string | null> {
    return this.Search.ValueChanges;
  }

  getValue(): string {
    return this.Search.getValue() ?? '';
  }

  /**
   * Null or undefined keeps the current text; an empty string replaces it.
   */
  override fromModel(text?: string | null): void {
    if (text != null) {
      this.Search.setValue(text);
    }
  }

  protected override getControls(): TextControlModel[] {
    return [this.Search];
  }

  protected override updateModel(): void {}
}
