/** A value that two records of one thing tell differently; absent where one of them says nothing. */
export interface Difference {
  /** Under which key it stands: "amount". */
  readonly key: string;
  /** Where it stands in the whole record. */
  readonly place: string;
  readonly before?: string;
  readonly now?: string;
}

interface Value {
  readonly key: string;
  readonly place: string;
  readonly text: string;
}

/** What a record says, by its keys. */
export type Fields = Readonly<Record<string, unknown>>;

/** Who is paid, and how much: no bank adds this by itself. */
const moneyKeys: readonly string[] = ['amount', 'account', 'cardNumber'];

/**
 * Compares what two records say. Banks write the same in several ways: 48600 and "48600.00", capitals and quotation marks.
 * To say nothing they write null, "", 0 or false, or leave the key out.
 */
export function findDifferences(before: object, now: object): Difference[] {
  const [old, current] = [before, now].map(
    (record) => new Map(readValues(record).map((value) => [value.place, value])),
  );
  return [...new Map([...old, ...current]).values()]
    .map(({ key, place }) => ({ key, place, before: old.get(place)?.text, now: current.get(place)?.text }))
    .filter((difference) => normalize(difference.before) !== normalize(difference.now));
}

/**
 * A list as it is now, but with the former line in the place of each that still says all that it said: banks complete
 * lines, as with a BIC or a number.
 */
export function keepSameLines(before: readonly Fields[], now: readonly Fields[]): readonly Fields[] {
  const former = new Map<string, Fields[]>();
  const tellings = new Map<string, readonly string[]>();
  for (const line of before) {
    const others = Object.keys(line).filter((key) => key !== 'id' && !moneyKeys.includes(key));
    const told = [...moneyKeys, ...others.filter((key) => readValues(line[key]).length > 0)];
    const content = readKeys(line, told);
    former.set(content, [...(former.get(content) ?? []), line]);
    tellings.set(told.join(), told);
  }
  // A line that said less could be taken for one that said more.
  const mostFirst = [...tellings.values()].sort((one, other) => other.length - one.length);
  return now.map((line) => {
    const told = mostFirst.find((keys) => former.get(readKeys(line, keys))?.length);
    return told ? former.get(readKeys(line, told))!.pop()! : line;
  });
}

function readKeys(line: Fields, keys: readonly string[]): string {
  return toContent(keys.flatMap((key) => readValues(line[key], key, key)));
}

function readValues(value: unknown, key = '', place = ''): Value[] {
  if (value == null) {
    return [];
  }
  if (typeof value !== 'object') {
    const text = `${value as string}`;
    return normalize(text) ? [{ key, place, text }] : [];
  }
  return Array.isArray(value)
    ? readParts(value, place)
    : Object.entries(value).flatMap(([name, member]) => readValues(member, name, `${place}.${name}`));
}

/** Banks send the parts of a record in any order and may number them anew: each is known by what it says. */
function readParts(parts: readonly unknown[], place: string): Value[] {
  const counts = new Map<string, number>();
  return parts.flatMap((part) => {
    const values = readValues(typeof part === 'object' ? { ...part, id: undefined } : part);
    const content = toContent(values);
    const count = (counts.get(content) ?? 0) + 1;
    counts.set(content, count);
    return values.map((value) => ({ ...value, place: `${place}[${content}|${count}]${value.place}` }));
  });
}

function toContent(values: readonly Value[]): string {
  return values.map(({ place, text }) => `${place}=${normalize(text)}`).join();
}

/** Long numbers are accounts, which a number can't hold. In words only letters and digits count. */
function normalize(text = ''): string {
  if (text === 'false') {
    return '';
  }
  return /^-?\d{1,15}(\.\d+)?$/.test(text)
    ? `${Number(text) || ''}`
    : text
        .toLowerCase()
        .replace(/[^\p{L}\d]+/gu, ' ')
        .trim();
}
