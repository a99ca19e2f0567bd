import { Component, computed, inject, input } from '@angular/core';
import { linkify } from '@/core/utilities';
import { Phone } from '@/platform';
import type { MailMessage } from '../models/mail-message';

/** A letter's text with its line breaks. Its web addresses are links that open outside the app. */
@Component({
  selector: 'vn-letter-text',
  // The binding cleans the markup of all that could run.
  template: `<div [innerHTML]="markup()"></div>`,
  styles: `
    :host {
      display: block;
      white-space: pre-line;
      overflow-wrap: anywhere;
    }
  `,
  host: { '(click)': 'openLink($event)' },
})
export class LetterTextComponent {
  readonly letter = input.required<MailMessage>();

  protected readonly markup = computed(() => {
    const { IsSource, Description } = this.letter();
    return IsSource ? linkify(Description) : linkifyMarkup(Description);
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

/** Makes links in the texts of the bank's markup, and leaves its own links alone. */
function linkifyMarkup(markup: string): string {
  const page = new DOMParser().parseFromString(markup, 'text/html');
  const texts = [page.body, ...page.body.querySelectorAll(':not(a, a *)')]
    .flatMap((element) => [...element.childNodes])
    .filter((node) => node.nodeType === Node.TEXT_NODE);
  for (const text of texts) {
    text.replaceWith(Object.assign(page.createElement('span'), { innerHTML: linkify(text.textContent) }));
  }
  return page.body.innerHTML;
}
