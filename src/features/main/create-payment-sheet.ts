import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular';
import { TransferKind, TransferKindsMenu, transferKindIcons } from '@/payments';
import { ModalComponentBase } from '@/ui/dialogs';
import { IconComponent } from '@/ui/kit';

/** The kinds of payment to choose from. */
@Component({
  selector: 'vn-create-payment-sheet',
  imports: [IconComponent],
  template: `
    <div class="modal__header"><h2 class="modal__title">Новый платеж</h2></div>
    <ul>
      @for (kind of TransferLinks; track kind.title) {
        <li>
          <button type="button" class="row" (click)="open(kind)">
            <span class="mark"><vn-icon [name]="icons[kind.cssClass]" /></span>
            <span class="row__text">{{ kind.title }}</span>
            <vn-icon class="arrow" name="right" />
          </button>
        </li>
      }
    </ul>
  `,
  styles: `
    li + li {
      border-top: 1px solid var(--line);
    }
  `,
})
export class CreatePaymentSheetComponent extends ModalComponentBase {
  protected readonly icons = transferKindIcons;
  protected readonly TransferLinks: readonly TransferKind[] = [
    TransferKindsMenu.operation_payment_rub,
    TransferKindsMenu.operation_payment_tax,
    TransferKindsMenu.operation_payment_currency,
    TransferKindsMenu.operation_payment_client,
    TransferKindsMenu.operation_buy_currency,
    TransferKindsMenu.operation_sell_currency,
  ];

  private readonly navigation = inject(NavController);

  protected open({ routeParams: [page] }: TransferKind): void {
    this.cancel.next();
    void this.navigation.navigateForward(page);
  }
}
