/** How codes are typed, as the settings say. */
export interface CodeFormat {
  readonly mask: string;
  readonly isNumeric: boolean;
  /** Dots stand for what is typed. */
  readonly isHidden: boolean;
}

/** Places beyond the code's length. A code that is too long must stay so: cut to size, it would cost an attempt. */
const spare = 2;

/** The format for a field's type and mask. What the mask has between its places is left out, as the cells part them. */
export function toCodeFormat(type: string, mask: string, length: number): CodeFormat {
  const places = mask.replace(/[^9?zZa*@]/g, '') || '@';
  const allowed = ['number', 'tel'].includes(type) ? places.replace(/[*@]/g, '9') : places;
  const filled = ''.padEnd(length + spare, allowed);
  return { mask: filled, isNumeric: /^[9?]+$/.test(filled), isHidden: type === 'password' };
}
