import { computed } from '@angular/core';
import type { WritableSignal } from '@angular/core';
import type { TransactionHistoryItem } from '../items/transaction-history-item';
import type { TotalGroupModel } from './total-group-model';

/** The days that the user has opened or closed. */
export type OpenedDays = ReadonlyMap<string, boolean>;

/** The operations of one day. */
export class TransactionGroupModel {
  private readonly opened = computed(() => this.choices().get(this.Id) ?? this.isOpenAtFirst);

  constructor(
    /** The day: YYYYMMDD. */
    readonly Id: string,
    /** "Сегодня, 12 мая". */
    readonly Title: string,
    readonly Items: readonly TransactionHistoryItem[],
    private readonly isOpenAtFirst: boolean,
    private readonly choices: WritableSignal<OpenedDays>,
    /** Absent in a list where nothing can be selected. */
    private readonly selection?: TotalGroupModel,
  ) {}

  get Opened(): boolean {
    return this.opened();
  }

  set Opened(opened: boolean) {
    this.choices.update((choices) => new Map(choices).set(this.Id, opened));
  }

  /** All of the day is selected. Changing it opens the day. */
  get Selected(): boolean {
    return !!this.selection?.hasAll(this.Items);
  }

  set Selected(selected: boolean) {
    this.selection?.select(this.Items, selected);
    this.Opened = true;
  }
}
