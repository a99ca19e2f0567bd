/*
 * Loads an account with its restrictions and overdrafts and turns taps into product actions, a
 * rename dialog or sharing of requisites. A checked account goes through withOverdrafts, which
 * makes the content that the page shows; an unknown account gives undefined. The company's details
 * load separately, because only the menu needs them. Handlers unwrap Model, as the actions work on
 * the product and not on its view.
 */
import { Component, computed, inject } from '@angular/core';
import { Observable, map, of, startWith, switchMap } from 'rxjs';
import {
  CreditService,
  ProductAction,
  ProductActionCode,
  ProductActionService,
  ProductRenameModalComponent,
  RequisitesSharing,
} from '@/products';
import { CreditProductModel } from '@/products/credits';
import { ContentMenuComponent, ModalService } from '@/ui/dialogs';
import { ActionButtonModel, AlertComponent, DetailsActionComponent, IconComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData, UserService } from '@/user';
import { accountPageData } from '../account-page-data';
import { AccountProductModel } from '../account-product-model';
import type { CheckedAccount } from '../account-service';
import { AccountInfoBadgeComponent } from './account-info-badge';

/**
 * What one load gives the page; a later emission replaces it as a whole.
 */
interface AccountContent {
  readonly account: AccountProductModel;
  readonly overdrafts: readonly CreditProductModel[];
  /**
   * False when the restrictions, the waiting documents, the cards or the overdrafts didn't come,
   * so what is shown may lack something.
   */
  readonly isComplete: boolean;
}

/** What is on an account, what restricts it, and the ways to its requisites, overdrafts and cards. */
@Component({
  selector: 'vn-account-page',
  imports: [
    AccountInfoBadgeComponent,
    AlertComponent,
    ContentMenuComponent,
    DetailsActionComponent,
    IconComponent,
    LoadedComponent,
    PageComponent,
  ],
  templateUrl: './account-page.html',
  styles: `
    .warning {
      display: flex;
      justify-content: space-between;
      gap: var(--s2);
      font-weight: 600;
      text-align: start;
    }
  `,
})
export class AccountPage {
  /**
   * withOverdrafts reads creditService, which is set further down, so it may run only after the
   * fields are in place.
   */
  protected readonly data = accountPageData((accounts, id) =>
    accounts
      .getCheckedAccount(id)
      .pipe(switchMap((checked) => (checked ? this.withOverdrafts(checked) : of(undefined)))),
  );
  protected readonly menu = [
    new ActionButtonModel('edit', 'Редактировать'),
    new ActionButtonModel('share', 'Поделиться'),
    new ActionButtonModel('copy', 'Скопировать реквизиты'),
  ];
  protected readonly buttons = computed(() => {
    const account = this.data.value()?.account;
    const cards = new ActionButtonModel(ProductAction.directToAccCards, 'Карты', 2);
    // Stays 0 until the account has come and for accounts that aren't card accounts, and a 0 drops
    // the button below. A card account with three cards gets both buttons and a counter of 3.
    cards.Counter = account?.IsCardAccount ? account.AllCards.length : 0;
    return [
      new ActionButtonModel(ProductAction.requisites, 'Реквизиты', 1),
      ...(cards.Counter ? [cards] : []),
    ];
  });

  private readonly creditService = inject(CreditService);
  private readonly userService = inject(UserService);
  private readonly productActionService = inject(ProductActionService);
  private readonly modalService = inject(ModalService);
  private readonly sharing = inject(RequisitesSharing);
  /** Loaded ahead: a browser lets a page copy and share only right after a tap. */
  private readonly company = new CompanyData({ load: () => this.userService.getOrganization() });

  protected open({ Model }: AccountProductModel, action: string): void {
    this.productActionService.handleProductAction(Model, action as ProductActionCode);
  }

  /**
   * The badge gives only an id, so the overdraft is looked up among the account's own products; it
   * is undefined if the id isn't there.
   */
  protected openOverdraft({ Model }: AccountProductModel, id: string): void {
    const overdraft = Model.Overdrafts.find(({ Id }) => Id === id);
    this.productActionService.handleProductAction(Model, 'direct_to_overdraft', overdraft);
  }

  protected runMenuAction({ Model }: AccountProductModel, action: string): void {
    const company = this.company.value();
    // Renaming needs no company, so it leaves before the check below.
    if (action === 'edit') {
      void this.modalService.open(ProductRenameModalComponent, { product: Model });
      return;
    }
    // Asks again for the company when it isn't there. The constant above stays undefined for this
    // tap; a later tap can find the loaded value.
    if (!company) {
      this.company.load();
    }
    this.sharing.passOn(action === 'share' ? 'share' : 'copy', Model, company);
  }

  /** The account shows at once; its overdrafts' next payments follow. */
  private withOverdrafts({
    account,
    lacksRestrictions,
    lacksProducts,
  }: CheckedAccount): Observable<AccountContent> {
    // startWith emits the overdrafts as they are before the payments come. The mapping runs for
    // each emission and makes new view models, so state kept on an earlier AccountProductModel
    // doesn't carry over.
    return this.creditService.loadCreditPayments(account.Overdrafts).pipe(
      startWith(account.Overdrafts),
      map((credits) => ({
        account: new AccountProductModel(account),
        overdrafts: credits.map((credit) => new CreditProductModel(credit)),
        isComplete: !lacksRestrictions && !lacksProducts,
      })),
    );
  }
}
