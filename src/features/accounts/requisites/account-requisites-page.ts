/*
 * Loads an account together with the user's organization, shows their requisites and offers to
 * copy them as text. The loader builds the models for the view and the text for the clipboard in
 * one step, so both come from the same answers. The copy menu appears only once there is content.
 */
import { Component, inject } from '@angular/core';
import { forkJoin, map } from 'rxjs';
import { CompanyRequisites, RequisitesSharing, accountRequisitesText } from '@/products';
import { ProductRequisitesComponent } from '@/products/facts';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { UserService } from '@/user';
import { accountPageData } from '../account-page-data';
import { AccountProductModel } from '../account-product-model';

/** An account's requisites, to read and to copy. */
@Component({
  selector: 'vn-account-requisites-page',
  imports: [ContentMenuComponent, LoadedComponent, PageComponent, ProductRequisitesComponent],
  template: `
    @let content = data.value();
    <vn-page title="Реквизиты">
      @if (content) {
        <vn-content-menu page-menu [model]="menu" (toAction)="sharing.copyToClipboard(content.text)" />
      }
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить реквизиты" emptyTitle="Счет не найден">
        @if (content) {
          <vn-product-requisites [model]="content.account" [user]="content.company" />
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class AccountRequisitesPage {
  protected readonly sharing = inject(RequisitesSharing);
  protected readonly menu = [new ActionButtonModel('copy', 'Скопировать реквизиты')];
  /**
   * `forkJoin` delivers only after both sources complete, and an error in either fails the whole
   * load. An account that was not found passes through as an empty value, so no models or text are
   * built for it.
   */
  protected readonly data = accountPageData((accounts, id) =>
    forkJoin([accounts.getAccount(id), this.userService.getOrganization()]).pipe(
      map(
        ([account, company]) =>
          account && {
            account: new AccountProductModel(account),
            company: new CompanyRequisites(company),
            text: accountRequisitesText(account, company),
          },
      ),
    ),
  );

  /**
   * The loader above reads this field when it is called, not when it is defined, which lets the
   * declaration stand below it.
   */
  private readonly userService = inject(UserService);
}
