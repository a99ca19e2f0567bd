import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { TransferKind, TransferKindsComponent, paymentKinds } from '@/payments';
import { ModalComponentBase } from '@/ui/dialogs';

/** The kinds of payment to choose from. */
@Component({
  selector: 'vn-create-payment-sheet',
  imports: [TransferKindsComponent],
  template: `
    <div class="modal__header"><h2 class="modal__title">Новый платеж</h2></div>
    <vn-transfer-kinds [kinds]="TransferLinks" (choose)="open($event)" />
  `,
})
export class CreatePaymentSheetComponent extends ModalComponentBase {
  protected readonly TransferLinks = paymentKinds;

  private readonly navigation = inject(NavController);

  protected open({ routeParams: [page] }: TransferKind): void {
    this.cancel.next();
    void this.navigation.navigateForward(page);
  }
}
