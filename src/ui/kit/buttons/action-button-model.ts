/** A button of a page or a form: what it does, how it is called, and where it stands among the others. */
export class ActionButtonModel {
  /** Shown as a badge when above 0. */
  Counter?: number;

  constructor(
    readonly Action: string,
    readonly Title: string,
    readonly Order = 0,
    readonly CssClass?: string,
    readonly Disabled = false,
  ) {}
}
