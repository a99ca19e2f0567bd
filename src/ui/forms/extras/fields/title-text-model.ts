/** What a tooltip says. */
export class TitleTextModel {
  constructor(
    readonly Title: string,
    readonly Text: string,
  ) {}
}
