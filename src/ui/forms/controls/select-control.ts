import { Component, computed } from '@angular/core';
import { pluralForm } from '@/core/utilities';
import type { SelectControlModel } from '../models/select-control-model';
import type { SelectItem } from '../models/select-item';
import { ChoiceFieldComponent } from './choice-field';
import { ControlBaseDirective } from './control-base';
import { FormControlContainerComponent } from './form-control-container';
import { ItemNamePipe } from './item-name';
import { chosenOf, offered, toggleChoice } from './several-choices';

/** A choice from a list, of one item or of several. */
@Component({
  selector: 'select-control',
  imports: [ChoiceFieldComponent, FormControlContainerComponent, ItemNamePipe],
  templateUrl: './select-control.html',
})
export class SelectControlComponent extends ControlBaseDirective<SelectControlModel> {
  protected readonly items = computed(() => {
    const names = this.model()?.ItemNamesForShow ?? [];
    return offered(this.model()?.ListItems).filter(({ Name }) => !names.length || names.includes(Name));
  });
  protected readonly value = computed(() => this.model()?.Control.state().value ?? null);
  protected readonly chosen = computed(() => {
    const model = this.model();
    const value = this.value() as SelectItem | readonly SelectItem[] | null;
    // Where something has to be chosen, nothing isn't everything.
    const none = !model?.Multi || model.IsRequired || model.EmptyMeansNone ? [] : null;
    return chosenOf(this.items(), value ? [value].flat() : none, (item) => item.Value);
  });
  protected readonly title = computed(() => {
    const model = this.model();
    const chosen = this.chosen();
    if (!model?.Multi) {
      return (this.value() as SelectItem | null)?.Name;
    }
    if (!chosen.length) {
      return '';
    }
    if (chosen.length === this.items().length) {
      return 'Все значения';
    }
    return chosen.length === 1 ? String(chosen[0].Value) : countOf(chosen.length);
  });

  protected choose(item: SelectItem): void {
    const { Multi, IsRequired, EmptyMeansNone } = this.model() ?? {};
    if (Multi && EmptyMeansNone) {
      return this.change(this.items().filter((other) => this.chosen().includes(other) !== (other === item)));
    }
    const whenNone = IsRequired ? [] : this.items();
    this.change(Multi ? toggleChoice(this.items(), this.chosen(), item, whenNone) : item);
  }
}

function countOf(count: number): string {
  return `Выбрано: ${count} ${pluralForm(count, ['значение', 'значения', 'значений'])}`;
}
