/** What the ground of a budget payment says about its other fields. */
export interface GroundRules {
  /** The payment isn't for a period: "0". */
  readonly withoutPeriod: boolean;
  /** The period is a certain day. */
  readonly forDay: boolean;
  /** There is no document behind the payment: its number is "0". */
  readonly withoutDocument: boolean;
  /** The document has a date; otherwise it may be "0". */
  readonly withDate: boolean;
}

const withoutPeriod = ['АП', 'АР'];
const forDay = ['ТР', 'РС', 'ОТ', 'РТ', 'ПБ', 'ПР', 'ИН'];

export function getGroundRules(ground: unknown): GroundRules {
  const isOneOf = (grounds: readonly string[]) => grounds.includes(`${ground}`);
  return {
    withoutPeriod: isOneOf(withoutPeriod),
    forDay: isOneOf(forDay),
    withoutDocument: ground === 'ТП',
    withDate: isOneOf([...forDay, ...withoutPeriod, 'ТЛ']),
  };
}

/** An OKTMO of one of these lengths, not all zeros; unless `strict`, a single "0" will do. */
export function getOkatoPattern(lengths: readonly number[], strict: boolean): RegExp {
  const allowed = lengths.slice(0, 2);
  const digits = allowed.map((length) => `\\d{${length}}`).join('|');
  return new RegExp(`^((?!0{${Math.min(...allowed)}})(${digits})${strict ? '' : '|0'})$`);
}

/** A KBK; unless `strict`, a single "0" will do. */
export function getKbkPattern(strict: boolean): RegExp {
  return strict ? /^(?!0{20})\d{20}$/ : /^((?!0{20})\d{20}|0)$/;
}

const monthPatterns: Readonly<Record<string, RegExp | undefined>> = {
  МС: /^(0\d|1[0-2])$/,
  КВ: /^0[1-4]$/,
  ПЛ: /^0[12]$/,
  ГД: /^00$/,
};

/** What may stand in the middle of a tax period that begins like this: a month, a quarter or a half-year. */
export function getMonthPattern(period: unknown): RegExp {
  return monthPatterns[`${period}`] ?? /^(0[1-9]|1[0-2])$/;
}

/** DD.MM.YYYY; unless `strict`, a single "0" will do. */
export function getDatePattern(strict: boolean): RegExp {
  const date = '(0[1-9]|[12]\\d|3[01])\\.(0[1-9]|1[0-2])\\.(20\\d\\d|2100)';
  return new RegExp(`^(${date}${strict ? '' : '|0'})$`);
}
