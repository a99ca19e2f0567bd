import { DateUtils, ServerRecord, cleanDto } from '@/core/utilities';

/** How a member of a model stands in the bank's record. What is written as undefined is left out. */
export interface Field<Value> {
  readonly key: string;
  read(sent: ServerRecord): Value | undefined;
  write(value?: Value): unknown;
}

/** The members of a model, each with its place in the record. */
export type Fields = Readonly<Record<string, Field<unknown>>>;

export type Values<Of extends Fields> = {
  -readonly [Name in keyof Of]?: Of[Name] extends Field<infer Value> ? Value : never;
};

export function text(key: string): Field<string> {
  return { key, read: (sent) => sent.text(key) || undefined, write: (value) => value };
}

export function amount(key: string): Field<number> {
  return { key, read: (sent) => sent.number(key), write: (value) => value };
}

export function flag(key: string): Field<boolean> {
  return { key, read: (sent) => sent.text(key) === 'true', write: (value) => value };
}

/** Written as YYYY-MM-DD, and as an empty text when there is none. */
export function date(key: string): Field<Date> {
  return { key, read: (sent) => sent.date(key), write: (value) => DateUtils.toIsoDate(value) };
}

export function list<Line extends RecordModel>(
  key: string,
  Line: new (record?: object) => Line,
): Field<Line[]> {
  return {
    key,
    read: (sent) => sent.list(key).map((record) => new Line(record)),
    write: (lines) => lines?.map((line) => line.toDto()),
  };
}

/** Written only when it says something: not as "", 0, false or an empty list. */
export function ifSet<Value>(field: Field<Value>): Field<Value> {
  const isSet = (value?: Value) => (Array.isArray(value) ? value.length > 0 : !!value);
  return { ...field, write: (value) => (isSet(value) ? field.write(value) : undefined) };
}

/** The bank's own word: never written back. */
export function readOnly<Value>(field: Field<Value>): Field<Value> {
  return { ...field, write: () => undefined };
}

export function readFields<Of extends Fields>(record: object | undefined, fields: Of): Values<Of> {
  const sent = new ServerRecord(record);
  return Object.fromEntries(
    Object.entries(fields).map(([name, field]) => [name, field.read(sent)]),
  ) as Values<Of>;
}

export function writeFields(model: object, fields: Fields): Record<string, unknown> {
  const values = model as Record<string, unknown>;
  return cleanDto(
    Object.fromEntries(Object.entries(fields).map(([name, field]) => [field.key, field.write(values[name])])),
  );
}

/** A line of a document, or another record within it. */
export interface RecordModel {
  fromDto(record: object): void;
  toDto(): Record<string, unknown>;
}

/** The base of a record with these members: `class Party extends recordWith({ Name: text('name') }) {}` */
export function recordWith<Of extends Fields>(fields: Of) {
  class Base implements RecordModel {
    constructor(record?: object) {
      if (record) {
        this.fromDto(record);
      }
    }

    fromDto(record: object): void {
      Object.assign(this, readFields(record, fields));
    }

    toDto(): Record<string, unknown> {
      return writeFields(this, fields);
    }
  }
  return Base as unknown as new (record?: object) => RecordModel & Values<Of>;
}
