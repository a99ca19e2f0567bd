import { Component, inject, input } from '@angular/core';
import { Phone } from '@/platform';

/** A text with links, which open inside the app. */
@Component({
  selector: 'vn-inner-link',
  template: `<span [innerHTML]="textLink()"></span>`,
  host: { '(click)': 'open($event)' },
})
export class InnerLinkComponent {
  /** Markup; what could run or disguise is cleaned from it. */
  readonly textLink = input<string | null>();

  private readonly browser = inject(Phone).browser;

  protected open(event: Event): void {
    const link = (event.target as Element).closest('a');
    if (!link || !/^https?:/.test(link.protocol)) {
      return;
    }
    event.preventDefault();
    this.browser.open(link.href);
  }
}
