/*
 * Lists the facts about a card and copies its requisites as text. The card comes from
 * `cardPageData` and feeds both the table and the copying, while the company is loaded separately
 * and serves the copying alone. The table therefore doesn't wait for the company.
 */
import { Component, computed, inject } from '@angular/core';
import { CardModel, RequisitesSharing, joinRequisites } from '@/products';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel, DetailRow, ProductInfoTableComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { CompanyData, UserService } from '@/user';
import { cardPageData } from './card-page-data';

/** The facts about a card, and its requisites to copy. */
@Component({
  selector: 'vn-card-requisites-page',
  imports: [ContentMenuComponent, LoadedComponent, PageComponent, ProductInfoTableComponent],
  template: `
    <vn-page title="О карте">
      @if (data.value(); as card) {
        <vn-content-menu page-menu [model]="menu" (toAction)="copy(card.Model)" />
      }
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить карту" emptyTitle="Карта не найдена">
        <vn-product-info-table class="card card_pad" [model]="rows()" />
      </vn-loaded>
    </vn-page>
  `,
})
export class CardRequisitesPage {
  protected readonly data = cardPageData();
  protected readonly menu = [new ActionButtonModel('copy', 'Скопировать реквизиты')];
  /**
   * Rows without a value are dropped, so a card without bank information shows at most four of the
   * seven. Before the card loads, the list is empty.
   */
  protected readonly rows = computed(() => {
    const card = this.data.value();
    const bank = card?.Model.BankingInformation;
    return [
      new DetailRow('№ карты', card?.FormattedNumber),
      new DetailRow('Срок действия', card?.Expire),
      new DetailRow('Держатель', card?.CardHolderName),
      new DetailRow('Статус', card?.GetActiveStatus),
      new DetailRow('Название банка', bank?.name),
      new DetailRow('БИК Банка', bank?.bic),
      new DetailRow('Корр. счёт банка', bank?.correspondentAccount),
    ].filter(({ Body }) => Body);
  });

  private readonly sharing = inject(RequisitesSharing);
  private readonly userService = inject(UserService);
  /**
   * Loaded with the page's own data so that `copy` can read it at once, without waiting for an
   * answer.
   */
  private readonly company = new CompanyData({ load: () => this.userService.getOrganization() });

  /**
   * Takes the card's model from the template, which offers the menu only once a card is there.
   */
  protected copy({ BankingInformation: bank, Number: account }: CardModel): void {
    // Read at the moment of copying; if the organization isn't there, its tax number and name are
    // passed as `undefined`.
    const company = this.company.value();
    this.sharing.copyToClipboard(
      joinRequisites([
        ['Название банка', bank?.name],
        ['БИК банка', bank?.bic],
        ['Корр. счет', bank?.correspondentAccount],
        ['Спец.карт.счет', account],
        ['ИНН компании', company?.INN],
        ['Название компании', company?.FullName],
      ]),
    );
  }
}
