import { asRecords } from './lists';

/** Nothing, "", [], an object without own keys, and whatever has no content to speak of (numbers, flags). */
export function isEmpty(value: unknown): boolean {
  if (value instanceof Date) {
    return false;
  }
  return typeof value === 'string' ? !value : Object.keys(Object(value) as object).length === 0;
}

export function isNil(value: unknown): value is null | undefined {
  return value == null;
}

/** The parsed JSON, or the text itself when it is none. */
export function safeJsonParse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** "null" for what has no JSON form. */
export function safeJsonStringify(value: unknown): string {
  try {
    return JSON.stringify(value) ?? 'null';
  } catch {
    return 'null';
  }
}

/** Copies the source's own members onto the target and returns the target. */
export function assignProperties<T extends object, S extends object>(
  target: T,
  source: S | null | undefined,
): T & S {
  return Object.assign<T, S>(target, source as S);
}

/** A new record with the members of both; the second wins. */
export function mergeOptions<A extends object, B extends object>(
  first: A | null | undefined,
  second: B | null | undefined,
): A & B {
  return { ...first, ...second } as A & B;
}

/** A request body without the members that hold no value; "", 0, false and [] go out. */
export function cleanDto<T extends object>(dto: T): T {
  return Object.fromEntries(Object.entries(dto).filter(([, value]) => value != null)) as T;
}

/** The value that the path leads to. The default stands in for an absent one only: null, 0 and "" are values. */
export function getByPath<T = unknown>(source: unknown, path: string | readonly string[], byDefault?: T): T {
  let value = source;
  for (const key of typeof path === 'string' ? path.split('.') : path) {
    if (!value) {
      break;
    }
    value = (value as Record<string, unknown>)[key];
  }
  return (value === undefined ? byDefault : value) as T;
}

interface ParameterList {
  parameters?: { entry?: { key: string; value: string }[] | { key: string; value: string } };
}

/** A parameter of a signing library, as the server describes it. */
export function getParameterValue(
  description: ParameterList | null | undefined,
  key: string,
): string | undefined {
  return asRecords(description?.parameters?.entry).find((entry) => entry.key === key)?.value;
}
