import { FormManagerBase } from '@/ui/forms';
import { collectFields, fillFields } from './field-values';

/** One of the repeating lines of a form. Its fields show in the order of `getControls`. */
export abstract class LineForm<Line extends object = object> extends FormManagerBase<Line> {
  /** The line at the bank, while its document is edited. */
  Id?: string;

  override initialize(): void {
    super.initialize({ offCheckValidForm: true });
    this.applyRules();
    this.Form.valueChanges.subscribe(() => this.applyRules());
  }

  override fromModel(line: Line): void {
    fillFields(this.Controls, line);
    this.restore(line);
    this.applyRules();
  }

  protected override updateModel(line: Line): void {
    Object.assign(line, collectFields(this.Controls), { Id: this.Id });
  }

  /** Sets the fields that no member of the line is named after. */
  protected restore(_line: Line): void {}

  /** Says what shows and what is required, from what the fields hold now. Runs after every change. */
  protected applyRules(): void {}
}
