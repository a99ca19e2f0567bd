import { DateUtils, ServerRecord, toNumber } from '@/core/utilities';

/** A record of the rating service's report. What it lacks reads as unset. */
export class ReportPart extends ServerRecord {
  /** The record within this one; an empty one when there is none. */
  part(key: string): ReportPart {
    return new ReportPart(this.record(key));
  }

  /** What `read` makes of the record within this one, if that is there. */
  section<T>(key: string, read: (part: ReportPart) => T): T | undefined {
    return this.record(key) && read(this.part(key));
  }

  items<T>(key: string, read: (part: ReportPart) => T): T[] | undefined {
    return this.has(key) ? this.list(key).map((item) => read(new ReportPart(item))) : undefined;
  }

  /** The texts under these keys, by the same names. */
  texts<Key extends string>(...keys: Key[]): Record<Key, string> {
    return Object.fromEntries(keys.map((key) => [key, this.text(key)])) as Record<Key, string>;
  }

  amount(key: string): number | undefined {
    return this.has(key) ? toNumber(this.text(key)) : undefined;
  }

  numberText(key: string): string | undefined {
    return this.amount(key)?.toString();
  }

  optionalFlag(key: string): boolean | undefined {
    return this.has(key) ? this.text(key) === 'true' : undefined;
  }

  /** "05.03.2021". */
  dateText(key: string): string {
    return DateUtils.toShortDate(this.date(key));
  }

  /** "5 марта 2021". */
  longDateText(key: string): string {
    const date = this.date(key);
    return date ? `${DateUtils.toDayMonth(date)} ${date.getFullYear()}` : '';
  }
}
