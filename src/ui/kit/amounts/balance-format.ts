import { Component, booleanAttribute, computed, input } from '@angular/core';
import { amountParts, groupDigits } from '@/core/utilities';

const shortUnits: readonly [above: number, size: number, word: string][] = [
  [1e12, 1e12, 'трлн.'],
  [1e9, 1e9, 'млрд.'],
  [0, 1e6, 'млн.'],
];

/** Writes an amount into its element, the kopecks smaller; the currency stands in an element of its own. */
@Component({
  selector: '[balanceFormat]',
  template: `
    @if (amount(); as amount) {
      <span>{{ amount.whole }}</span>
      @if (amount.fraction) {
        <span class="balance_kopek">,{{ amount.fraction }}</span>
      }
    }
  `,
  host: { style: 'white-space: nowrap' },
})
export class BalanceFormatDirective {
  readonly balanceFormat = input.required<number | string | null | undefined>();
  readonly showFractions = input(true, { transform: booleanAttribute });
  readonly showPlusSign = input(false, { transform: booleanAttribute });
  readonly showMinusSign = input(true, { transform: booleanAttribute });
  /** Stands before an amount without whole units. */
  readonly zeroSign = input<string>();
  /** Writes ten millions and more as "12 млн." */
  readonly cutValue = input(false, { transform: booleanAttribute });

  protected readonly amount = computed(() => {
    const balance = this.balanceFormat();
    if (balance == null || balance === '') {
      return undefined;
    }

    const { negative, whole, fraction } = amountParts(balance);
    if (this.cutValue() && whole >= 1e7) {
      return { whole: shorten(negative ? -whole : whole), fraction: '' };
    }

    const signs = [
      !whole && this.zeroSign(),
      negative && this.showMinusSign() && '-',
      !negative && whole && this.showPlusSign() && '+',
    ];
    return {
      whole: [...signs.filter(Boolean), groupDigits(whole)].join('\u00a0'),
      fraction: this.showFractions() ? fraction : '',
    };
  });
}

function shorten(whole: number): string {
  const [, size, word] = shortUnits.find(([above]) => Math.abs(whole) > above)!;
  return `${Math.trunc(whole / size)} ${word}`;
}
