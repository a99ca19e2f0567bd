import { Directive, signal } from '@angular/core';
import { icons } from '@/ui/kit';

const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke="#00798b" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round"><path d="${icons.mail}"/></svg>`;

/** Draws an envelope behind its element once Alt and [ are pressed. */
@Directive({
  selector: '[converticon]',
  host: { '[style.background]': 'background()', '(document:keydown)': 'checkShortcut($event)' },
})
export class ConvertIconDirective {
  protected readonly background = signal<string | undefined>(undefined);

  protected checkShortcut({ altKey, key, code }: KeyboardEvent): void {
    // In the Russian layout this key types another letter.
    if (altKey && (key === '[' || code === 'BracketLeft')) {
      this.background.set(`url("data:image/svg+xml;base64,${btoa(picture)}") center / contain no-repeat`);
    }
  }
}
