import { toNumber } from './amounts';
import { parseDateValue } from './date-utils';
import { asList, asRecords } from './lists';

type Fields = Readonly<Record<string, unknown>>;

/** A record of the bank. It writes numbers and flags as texts, or not; a list of one element comes as that element. */
export class ServerRecord {
  private readonly fields: Fields;

  constructor(record?: object | null) {
    this.fields = (record ?? {}) as Fields;
  }

  has(key: string): boolean {
    return this.fields[key] != null && this.fields[key] !== '';
  }

  /** "" when there is none. */
  text(key: string): string {
    return this.has(key) ? String(this.fields[key]) : '';
  }

  /** The text as it came, "" too; absent when the record has none. */
  plainText(key: string): string | undefined {
    const value = this.fields[key];
    return value == null ? undefined : String(value);
  }

  /** Absent when the bank sends no number. */
  number(key: string): number | undefined {
    const value = this.fields[key];
    const readable = typeof value === 'number' ? Number.isFinite(value) : /^\s*[+-]?[.,]?\d/.test(`${value}`);
    return readable ? toNumber(value) : undefined;
  }

  /** The day or moment in the phone's time. */
  date(key: string): Date | undefined {
    return parseDateValue(this.text(key)) ?? undefined;
  }

  flag(key: string): boolean {
    return ['true', '1'].includes(this.text(key));
  }

  /** The records under the key. */
  list<T extends object>(key: string): T[] {
    return asRecords(this.fields[key] as T | T[] | undefined);
  }

  textList(key: string): string[] {
    return asList(this.fields[key])
      .filter((text) => text != null && text !== '')
      .map(String);
  }

  /** A record within this one. */
  record(key: string): object | undefined {
    const value = this.fields[key];
    return typeof value === 'object' && value !== null ? value : undefined;
  }
}

/**
 * The base of models that are read from a record of the bank. Each field reads its own value:
 * `readonly Number = this.sent.text('number')`
 */
export class ServerModel {
  /** The record. It is no field of the model: copies and comparisons leave it out. */
  declare protected readonly sent: ServerRecord;

  constructor(record?: object | null) {
    Object.defineProperty(this, 'sent', { value: new ServerRecord(record) });
  }
}
