/*
 * Draws each restriction as a button with its caption and, where `stayAmount` yields one, a sum. A
 * tap stores the restriction in the shared container and then moves to the page that reads it from
 * there.
 */
import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import type { AccountStayModel } from '@/products';
import { IconComponent, MoneyComponent } from '@/ui/kit';
import { AccountStayContainerService } from './account-stay-container-service';
import { stayAmount } from './stay-amount';

/** An account's restrictions; a tap opens one. */
@Component({
  selector: 'account-stays',
  imports: [IconComponent, MoneyComponent],
  template: `
    @for (stay of stays(); track $index) {
      @let amount = amountOf(stay);
      <button type="button" class="row" (click)="open(stay)">
        <span class="row__text">
          {{ stay.CaptionType }}
          @if (amount !== undefined) {
            <vn-money class="sum" [amount]="amount" [currency]="stay.Currency" />
          }
        </span>
        <vn-icon class="arrow" name="right" />
      </button>
    }
  `,
  styles: `
    vn-money {
      display: block;
    }
  `,
})
export class AccountStaysComponent {
  readonly stays = input.required<readonly AccountStayModel[]>();

  protected readonly amountOf = stayAmount;

  private readonly navigation = inject(NavController);
  private readonly containerService = inject(AccountStayContainerService);

  protected open(stay: AccountStayModel): void {
    // Must come before the navigation, since the address does not say which restriction was
    // tapped.
    this.containerService.currentStayItem.set(stay);
    // The dash fills the account's place in the path when the number is empty; the details page
    // does not read that segment.
    void this.navigation.navigateForward(['/cabinet/account', stay.AccountNumber || '-', 'stay-info']);
  }
}
