import { DateUtils, ServerRecord, capitalizeFirst, cleanDto } from '@/core/utilities';

/** How one member of a model is read from the bank's record and written into a body. */
export interface Field<Value> {
  /** The bank's name for it, unless that is the member's with a small first letter. */
  readonly key?: string;
  read(sent: ServerRecord, key: string): Value | undefined;
  /** Nothing leaves the member out of the body. */
  write(value: Value | undefined): unknown;
}

/** The members of a model, each with its place in the record. */
export type Fields = Readonly<Record<string, Field<unknown>>>;
export type Values<Table> = {
  -readonly [Name in keyof Table]?: Table[Name] extends Field<infer Value> ? Value : never;
};

/** What reads itself from a record and writes itself into a body. */
interface Recorded {
  fromDto(record: object): void;
  toDto(): Record<string, unknown>;
}

export const text: Field<string> = {
  read: (sent, key) => sent.text(key) || undefined,
  write: (value) => value ?? '',
};
/** A text that stays as it came, "" too, and out of the body as long as it isn't set. */
export const plainText: Field<string> = {
  read: (sent, key) => sent.plainText(key),
  write: (value) => value,
};
export const capitalized: Field<string> = {
  ...text,
  read: (sent, key) => capitalizeFirst(sent.text(key)) || undefined,
};
export const number: Field<number> = { read: (sent, key) => sent.number(key), write: (value) => value };
export const numberAsText: Field<number> = { ...number, write: (value) => value?.toString() };
export const day: Field<Date> = { read: (sent, key) => sent.date(key), write: DateUtils.toIsoDate };
export const flag: Field<boolean> = {
  read: (sent, key) => (sent.has(key) ? sent.text(key) === 'true' : undefined),
  write: (value) => value?.toString(),
};

export function listOf<Item extends Recorded>(Item: new () => Item): Field<Item[]> {
  return {
    read: (sent, key) =>
      sent.list(key).map((record) => {
        const item = new Item();
        item.fromDto(record);
        return item;
      }),
    write: (items) => (items?.length ? items.map((item) => item.toDto()) : undefined),
  };
}

/** Written only when it says something: not 0 or "". */
export function optional<Value>(field: Field<Value>): Field<Value> {
  return { ...field, write: (value) => (value ? field.write(value) : undefined) };
}

export function neverWritten<Value>(field: Field<Value>): Field<Value> {
  return { ...field, write: () => undefined };
}

export function named<Value>(key: string, field: Field<Value>): Field<Value> {
  return { ...field, key };
}

/** Members that are all of one kind, each with its key. */
export function under<Value, Keys extends Readonly<Record<string, string>>>(field: Field<Value>, keys: Keys) {
  const members = Object.entries(keys).map(([name, key]) => [name, named(key, field)]);
  return Object.fromEntries(members) as { [Name in keyof Keys]: Field<Value> };
}

/** Members that are all of one kind. */
export function each<Name extends string, Value>(field: Field<Value>, ...names: Name[]) {
  return Object.fromEntries(names.map((name) => [name, field])) as Record<Name, Field<Value>>;
}

export function readFields<Table extends Fields>(record: object | undefined, table: Table): Values<Table> {
  const sent = new ServerRecord(record);
  const values = Object.entries(table).map(([name, field]) => [name, field.read(sent, keyOf(name, field))]);
  return Object.fromEntries(values) as Values<Table>;
}

/** Members that aren't set have their keys all the same, and so replace what a base class wrote there. */
export function writeFields(model: object, table: Fields): Record<string, unknown> {
  const values = model as Record<string, unknown>;
  const members = Object.entries(table).map(([name, field]) => [
    keyOf(name, field),
    field.write(values[name]),
  ]);
  return Object.fromEntries(members) as Record<string, unknown>;
}

/**
 * A class that has the table's members besides those of `Base`, and reads and writes them:
 *
 *     class TrancheRequest extends withFields(DocumentModelBase, { Amount: number, IssueDate: day }) {}
 */
export function withFields<Model extends Recorded, Args extends unknown[], Table extends Fields>(
  Base: new (...args: Args) => Model,
  table: Table,
): new (...args: Args) => Model & Values<Table> {
  class WithFields extends (Base as new (...args: Args) => Recorded) {
    override fromDto(record: object): void {
      super.fromDto(record);
      Object.assign(this, readFields(record, table));
    }

    override toDto(): Record<string, unknown> {
      return { ...super.toDto(), ...cleanDto(writeFields(this, table)) };
    }
  }
  return WithFields as unknown as new (...args: Args) => Model & Values<Table>;
}

/** The base of what stands in a document's list, such as an employee. */
export class Line implements Recorded {
  fromDto(_record: object): void {}

  toDto(): Record<string, unknown> {
    return {};
  }
}

function keyOf(name: string, { key }: Field<unknown>): string {
  return key ?? name[0].toLowerCase() + name.slice(1);
}
