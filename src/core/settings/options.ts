import { asList } from '../utilities/lists';
import { applyLayers } from './layers';
import type { SettingsLayer } from './layers';

/** One setting of a group: what it is at first, how a given value changes it, and what readers see. */
export interface Option<Stored = unknown, Value = Stored> {
  /** The setting's name, where it isn't the reader's name in lower camel case. */
  readonly key?: string;
  initial(): Stored;
  take(given: unknown, current: Stored): Stored;
  read(stored: Stored): Value;
  /** How it gets back to its first value, where `initial` would replace something that readers keep. */
  reset?(current: Stored): Stored;
}

type Table = Readonly<Record<string, Option>>;
type Values<T extends Table> = {
  readonly [Name in keyof T]: T[Name] extends Option<infer _Stored, infer Value> ? Value : never;
};

/** What every group of options can do besides being read. */
export interface OptionGroup {
  /** Takes from a layer of settings the values it carries, each by its own rule; the others stay. */
  setOptions(given: object | null | undefined): void;
  /** Gives every option its first value again. */
  resetOptions(): void;
}

/** A class whose properties are the options of `table`. Classes that extend it may add what follows from them. */
export function options<T extends Table>(table: T): new () => Values<T> & OptionGroup {
  class Group implements OptionGroup {
    readonly #stored = new Map(Object.entries(table).map(([name, option]) => [name, option.initial()]));

    setOptions(given: object | null | undefined): void {
      for (const [name, option] of Object.entries(table)) {
        const value = (given as SettingsLayer | null | undefined)?.[option.key ?? lowerFirst(name)];
        if (value !== undefined) {
          this.#stored.set(name, option.take(value, this.#stored.get(name)));
        }
      }
    }

    resetOptions(): void {
      for (const [name, option] of Object.entries(table)) {
        this.#stored.set(name, option.reset ? option.reset(this.#stored.get(name)) : option.initial());
      }
    }

    static {
      for (const [name, option] of Object.entries(table)) {
        Object.defineProperty(this.prototype, name, {
          get(this: Group) {
            return option.read(this.#stored.get(name));
          },
        });
      }
    }
  }
  return Group as unknown as new () => Values<T> & OptionGroup;
}

/** The one holder of a section of the settings, read through `Instance`. */
export interface Settings<T extends Table> {
  readonly Instance: Values<T> & OptionGroup;
  setOptions(section: object | null | undefined): void;
}

/** Makes the holder of a section, or of the top level when `section` is null. It knows all layers applied so far. */
export function settings<T extends Table>(section: string | null, table: T): Settings<T> {
  const Instance = new (options(table))();
  const setOptions = (given: object | null | undefined) => Instance.setOptions(given);
  applyLayers({
    apply: (layer) => setOptions(section === null ? layer : (layer[section] as object | undefined)),
    reset: () => Instance.resetOptions(),
  });
  return { Instance, setOptions };
}

/** Taken whatever it is: a later layer can switch it off or clear it. A cleared list or text is an empty one. */
export function present<T>(initial: T): Option<T>;
export function present<T>(): Option<T | undefined>;
export function present<T>(initial?: T): Option<T | undefined> {
  const cleared = typeof initial === 'string' ? '' : null;
  const taken = option(initial, () => true);
  return { ...taken, take: (given, current) => taken.take(given ?? cleared, current) };
}

/** Taken unless it is false, 0, "" or null: a later layer can't switch it off. */
export function truthy<T>(initial: T): Option<T>;
export function truthy<T>(): Option<T | undefined>;
export function truthy<T>(initial?: T): Option<T | undefined> {
  return option(initial, Boolean);
}

/** A switch: taken when it is true or false. */
export function flag(initial = false): Option<boolean> {
  return option(initial, (given) => typeof given === 'boolean');
}

export function text(initial: string): Option<string>;
export function text(): Option<string | undefined>;
export function text(initial?: string): Option<string | undefined> {
  return option(initial, (given) => typeof given === 'string');
}

export function number(initial: number): Option<number>;
export function number(): Option<number | undefined>;
export function number(initial?: number): Option<number | undefined> {
  return option(initial, (given) => typeof given === 'number');
}

/** Taken when it has at least one character. */
export function filledText(): Option<string | undefined> {
  return option<string | undefined>(undefined, (given) => typeof given === 'string' && given !== '');
}

/** Taken when it has at least one element. */
export function filledList<T>(): Option<readonly T[]> {
  return option<readonly T[]>([], (given) => Array.isArray(given) && given.length > 0);
}

/** A map that grows: a given entry replaces the one of the same name, the others stay. */
export function merged<T extends object>(initial: T): Option<T> {
  return {
    initial: () => initial,
    take: (given, current) => (isMap(given) ? { ...current, ...given } : current),
    read: (stored) => stored,
  };
}

/** A group within a holder or group, fed by the settings under `key`. It is never replaced, so readers may keep it. */
export function group<T extends OptionGroup>(key: string, type: new () => T): Option<T> {
  return {
    key,
    initial: () => new type(),
    take: (given, current) => {
      current.setOptions(isMap(given) ? given : undefined);
      return current;
    },
    reset: (current) => {
      current.resetOptions();
      return current;
    },
    read: (stored) => stored,
  };
}

/** Reads an option under a settings key that differs from the reader's name. */
export function from<Stored, Value>(key: string, source: Option<Stored, Value>): Option<Stored, Value> {
  return { ...source, key };
}

/** Converts an option each time it is read. */
export function reading<Stored, Value, Result>(
  source: Option<Stored, Value>,
  convert: (value: Value) => Result,
): Option<Stored, Result> {
  return { ...source, read: (stored) => convert(source.read(stored)) };
}

/** Taken when `accepts` says so. */
export function option<T>(initial: T, accepts: (given: unknown) => boolean): Option<T> {
  const convert = (given: unknown) => (Array.isArray(initial) ? toList(given) : given) as T;
  return {
    initial: () => initial,
    take: (given, current) => (accepts(given) ? convert(given) : current),
    read: (stored) => stored,
  };
}

/** Whoever writes the settings may give a list as a text with commas, or as its only element. */
export function toList(given: unknown): readonly unknown[] {
  return typeof given === 'string'
    ? given
        .split(',')
        .map((name) => name.trim())
        .filter(Boolean)
    : asList(given || null);
}

function isMap(value: unknown): value is object {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

function lowerFirst(name: string): string {
  return name.charAt(0).toLowerCase() + name.slice(1);
}
