import type { WritableSignal } from '@angular/core';
import type { TransactionHistoryItem } from '../items/transaction-history-item';
import type { TotalGroupModel } from './total-group-model';

/** Whether a day is open; one that isn't named is closed. */
export type OpenedDays = ReadonlyMap<string, boolean>;

/** The operations of one day. */
export class TransactionGroupModel {
  constructor(
    /** The day: YYYYMMDD. */
    readonly Id: string,
    /** "Сегодня, 12 мая". */
    readonly Title: string,
    readonly Items: readonly TransactionHistoryItem[],
    private readonly days: WritableSignal<OpenedDays>,
    /** Absent in a list where nothing can be selected. */
    private readonly selection?: TotalGroupModel,
  ) {}

  get Opened(): boolean {
    return !!this.days().get(this.Id);
  }

  set Opened(opened: boolean) {
    this.days.update((days) => new Map(days).set(this.Id, opened));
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
