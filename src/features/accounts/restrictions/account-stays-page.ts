/*
 * Brings together what holds back an account's money: a summary of sums, the list of restrictions
 * and the card index of waiting documents. The loader delivers the account along with a mark that
 * tells whether some restrictions are lacking, and the template passes the parts on to child
 * components. The restrictions section starts open; each of the two sections appears only if the
 * account has the data for it.
 */
import { Component } from '@angular/core';
import { map } from 'rxjs';
import { AccordionItemComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { accountPageData } from '../account-page-data';
import { AccountProductModel } from '../account-product-model';
import { AccountCardIndexComponent } from './account-card-index';
import { AccountLimitationComponent } from './account-limitation';
import { AccountStaysComponent } from './account-stays';
import { SupportNoticeComponent } from './support-notice';

/** Why an account is restricted: the decisions against it, and the documents that wait for its money. */
@Component({
  selector: 'vn-account-stays-page',
  imports: [
    AccordionItemComponent,
    AccountCardIndexComponent,
    AccountLimitationComponent,
    AccountStaysComponent,
    LoadedComponent,
    PageComponent,
    SupportNoticeComponent,
  ],
  template: `
    <vn-page title="Задолженности">
      <vn-loaded
        [data]="data"
        failedTitle="Не удалось загрузить ограничения"
        emptyTitle="Счет не найден"
        [partialTitle]="data.value()?.lacksRestrictions ? 'Не все ограничения удалось загрузить.' : ''"
      >
        @if (data.value(); as content) {
          <div class="stack">
            <vn-account-support-notice />
            <account-limitation [account]="content.account" />
            @if (content.account.Stays; as stays) {
              <accordion-item
                class="card accordion-item_rows"
                Title="Ограничения"
                [counter]="stays.length"
                Show
              >
                <account-stays [stays]="stays" />
              </accordion-item>
            }
            @if (content.account.CardIndex; as cardIndex) {
              <accordion-item
                class="card accordion-item_rows"
                Title="Картотека"
                [counter]="cardIndex.Counter"
              >
                <account-card-index [cardIndex]="cardIndex" />
              </accordion-item>
            }
          </div>
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class AccountStaysPage {
  /**
   * `lacksRestrictions` travels beside the account so that an incomplete answer is still shown,
   * with a warning, instead of being treated as a failed load. When there is no checked account,
   * the empty value is passed on and no model is built.
   */
  protected readonly data = accountPageData((accounts, id) =>
    accounts.getCheckedAccount(id).pipe(
      map(
        (checked) =>
          checked && {
            account: new AccountProductModel(checked.account),
            lacksRestrictions: checked.lacksRestrictions,
          },
      ),
    ),
  );
}
