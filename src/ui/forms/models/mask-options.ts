/** The shape of a field, for example of a phone number: "+7 (999) 999-99-99". */
export interface MaskOptions {
  readonly mask?: string;
  /** How long a whole number may be, if it needn't fill the mask. */
  readonly lengths?: readonly number[];
  /** Tells this field's number from others of its length, if a pasted text has several. */
  readonly likely?: RegExp;
  /** False switches the mask off. */
  readonly enabled?: boolean;
  /** The form receives only the typed characters, after the country code if the mask has one. */
  readonly unMask?: boolean;
  /** Without the focus the field shows only the typed characters. */
  readonly clearOnBlur?: boolean;
  /** A text that doesn't fill the mask is no value, and the field is invalid with it. */
  readonly emitOnComplete?: boolean;
  /** What further mask characters stand for, or the usual ones instead. */
  readonly rules?: Readonly<Record<string, RegExp>>;
  /** The beginning of the mask that is never typed and shows in the empty field too. */
  readonly printMask?: string;
}
