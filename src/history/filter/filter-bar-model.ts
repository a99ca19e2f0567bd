import { computed } from '@angular/core';
import { DateUtils, formatAmount } from '@/core/utilities';
import { DateRange } from '@/ui/forms';
import type { HistoryFilterModel } from './history-filter-model';
import type { HistoryRequestFilter } from './history-request-filter';

/** A part of the filter that is in force, and can be taken back. */
export interface FilterBarItem {
  readonly Name: string;
  readonly Caption: string;
  /** The filter without it. */
  readonly Rest: HistoryRequestFilter;
}
