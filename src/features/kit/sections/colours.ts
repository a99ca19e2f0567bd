/*
 * Supplies pairs of colour names and a list of text styles to the template, and lays the swatches
 * out as a grid whose columns are at least 6rem wide.
 */
import { Component } from '@angular/core';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-colours-section',
  imports: [Sample, SectionPage],
  templateUrl: './colours.html',
  styles: `
    .words {
      display: flex;
      flex-wrap: wrap;
      gap: var(--s2);
    }
    .colours {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(6rem, 1fr));
      gap: var(--s2);
    }
    .colours li {
      padding: var(--s3) var(--s2);
      border-radius: var(--r-field);
    }
  `,
})
export class ColoursSection {
  /**
   * Order matters within a pair, and a name can stand on either side: 'accent-ink' is first beside
   * 'card' and second beside 'accent-soft'. Rename a colour in both places. The type is only
   * string[][], so the compiler won't notice a misspelt name or a missing half.
   */
  protected readonly colours = [
    ['accent', 'ink'],
    ['accent-ink', 'card'],
    ['accent-soft', 'accent-ink'],
    ['error', 'ink'],
    ['error-ink', 'card'],
    ['error-soft', 'error-ink'],
    ['violet', 'ink'],
    ['violet-ink', 'card'],
    ['violet-soft', 'violet-ink'],
    ['good-ink', 'card'],
    ['good-soft', 'good-ink'],
    ['warn', 'ink'],
    ['warn-ink', 'card'],
    ['warn-soft', 'warn-ink'],
    ['dark', 'on-dark'],
    ['dark-2', 'on-dark-accent'],
    ['card', 'ink'],
    ['ground', 'ink-2'],
    ['line', 'ink-2'],
  ];
  protected readonly texts = ['text-head', 'text-strong', '', 'text-small', 'text-note'];
}
