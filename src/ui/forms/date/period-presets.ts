import {
  addMonths,
  endOfMonth,
  endOfQuarter,
  endOfYear,
  startOfMonth,
  startOfQuarter,
  startOfYear,
  subDays,
  subMonths,
  subQuarters,
  subYears,
} from 'date-fns';

/** A period that is offered under a name. */
export interface RangePreset {
  name: string;
  value: { start: Date; end: Date };
  /** It shows but can't be chosen. */
  isDisabled?: boolean;
}

/** Periods as forms offer them, counted from the moment of the call. */
export const PeriodPresets = {
  presets() {
    const now = new Date();
    const [lastMonth, lastQuarter, lastYear] = [subMonths(now, 1), subQuarters(now, 1), subYears(now, 1)];
    // Half a year ends with the second or the fourth quarter.
    const lastHalfYear = subQuarters(now, now.getMonth() % 6 < 3 ? 1 : 2);
    return {
      month: preset('Месяц', subMonths(now, 1), now),
      quarter: preset('Квартал', subMonths(now, 3), now),
      half_year: preset('Полгода', subMonths(now, 6), now),
      year: preset('Год', subMonths(now, 12), now),
      last_month: preset('Месяц', startOfMonth(lastMonth), endOfMonth(lastMonth)),
      last_quarter: preset('Квартал', startOfQuarter(lastQuarter), endOfQuarter(lastQuarter)),
      last_half_year: preset(
        'Полгода',
        startOfQuarter(subQuarters(lastHalfYear, 1)),
        endOfQuarter(lastHalfYear),
      ),
      last_year: preset('Год', startOfYear(lastYear), endOfYear(lastYear)),
      next_month: preset('Месяц', now, addMonths(now, 1)),
      next_quarter: preset('Квартал', now, addMonths(now, 3)),
      next_half_year: preset('Полгода', now, addMonths(now, 6)),
      next_year: preset('Год', now, addMonths(now, 12)),
    };
  },

  /** The options of a range picker with the last month, quarter, half-year and year. */
  rangePickerOptions() {
    const { month, quarter, half_year, year } = PeriodPresets.presets();
    return { autoApply: false, showRanges: true, preDefinedRanges: [month, quarter, half_year, year] };
  },
};

/** What a range picker offers by itself: longer periods begin on the first of a month. */
export function pickerRangePresets(): RangePreset[] {
  const now = new Date();
  return [
    preset('Месяц', subMonths(now, 1), now),
    preset('Квартал', startOfMonth(subMonths(now, 3)), now),
    preset('Полгода', startOfMonth(subMonths(now, 6)), now),
    preset('Год', startOfMonth(subMonths(now, 12)), now),
  ];
}

/** The periods that filters of messages offer. */
export const FilterDateRanges = {
  get ranges(): RangePreset[] {
    const now = new Date();
    return [
      preset('Неделя', subDays(now, 6), now),
      preset('Месяц', subMonths(now, 1), now),
      preset('Полгода', startOfMonth(subMonths(now, 6)), now),
      preset('Год', startOfMonth(subMonths(now, 12)), now),
    ];
  },
};

function preset(name: string, start: Date, end: Date): RangePreset {
  return { name, value: { start, end } };
}
