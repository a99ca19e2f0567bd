import { FormManagerBase, TextControlModel } from '@/ui/forms/basic';

/** The user's own name for a product; an empty one brings the bank's back. */
export class ProductAliasForm extends FormManagerBase<string> {
  readonly alias = new TextControlModel('Alias', '', {
    label: 'Имя',
    showLabel: false,
    autofocus: true,
    maxLength: 255,
  });

  constructor() {
    super();
    this.initialize();
  }

  get AliasChanged(): boolean {
    return (this.alias.getValue() ?? '') !== (this.modelBaseValue ?? '');
  }

  /** There is a new name, and it is short enough. */
  get CanSubmit(): boolean {
    return this.ControlsInvalid.length === 0 && this.AliasChanged;
  }

  override fromModel(alias: string): void {
    super.fromModel(alias);
    this.alias.setValue(alias);
  }

  override toModel(): string {
    return (this.alias.getValue() ?? '').trim();
  }

  protected override getControls() {
    return [this.alias];
  }
}
