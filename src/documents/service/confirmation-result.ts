import { ServerRecord } from '@/core/utilities';

/** How the bank wants a saved document confirmed. What it doesn't say is absent. */
export class ConfirmationResult {
  readonly Type?: string;
  readonly ErrType?: string;
  readonly AvailTypes?: readonly string[];
  /** Seconds that the code lives. */
  readonly Timeout?: number;
  readonly Attempts?: number;
  readonly LeftAttempts?: number;
  readonly DisplayedFields?: object;
  readonly Text?: string;

  constructor(answer?: object | null) {
    const sent = new ServerRecord(answer);
    this.Type = sent.text('type') || undefined;
    this.ErrType = sent.text('errType') || undefined;
    this.AvailTypes = sent.has('availTypes') ? sent.textList('availTypes') : undefined;
    this.Timeout = sent.number('timeout');
    this.Attempts = sent.number('attempts');
    this.LeftAttempts = sent.number('leftAttempts');
    this.DisplayedFields = sent.record('displayedFields');
    this.Text = sent.text('text') || undefined;
  }
}
