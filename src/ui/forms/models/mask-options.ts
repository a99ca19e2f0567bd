/** The shape of a field, for example of a phone number: "+7 (999) 999-99-99". */
export interface MaskOptions {
  readonly mask?: string;
  /** The form receives only the typed characters, after the country code if the mask has one. */
  readonly unMask?: boolean;
}
