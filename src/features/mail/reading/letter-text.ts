import { Component, computed, inject, input } from '@angular/core';
import { linkify } from '@/core/utilities';
import { Phone } from '@/platform';
import type { MailMessage } from '../models/mail-message';
import { toLetterMarkup } from './letter-markup';

/** A letter's text with its line breaks. Its web addresses are links that open outside the app. */
@Component({
  selector: 'vn-letter-text',
  // The binding cleans the markup of all that could run.
  template: `<div [innerHTML]="markup()"></div>`,
  styleUrl: './letter-text.css',
  host: { '(click)': 'openLink($event)' },
})
export class LetterTextComponent {
  readonly letter = input.required<MailMessage>();

  protected readonly markup = computed(() => {
    const { IsSource, Description } = this.letter();
    return IsSource ? linkify(Description) : toLetterMarkup(Description);
  });

  private readonly browser = inject(Phone).browser;

  protected openLink(event: Event): void {
    const link = (event.target as Element).closest('a');
    if (!link) {
      return;
    }
    event.preventDefault();
    if (/^https?:\/\//i.test(link.getAttribute('href') ?? '')) {
      this.browser.open(link.href, '_system');
    }
  }
}
