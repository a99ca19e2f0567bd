import { Component, computed, input } from '@angular/core';
import { linkify } from '@/core/utilities';
import type { MailMessage } from '../models/mail-message';
import { toLetterMarkup } from './letter-markup';

/** A letter's text with its line breaks. Its web addresses are links that open outside the app. */
@Component({
  selector: 'vn-letter-text',
  // The binding cleans the markup of all that could run.
  template: `<div [innerHTML]="markup()"></div>`,
  styleUrl: './letter-text.css',
})
export class LetterTextComponent {
  readonly letter = input.required<MailMessage>();

  protected readonly markup = computed(() => {
    const { IsSource, Description } = this.letter();
    return IsSource ? linkify(Description) : toLetterMarkup(Description);
  });
}
