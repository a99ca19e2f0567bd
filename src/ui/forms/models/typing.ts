/** A field's text and the place of its caret. */
export interface Typed {
  readonly text: string;
  readonly caret: number;
}

/** What was put into a field, by a key, a paste or the phone, and what stands on both sides of it. */
export interface Insertion {
  readonly before: string;
  readonly added: string;
  readonly after: string;
  /** The user has typed all that stands in the field since the focus came. */
  readonly isTypedAnew?: boolean;
}

/** How a field rewrites what is typed into it. */
export interface TypingFormat {
  /** The characters of a text that count, without those that the format puts between them. */
  keep(text: string): string;
  /** The characters that count, as the field shows them. */
  show(kept: string): string;
  /** The text that an insertion makes, mostly `join`. Undefined refuses what the user has put in. */
  insert(insertion: Insertion): Typed | undefined;
  /** What the field shows when none of the characters typed into it count; nothing by default. */
  begin?(text: string): string;
  /** The most characters that count. A full field takes no more, wherever the caret stands. */
  readonly room?: number;
}

/** What the browser tells of a change beside the text that came of it. */
export interface TypingDetails {
  /** The kind of an `InputEvent`, such as "deleteContentBackward". What a program fills in has none. */
  readonly inputType?: string;
  /** The text that was put in, if the browser names it. */
  readonly data?: string | null;
  readonly isTypedAnew?: boolean;
}

/** Takes out every match of a pattern. */
export function without(pattern: RegExp, room?: number): TypingFormat {
  const every = new RegExp(pattern, [...new Set(`${pattern.flags}g`)].join(''));
  return { keep: (text) => text.replace(every, ''), show: (kept) => kept, insert: join, room };
}

/** An insertion as it is, with the caret behind it. */
export function join({ before, added, after }: Insertion): Typed {
  return { text: before + added + after, caret: before.length + added.length };
}

/** What the field shows after a key, a paste or a deletion. The caret stays behind the character it stood behind. */
export function retype(
  shown: string,
  typed: Typed,
  format: TypingFormat,
  { inputType = '', data, isTypedAnew }: TypingDetails = {},
): Typed {
  const insertion = { ...findInsertion(shown, typed, data), isTypedAnew };
  return insertion.added
    ? putIn(shown, insertion, format, !!inputType)
    : takeOut(shown, typed, format, inputType);
}

/** Finds what is new in a field's text: nothing, if something was only deleted. */
function findInsertion(shown: string, { text, caret }: Typed, data?: string | null): Insertion {
  const head = text.slice(0, caret);
  const after = text.slice(caret);
  if (!shown.endsWith(after)) {
    return { before: '', added: text, after: '' };
  }
  const replaced = shown.slice(0, shown.length - after.length);
  let start = 0;
  while (start < head.length && head[start] === replaced[start]) {
    start++;
  }
  // A text that begins like the one it replaces is longer than the difference between the two.
  if (data && head.endsWith(data)) {
    start = Math.min(start, head.length - data.length);
  }
  return { before: head.slice(0, start), added: head.slice(start), after };
}

function putIn(shown: string, insertion: Insertion, format: TypingFormat, canRefuse: boolean): Typed {
  const typed = format.insert(insertion) ?? (canRefuse ? undefined : join(insertion));
  if (!typed || pushesOut(shown, typed, format)) {
    return { text: shown, caret: shown.length - insertion.after.length };
  }
  const kept = format.keep(typed.text).slice(0, format.room);
  if (!kept) {
    const text = format.begin?.(typed.text) || format.show('');
    return { text, caret: text.length };
  }
  return placeCaret(countBefore(typed, format), format.show(kept), format);
}

/** There is no room for what was put in: characters behind the caret would silently give way to it. */
function pushesOut(shown: string, { text, caret }: Typed, format: TypingFormat): boolean {
  const after = text.slice(caret);
  if (!format.room || !after) {
    return false;
  }
  const before = countBefore({ text: shown, caret: shown.length - after.length }, format);
  return !format.keep(text).slice(0, format.room).endsWith(format.keep(shown).slice(before));
}

/** Deleting a character that the format had put there deletes the typed one next to it. */
function takeOut(shown: string, typed: Typed, format: TypingFormat, inputType: string): Typed {
  let kept = format.keep(typed.text);
  let place = countBefore(typed, format);
  const isKey = /^delete(?!By)/.test(inputType);
  if (kept && isKey && format.show(kept) === shown) {
    place -= inputType.endsWith('Forward') ? 0 : 1;
    kept = place < 0 ? kept : format.keep(format.show(kept.slice(0, place) + kept.slice(place + 1)));
  }
  return placeCaret(place, format.show(kept), format);
}

function countBefore({ text, caret }: Typed, format: TypingFormat): number {
  const before = format.keep(text.slice(0, caret));
  return format.keep(text).startsWith(before) ? before.length : 0;
}

/** Puts the caret behind so many of the characters that count, or right before the first of them. */
function placeCaret(count: number, text: string, format: TypingFormat): Typed {
  const isThere = (caret: number) =>
    count > 0 ? format.keep(text.slice(0, caret)).length >= count : !!format.keep(text.slice(0, caret + 1));
  let caret = 0;
  while (caret < text.length && !isThere(caret)) {
    caret++;
  }
  return { text, caret };
}
