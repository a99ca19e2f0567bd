/*
 * Draws one notice as a small card, reading ready-made texts from the model and working out
 * nothing itself.
 */
import { Component, input } from '@angular/core';
import { MoneyComponent } from '@/ui/kit';
import { CurrencyReceiptNoticeModel } from './currency-receipt-notice-model';

/** What has come, when, and how long its documents may still take. */
@Component({
  selector: 'vn-notice-card',
  imports: [MoneyComponent],
  template: `
    <div class="line">
      <span class="text-small">{{ notice().DocDateString }}</span>
      @if (notice().LeftDayString; as left) {
        <span class="tag" [class.tag_bad]="notice().IsExpired">{{ left }}</span>
      }
    </div>
    <p>{{ notice().Title }}</p>
    <div class="line">
      <span class="text-small">№ {{ notice().DocNumber }}</span>
      <vn-money class="sum sum_in" [amount]="notice().Amount" [currency]="notice().Currency" />
    </div>
  `,
  styles: `
    .line {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      justify-content: space-between;
      gap: var(--s2);
    }
  `,
  host: { class: 'stack stack_close' },
})
export class NoticeCardComponent {
  /**
   * Must be bound by the parent, since reading a required input before that throws. The deadline
   * tag disappears only when the notice has no deadline: with zero days left the text is still a
   * non-empty string, so the tag shows.
   */
  readonly notice = input.required<CurrencyReceiptNoticeModel>();
}
