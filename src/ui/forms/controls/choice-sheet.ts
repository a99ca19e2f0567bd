import { NgTemplateOutlet } from '@angular/common';
import { Component, TemplateRef, computed, input, model, output } from '@angular/core';
import { ModalLayerComponent } from '@/ui/dialogs';
import { IconComponent } from '@/ui/kit';
import { FocusOnOpenDirective } from './focus-on-open';

/** What a list needs to know of an item. */
export interface Choice {
  readonly IsDisabled?: boolean;
}

/** The sheet from which everything that is offered as a list is chosen. */
@Component({
  selector: 'vn-choice-sheet',
  imports: [FocusOnOpenDirective, IconComponent, ModalLayerComponent, NgTemplateOutlet],
  templateUrl: './choice-sheet.html',
})
export class ChoiceSheetComponent<Item extends Choice> {
  readonly visible = model(false);
  /** Draws an item. */
  readonly row = input.required<TemplateRef<{ $implicit: Item }>>();
  readonly label = input('');
  readonly listId = input<string>();
  readonly items = input<readonly Item[]>([]);
  readonly chosen = input<readonly Item[]>([]);
  /** Rows are ticked one by one, and a button below the list closes it. */
  readonly multiple = input(false);
  /** The caption of a first row that stands for all items; without it there is no such row. */
  readonly allLabel = input<string>();
  /** Offers to go back to all items. */
  readonly withReset = input(false);

  readonly pick = output<Item>();
  readonly pickAll = output<void>();

  protected readonly isAll = computed(() => {
    const chosen = this.chosen();
    return this.items().every((item) => chosen.includes(item));
  });

  protected choose(item: Item): void {
    if (!item.IsDisabled) {
      this.pick.emit(item);
    }
    if (item.IsDisabled || !this.multiple()) {
      this.visible.set(false);
    }
  }

  protected chooseAll(): void {
    this.pickAll.emit();
    this.visible.set(false);
  }

  /** The arrow keys go from row to row. */
  protected move(event: Event, step: 1 | -1): void {
    const row = (event.target as HTMLElement).closest('[role=option]');
    const next = step > 0 ? row?.nextElementSibling : row?.previousElementSibling;
    (next as HTMLElement | null | undefined)?.focus();
    event.preventDefault();
  }
}
