/*
 * Holds the state and the navigation of a credit line's main page. The loaded line feeds two
 * derived values, the right to claim a tranche and the overdue sums, which are recomputed when the
 * line is reloaded.
 */
import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { CreditLineModel, RequisitesSharing, productPage } from '@/products';
import { ContentMenuComponent } from '@/ui/dialogs';
import {
  ActionButtonModel,
  AlertComponent,
  DetailsActionComponent,
  IconComponent,
  MoneyComponent,
} from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { creditLineData } from './credit-line-data';
import { CreditOutstandingModel, isCreateCreditTransheClaim } from './credit-line-rules';

/** A credit line: what can still be borrowed, and what is owed. */
@Component({
  selector: 'vn-credit-line-page',
  imports: [
    AlertComponent,
    ContentMenuComponent,
    DetailsActionComponent,
    IconComponent,
    LoadedComponent,
    MoneyComponent,
    PageComponent,
  ],
  templateUrl: './credit-line-page.html',
  styles: `
    .number {
      display: flex;
      align-items: center;
      gap: var(--s2);
      min-height: var(--tap);
      color: var(--accent-ink);
      font: var(--t-small);
      overflow-wrap: anywhere;
    }
  `,
})
export class CreditLinePage {
  protected readonly data = creditLineData();
  /**
   * False while the line is still loading, since the rule accepts undefined.
   */
  protected readonly canClaim = computed(() => isCreateCreditTransheClaim(this.data.value()));
  /**
   * Undefined without a line, so a reader must check it before using the sums.
   */
  protected readonly overdue = computed(() => {
    const line = this.data.value();
    return line && new CreditOutstandingModel(line);
  });
  protected readonly menu = [new ActionButtonModel('tranche-claim', 'Подать заявку на транш')];
  /**
   * The first name of each button is the action that open compares.
   */
  protected readonly buttons = [
    new ActionButtonModel('credit', 'Транши'),
    new ActionButtonModel('product_info', 'О кредите'),
  ];
  protected readonly sharing = inject(RequisitesSharing);

  private readonly navigation = inject(NavController);

  /**
   * Only 'credit' leads to the tranches; any other action, 'product_info' included, opens the
   * terms. A further button therefore needs its own branch here.
   */
  protected open(line: CreditLineModel, action: string): void {
    void this.navigation.navigateForward(
      `${productPage(line)}/${action === 'credit' ? 'tranches' : 'about'}`,
    );
  }

  /**
   * Uses || so that an empty account number also gives way to the id; the line's loader takes
   * either from the address.
   */
  protected claimTranche({ AccountNumber, Id }: CreditLineModel): void {
    void this.navigation.navigateForward(['/cabinet/credit', AccountNumber || Id, 'claim', 'tranche']);
  }
}
