/*
 * Turns the period, accounts, kind, search and amounts that narrow a filter into items for a bar.
 * The list is a computed value over the filter's signals, so it follows the form by itself. An
 * item carries a whole filter with its own part undone; resetting it puts that filter into the
 * form, and the list is then computed anew.
 */
import { computed } from '@angular/core';
import { HistorySettings } from '@/core/settings';
import { DateUtils, formatAmount } from '@/core/utilities';
import { DateRange } from '@/ui/forms/basic';
import type { HistoryFilterModel } from './history-filter-model';
import type { HistoryRequestFilter } from './history-request-filter';

/** A part of the filter that is in force, and can be taken back. */
export interface FilterBarItem {
  /** Tells it apart from the others. */
  readonly Name: string;
  readonly Caption: string;
  /** The currency of the bounds of the amount. */
  readonly Currency?: string;
  /** The filter without it. */
  readonly Rest: HistoryRequestFilter;
}

/** What a filter has beyond its defaults, one part after the other. */
export class FilterBarModel {
  /**
   * Until the filter is initialized its defaults hold an empty period, and any comparison with
   * them would mean nothing.
   */
  private readonly items = computed(() =>
    HistorySettings.Instance.historyFilterOptions.useFilterBar && this.filter.Initialized
      ? this.describe(this.filter.toModel())
      : [],
  );

  constructor(private readonly filter: HistoryFilterModel) {}

  get Items(): readonly FilterBarItem[] {
    return this.items();
  }

  /**
   * Take the item from the current list: its Rest holds the other parts as they were when the list
   * was computed, so an old item would bring old values back.
   */
  resetItem({ Rest }: FilterBarItem): void {
    this.filter.fromModel(Rest);
  }

  private describe(now: HistoryRequestFilter): FilterBarItem[] {
    const { Defaults, AmountCurrency } = this.filter;
    const { DateRange: range, Accounts, DocType, Search, IgnoreAmounts, AmountFrom, AmountTo } = now;
    const items: FilterBarItem[] = [];
    // The changes are spread last, so even an undefined among them overwrites the value in force.
    const add = (Name: string, Caption: string, changes: Partial<HistoryRequestFilter>, Currency?: string) =>
      items.push({ Name, Caption, Currency, Rest: { ...now, ...changes } });

    if (!DateRange.compareDatesRenge(range, Defaults.DateRange)) {
      const [from, to] = [range.From, range.To].map((day) => DateUtils.toRelativeDayTitle(day, false));
      add('DateRange', `за ${from} - ${to}`, { DateRange: Defaults.DateRange });
    }
    for (const account of Accounts) {
      // The id keeps the names of several accounts apart. With accounts 1 and 2 chosen, taking
      // back 1 leaves 2.
      add(`Accounts ${account.Id}`, `Со счета ${account.getSmallNumber()}`, {
        Accounts: Accounts.filter((other) => other !== account),
      });
    }
    if (DocType) {
      add('DocType', this.filter.getKindName(DocType), { DocType: undefined });
    }
    if (Search) {
      add('Search', Search, { Search: '' });
    }
    if (!IgnoreAmounts && (AmountFrom || AmountTo)) {
      const bounds = `${formatAmount(AmountFrom)} - ${AmountTo ? formatAmount(AmountTo) : '...'}`;
      add('Amounts', bounds, { AmountFrom: undefined, AmountTo: undefined }, AmountCurrency);
    }
    return items;
  }
}
