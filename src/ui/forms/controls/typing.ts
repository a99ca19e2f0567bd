/** How a field rewrites what is typed into it. */
export interface TypingFormat {
  /** The characters of a text that count, without those that the format puts between them. */
  keep(text: string): string;
  /** Those characters as the field shows them. */
  show(kept: string): string;
  /** What the field shows when none of the characters typed into it count; nothing by default. */
  begin?(text: string): string;
  /** A pasted text as it is to be read. */
  pasted?(text: string): string;
  /** The most characters that count. A full field takes no more, wherever the caret stands. */
  readonly room?: number;
}

/** Takes out every match of a pattern. */
export function without(pattern: RegExp, room?: number): TypingFormat {
  const every = new RegExp(pattern, [...new Set(`${pattern.flags}g`)].join(''));
  return { keep: (text) => text.replace(every, ''), show: (kept) => kept, room };
}

/** A field's text and the place of its caret. */
export interface Typed {
  readonly text: string;
  readonly caret: number;
}

/**
 * What the field shows after a key, a paste or a deletion. The caret stays behind the character it stood behind.
 * Deleting a character that the format had put there deletes the typed one next to it.
 */
export function retype(shown: string, typed: Typed, format: TypingFormat, inputType = ''): Typed {
  let before = keptBefore(typed, format);
  let kept = format.keep(typed.text);
  if (!kept) {
    const text = (typed.text.length > shown.length && format.begin?.(typed.text)) || format.show('');
    return { text, caret: text.length };
  }
  if (pushesOut(shown, typed, format)) {
    return { text: shown, caret: typed.caret - (typed.text.length - shown.length) };
  }
  if (typed.text.length > shown.length) {
    kept = kept.slice(0, format.room);
  }
  if (inputType.startsWith('delete') && typed.text.length < shown.length && format.show(kept) === shown) {
    if (inputType.endsWith('Backward')) {
      before = Math.max(0, before - 1);
    }
    kept = format.keep(format.show(kept.slice(0, before) + kept.slice(before + 1)));
  }
  const text = format.show(kept);
  return { text, caret: placeAfter(before, text, format) };
}

/** Something was put into a full field, before its end: the last characters would silently give way to it. */
function pushesOut(shown: string, { text, caret }: Typed, format: TypingFormat): boolean {
  const rest = text.slice(caret);
  const before = shown.slice(0, shown.length - rest.length);
  const isInserted = !!rest && text.length > shown.length && text.startsWith(before) && shown.endsWith(rest);
  const held = format.keep(shown);
  return isInserted && held.length >= (format.room ?? Infinity) && held !== format.keep(text);
}

function keptBefore({ text, caret }: Typed, format: TypingFormat): number {
  const before = format.keep(text.slice(0, caret));
  return format.keep(text).startsWith(before) ? before.length : 0;
}

function placeAfter(count: number, text: string, format: TypingFormat): number {
  for (let place = 0; place < text.length; place++) {
    if (format.keep(text.slice(0, place)).length >= count) {
      return place;
    }
  }
  return text.length;
}
