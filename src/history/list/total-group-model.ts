import { computed, linkedSignal } from '@angular/core';
import { uniqueBy } from '@/core/utilities';
import { saysTheSame } from '@/documents/basic';
import type { HistoryActionItem } from '../items/history-action-item';
import type { TransactionHistoryItem } from '../items/transaction-history-item';

/** The actions that are done with one document at a time. */
const singleActions = ['create', 'create_template', 'update', 'request_cancel', 'send'];

interface ShownOperations {
  readonly items: readonly TransactionHistoryItem[];
  readonly filter: unknown;
}

/** The selected operations, and what can be done with all of them at once. */
export class TotalGroupModel {
  /** What is selected stays so when the list is read anew, as long as it says the same. Another filter begins anew. */
  private readonly selected = linkedSignal<ShownOperations, ReadonlySet<TransactionHistoryItem>>({
    source: () => this.shown(),
    computation: ({ items, filter }, former) => {
      const kept = former && former.source.filter === filter ? [...former.value] : [];
      const known = new Map(kept.map((item) => [identify(item), item]));
      return new Set(items.filter((item) => isUnchanged(known.get(identify(item)), item)));
    },
  });
  private readonly common = computed(() => getCommonActions(this.SelectedDocs));

  constructor(private readonly shown: () => ShownOperations) {}

  get SelectedDocs(): readonly TransactionHistoryItem[] {
    return [...this.selected()];
  }

  get CountLength(): number {
    return this.selected().size;
  }

  /** What every selected operation offers. */
  get Actions(): readonly HistoryActionItem[] {
    return this.common();
  }

  /** The documents behind the selection, each once. */
  get Documents(): readonly TransactionHistoryItem[] {
    return uniqueBy(
      this.SelectedDocs.filter(({ Model }) => Model),
      ({ DocType, Id }) => `${DocType} ${Id}`,
    );
  }

  has(item: TransactionHistoryItem): boolean {
    return this.selected().has(item);
  }

  /** Whether all of these are selected that can be, and there are such. */
  hasAll(items: readonly TransactionHistoryItem[]): boolean {
    const selectable = items.filter(({ IsSelectable }) => IsSelectable);
    return selectable.length > 0 && selectable.every((item) => this.has(item));
  }

  select(items: readonly TransactionHistoryItem[], selected = true): void {
    this.selected.update((known) => {
      const changed = new Set(known);
      items
        .filter(({ IsSelectable }) => IsSelectable)
        .forEach((item) => changed[selected ? 'add' : 'delete'](item));
      return changed;
    });
  }

  clear(): void {
    this.selected.set(new Set());
  }
}

/** Lines of a statement may share a key, but what they say never changes. */
function identify(item: TransactionHistoryItem): string {
  const { Key, Transaction, Amount, ContragentName, CorrAccNumber } = item;
  return Transaction ? [Key, Amount, ContragentName, CorrAccNumber].join('\n') : Key;
}

/** Nobody signs what a colleague has changed since they selected it. */
function isUnchanged(selected: TransactionHistoryItem | undefined, now: TransactionHistoryItem): boolean {
  return !!selected && (!selected.Model || !now.Model || saysTheSame(selected.Model, now.Model));
}

function getCommonActions(items: readonly TransactionHistoryItem[]): HistoryActionItem[] {
  const [first, ...others] = items;
  return (first?.Actions ?? []).filter(
    ({ Action }) =>
      !singleActions.includes(Action) &&
      others.every(({ Actions }) => Actions.some((action) => action.Action === Action)),
  );
}
