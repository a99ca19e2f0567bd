import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { TransferKind, TransferKindsComponent, TransferKindsMenu, paymentKinds } from '@/payments';
import { PageComponent } from '@/ui/shell';

/** The tab "Платежи": every kind of payment, and what belongs to payments. */
@Component({
  selector: 'vn-payments-page',
  imports: [PageComponent, TransferKindsComponent],
  template: `
    <vn-page title="Платежи и переводы" [showBack]="false">
      <div class="stack">
        <vn-transfer-kinds class="card" [kinds]="Links" (choose)="onClick($event)" />
        <vn-transfer-kinds class="card" [kinds]="SubLinks" (choose)="onClick($event)" />
      </div>
    </vn-page>
  `,
})
export class PaymentsPage {
  protected readonly Links = paymentKinds;
  protected readonly SubLinks: readonly TransferKind[] = [
    TransferKindsMenu.operation_payment_contragents,
    TransferKindsMenu.operation_payment_templates,
    TransferKindsMenu.operation_payment_autopay,
  ];

  private readonly navigation = inject(NavController);

  protected onClick({ routeParams: [page] }: TransferKind): void {
    void this.navigation.navigateForward(page);
  }
}
