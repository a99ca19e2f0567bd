import { computed } from '@angular/core';
import type { WritableSignal } from '@angular/core';
import { DateUtils } from '@/core/utilities';
import type { TransactionHistoryItem } from '../items/transaction-history-item';

/** The days that the user has opened or closed. */
export type OpenedDays = ReadonlyMap<string, boolean>;

/** The operations of one day. */
export class TransactionGroupModel {
  /** "Сегодня, 12 мая". */
  readonly Title: string;

  private readonly opened = computed(() => this.choices().get(this.Id) ?? this.isOpenAtFirst);

  constructor(
    /** The day: YYYYMMDD. */
    readonly Id: string,
    readonly Items: readonly TransactionHistoryItem[],
    private readonly isOpenAtFirst: boolean,
    private readonly choices: WritableSignal<OpenedDays>,
  ) {
    this.Title = DateUtils.toRelativeDayTitle(Items[0].DocDate);
  }

  get Opened(): boolean {
    return this.opened();
  }

  set Opened(opened: boolean) {
    this.choices.update((choices) => new Map(choices).set(this.Id, opened));
  }
}
