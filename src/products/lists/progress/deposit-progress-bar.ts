/*
 * Draws the elapsed share of a deposit's term as a filled line with a marker, and below it a badge
 * with the remaining time. The badge is left out when the model has no end period.
 */
import { Component, computed, input } from '@angular/core';
import type { DepositProgressBarModel } from './deposit-progress-bar-model';

/** How much of a deposit's term has run. The badge follows the marker, but near an end it keeps to that end. */
@Component({
  selector: 'deposit-progress-bar',
  template: `
    @let share = model().ProcDays;
    <div class="line" role="progressbar" aria-label="Срок депозита" [attr.aria-valuenow]="share">
      <div class="filled" [style.width.%]="share"><span class="marker" [class.left]="share < 4"></span></div>
    </div>
    @if (model().EndPeriod; as end) {
      <span class="tag" [style.left.%]="badgePlace()" [style.translate.%]="-badgePlace()">
        {{ end.Title }}: <b>{{ end.Time }}</b>
      </span>
    }
  `,
  styles: `
    .line {
      height: 6px;
      margin-bottom: var(--s2);
      border-radius: 3px;
      background: var(--line);
    }
    .filled {
      position: relative;
      height: 100%;
      border-radius: inherit;
      background: var(--accent);
    }
    .marker {
      position: absolute;
      top: 100%;
      right: 0;
      height: var(--s2);
      border-left: 2px dotted var(--accent);
    }
    .marker.left {
      right: -2px;
    }
    .tag {
      position: relative;
    }
  `,
})
export class DepositProgressBarComponent {
  readonly model = input.required<DepositProgressBarModel>();

  /**
   * One percentage serves as the offset to the right and, negated, as a shift by the badge's own
   * width. At 50 the badge is centred under the marker; at 0 and 100 it is flush with an end of
   * the line.
   */
  protected readonly badgePlace = computed(() => {
    const share = this.model().ProcDays;
    if (share < 20) {
      return 0;
    }
    // A share of 19 gives 0, 20 to 90 stay as they are, and 91 gives 100.
    return share > 90 ? 100 : share;
  });
}
