/*
 * Supplies fixed amounts and currency codes to a template that can use the balance, currency sign
 * and sum-in-words formatters.
 */
import { Component } from '@angular/core';
import { BalanceFormatDirective, CurrencySignDirective, SumToWordsPipe } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-amounts-section',
  imports: [BalanceFormatDirective, CurrencySignDirective, Sample, SectionPage, SumToWordsPipe],
  templateUrl: './amounts.html',
})
export class AmountsSection {
  /**
   * Covers a fraction, a negative amount, less than one unit, zero, and eight whole digits.
   */
  protected readonly sums = [1284350.2, -48200, 0.75, 0, 12345678.9];
  protected readonly currencies = ['RUB', 'USD', 'EUR', 'CNY', 'A98', ''];
}
