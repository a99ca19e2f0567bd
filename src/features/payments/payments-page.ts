import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular';
import { TransferKind, TransferKindsMenu, transferKindIcons } from '@/payments';
import { ClickAnimationDirective, IconComponent } from '@/ui/kit';
import { ContentComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';

/** The tab "Платежи": every kind of payment, and what belongs to payments. */
@Component({
  selector: 'vn-payments-page',
  imports: [ClickAnimationDirective, ContentComponent, IconComponent, NavbarComponent, PageContentComponent],
  template: `
    <vn-content>
      <vn-navbar title="Платежи и переводы" [showBack]="false" />
      <page-content>
        <div class="stack">
          @for (links of [Links, SubLinks]; track links) {
            <ul class="card">
              @for (link of links; track link.title) {
                <li>
                  <button type="button" class="row" (clickAnimation)="onClick(link)">
                    <span class="mark"><vn-icon [name]="icons[link.cssClass]" /></span>
                    <span class="row__text">{{ link.title }}</span>
                    <vn-icon class="arrow" name="right" />
                  </button>
                </li>
              }
            </ul>
          }
        </div>
      </page-content>
    </vn-content>
  `,
  styles: `
    .card {
      overflow: hidden;
    }
    li + li {
      border-top: 1px solid var(--line);
    }
  `,
})
export class PaymentsPage {
  protected readonly icons = transferKindIcons;
  protected readonly Links: readonly TransferKind[] = [
    TransferKindsMenu.operation_payment_rub,
    TransferKindsMenu.operation_payment_tax,
    TransferKindsMenu.operation_payment_currency,
    TransferKindsMenu.operation_payment_client,
    TransferKindsMenu.operation_buy_currency,
    TransferKindsMenu.operation_sell_currency,
  ];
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
