import type { MaskOptions } from './mask-options';
import { join } from './typing';
import type { Insertion, Typed, TypingFormat } from './typing';

/** Mask characters that stand for a typed one; any other is shown as it is. */
const usualRules: Readonly<Record<string, RegExp>> = {
  '9': /\d/,
  '?': /9/,
  z: /[a-zа-я]/,
  Z: /[A-ZА-я]/,
  a: /[A-Za-zА-я]/,
  '*': /[\dA-Za-z-]/,
  '@': /[\dA-Za-zА-я]/,
};

/** A mask made ready for typing. */
export class Mask implements TypingFormat {
  readonly room: number;
  private readonly places: readonly { readonly character: string; readonly rule?: RegExp }[];
  /** What stands before the first typed character: "+7 (" in a phone mask. */
  private readonly lead: string;
  /** The country code of a phone mask. */
  private readonly code: string;
  /** What the field shows while nothing is typed. */
  private readonly printed: string;
  /** How long whole numbers are in a mask of digits and blanks. */
  private readonly lengths: readonly number[];
  private readonly likely?: RegExp;

  constructor(
    mask: string,
    /** The form gets only the typed characters, after the country code if there is one. */
    private readonly unMask = false,
    { lengths, likely, rules, printMask = '' }: MaskOptions = {},
  ) {
    this.places = [...mask].map((character, place) => ({
      character,
      rule: place < printMask.length ? undefined : (rules?.[character] ?? usualRules[character]),
    }));
    this.room = this.places.filter(({ rule }) => rule).length;
    this.lead = mask.slice(
      0,
      this.places.findIndex(({ rule }) => rule),
    );
    this.code = /^\+(\d+)/.exec(this.lead)?.[1] ?? '';
    this.printed = printMask && this.lead;
    this.lengths = /^[9 ]+$/.test(mask) ? (lengths ?? [this.room]) : [];
    this.likely = likely;
  }

  /** The mask that the options ask for, if any. */
  static of(options?: MaskOptions): Mask | undefined {
    return options?.mask && options.enabled !== false
      ? new Mask(options.mask, options.unMask, options)
      : undefined;
  }

  keep(text: string): string {
    return this.code ? this.keepPhone(text) : this.keepFitting(text);
  }

  /** All up to the last typed character, and one literal ahead of the next. */
  show(kept: string): string {
    let shown = '';
    let next = 0;
    for (const { character, rule } of kept ? this.places : []) {
      if (rule && next === kept.length) {
        break;
      }
      shown += rule ? kept[next++] : character;
      if (!rule && next === kept.length) {
        break;
      }
    }
    return shown || this.printed;
  }

  begin(text: string): string {
    if (this.lead.startsWith(text)) {
      return this.printed || text;
    }
    return this.lead.includes(text) ? this.lead : '';
  }

  /** What is a whole value by itself takes the place of all that was there. */
  insert(insertion: Insertion): Typed {
    const { before, added, after, isTypedAnew } = insertion;
    const whole = added.length > 1 && this.findWhole(added);
    if (whole) {
      return join({ before: '', added: whole, after: '' });
    }
    const typed = before.slice(this.lead.length) + added;
    if (isTypedAnew && !after && this.hasPrefix(typed)) {
      return join({ before: '', added: typed, after: '' });
    }
    // What is typed into the beginning that the mask shows belongs behind it.
    const rest = this.lead.slice(before.length);
    return rest && after.startsWith(rest)
      ? join({ before: this.lead, added, after: after.slice(rest.length) })
      : join(insertion);
  }

  /** What the form receives for the text that the field shows. */
  value(shown: string): string {
    const kept = this.keep(shown);
    return kept && (this.unMask ? this.code + kept : shown);
  }

  /** Something is typed, but not all that the mask asks for. */
  isIncomplete(value: string): boolean {
    const { length } = this.keep(this.write(value));
    return length > 0 && length < this.room;
  }

  /** A value of the form in the mask. One that the mask has no room for stays as it is, or the field would hide it. */
  write(value: string): string {
    const characters = value.replace(/[^\p{L}\d]/gu, '');
    // Unmasked, a value lacks the printed beginning, whose characters must not be looked for in it.
    const kept = this.keep(this.code || value.startsWith(this.printed) ? value : this.printed + value);
    const fits = kept ? characters.endsWith(kept.replace(/[^\p{L}\d]/gu, '')) : !characters;
    return fits ? this.show(kept) : value;
  }

  /** A whole phone number, however it was stored, as the form gets it when it is typed. Any other value stays. */
  normalize(value: string): string {
    const kept = this.keep(value);
    const isWhole = !!this.code && kept.length === this.room && this.write(value) === this.show(kept);
    return isWhole ? this.value(this.show(kept)) : value;
  }

  /** A number, alone or among others ("ИНН 7805123456/КПП 780501001"), or all that fills the mask. */
  private findWhole(text: string): string | undefined {
    // Blanks part two numbers or the groups of one, so those that stand there whole come first.
    const joined = text.replace(/(\d)\s+(?=\d)/g, '$1');
    const numbers = [text.replace(/\s/g, ''), ...`${text};${joined}`.split(/\D+/)].filter(
      (one) => this.lengths.includes(one.length) && !/\D/.test(one),
    );
    const number = numbers.find((one) => this.likely?.test(one)) ?? numbers.at(0);
    return number ?? (this.keep(text).length === this.room ? text : undefined);
  }

  /** Literals may be typed or left out; other characters that don't fit are dropped. */
  private keepFitting(text: string): string {
    let kept = '';
    let place = 0;
    for (const character of text) {
      const next = this.places.findIndex(({ rule }, index) => index >= place && rule);
      const literal = this.places.findIndex(
        (one, index) => index >= place && !one.rule && one.character === character,
      );
      if (literal >= 0 && (next < 0 || literal < next)) {
        place = literal + 1;
      } else if (this.places[next]?.rule?.test(character)) {
        kept += character;
        place = next + 1;
      }
    }
    return kept;
  }

  /** A phone number was typed with its 7 or 8, which only its eleventh digit shows: 849 could begin a number too. */
  private hasPrefix(typed: string): boolean {
    const digits = typed.replace(/\D/g, '');
    return !!this.code && digits.length === this.room + 1 && /^[78][347-9]/.test(digits);
  }

  /** The number without its country code, in whichever way it was written: +7…, 7…, 8… or bare. */
  private keepPhone(text: string): string {
    const code = `+${this.code}`;
    // Words may stand before the number, and behind it one that begins an extension.
    const [number = ''] = /\d[^\p{L}]*/u.exec(text.replace(code, '')) ?? [];
    const digits = number.replace(/\D/g, '');
    // Behind the code shown by the field an 8 can begin the number itself, unless the number is a digit too long.
    const hasPrefix = text.includes(code)
      ? digits.length === this.room + 1 && /^[78]9/.test(digits)
      : digits.length > this.room && /^[78]/.test(digits);
    if (hasPrefix) {
      return digits.slice(1, this.room + 1);
    }
    const bare = text.includes(code) || digits.length === this.room || !digits.startsWith(this.code);
    return (bare ? digits : digits.slice(this.code.length)).slice(0, this.room);
  }
}
