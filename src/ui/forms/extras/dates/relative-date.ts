import { addDays, addMonths, addYears } from 'date-fns';

type Offset = Partial<Pick<RelativeDate, 'Sign' | 'Years' | 'Months' | 'Days'>>;

/** A shift by years, months and days, forward or back, written "+1.0.15". */
export class RelativeDate {
  /** Whether the date lies ahead of today; otherwise it lies behind. */
  Sign = true;
  Years = 0;
  Months = 0;
  Days = 0;

  constructor(offset?: Offset) {
    if (offset) {
      this.fill(offset);
    }
  }

  /** Nothing for a text that has no offset in it. */
  static create(text?: string | null): RelativeDate | undefined {
    return new RelativeDate().parse(text);
  }

  /** Takes the first offset in a text; gives nothing, and stays as it is, when there is none. */
  parse(text?: string | null): this | undefined {
    const [, sign, years, months, days] = /([+-])\s*(\d+)\.(\d+)\.(\d+)/.exec(text ?? '') ?? [];
    if (!sign) {
      return undefined;
    }
    this.fill({ Sign: sign === '+', Years: +years, Months: +months, Days: +days });
    return this;
  }

  fill({ Sign = true, Years = 0, Months = 0, Days = 0 }: Offset): void {
    Object.assign(this, { Sign, Years, Months, Days });
  }

  /** Years first, then months, then days; a day that a month lacks becomes its last one. */
  getDate(base = new Date()): Date {
    const sign = this.Sign ? 1 : -1;
    return addDays(addMonths(addYears(base, sign * this.Years), sign * this.Months), sign * this.Days);
  }

  serialize(): string {
    return `${this.Sign ? '+' : '-'}${this.Years}.${this.Months}.${this.Days}`;
  }
}
