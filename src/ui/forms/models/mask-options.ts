/** The shape of a field, for example of a phone number: "+7 (999) 999-99-99". */
export interface MaskOptions {
  readonly mask?: string;
  /** False turns the mask off. */
  readonly enabled?: boolean;
  /** The form receives only the typed characters, after the country code if the mask has one. */
  readonly unMask?: boolean;
  /** The form hears only of an empty or a complete text. */
  readonly emitOnComplete?: boolean;
  /** More mask characters, or others for those of `MaskRules`. */
  readonly rules?: Readonly<Record<string, RegExp>>;
}
