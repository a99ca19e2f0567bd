/*
 * Shows one waiting document, found by its id in the card index of the account that the page was
 * opened for. Loading takes two steps, first the account and then its card index, and the result
 * feeds both the heading in the template and the computed payee rows. An account or document that
 * cannot be found ends as undefined, so the document's card is not drawn.
 */
import { Component, computed, inject } from '@angular/core';
import { map, of, switchMap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { ProductService } from '@/products';
import { AlertComponent, DetailRow, MoneyComponent, ProductInfoTableComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { accountPageData } from '../account-page-data';

/**
 * Pairs of a label and the document field that fills it, in display order. `as const` keeps the
 * field names as literal types, so the compiler checks them where `rows` looks them up.
 */
const payeeRows = [
  ['ИНН', 'CorrInn'],
  ['Расчётный счёт', 'CorrAccNumber'],
  ['КПП', 'CorrKpp'],
  ['БИК банка', 'CorrBankBik'],
  ['Название банка', 'CorrBankName'],
  ['Корр. счёт банка', 'CorrBankCorrAccount'],
] as const;

/** A document that waits for money on an account, with its payee's requisites. */
@Component({
  selector: 'vn-card-index-document-page',
  imports: [AlertComponent, LoadedComponent, MoneyComponent, PageComponent, ProductInfoTableComponent],
  template: `
    <vn-page title="Информация">
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить документ" emptyTitle="Документ не найден">
        @if (data.value(); as document) {
          <div class="stack">
            <vn-alert type="attention" withIcon>
              Внимание. За подробной информацией обратитесь в <u>ваше отделение банка</u>.
            </vn-alert>
            <div class="card card_pad stack">
              <div>
                @if (document.CardIndexDetail) {
                  <h2 class="text-strong">{{ document.CardIndexDetail }}</h2>
                }
                @if (document.Amount) {
                  <vn-money
                    class="sum sum_large"
                    [amount]="document.Amount"
                    [currency]="document.CurrCodeIso"
                  />
                }
              </div>
              <vn-product-info-table [model]="rows()" />
            </div>
          </div>
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class CardIndexDocumentPage {
  /**
   * The card index is asked for by the account's own id, so the account has to arrive first.
   * Without an account the second request is skipped, and `of(undefined)` still delivers a value,
   * which lets the load finish as empty.
   */
  protected readonly data = accountPageData((accounts, id) =>
    accounts.getAccount(id).pipe(
      switchMap((account) => (account ? this.productService.getAccountCardIndex(account.Id) : of(undefined))),
      map((cardIndex) => cardIndex?.CardIndexDocument.find(({ Id }) => Id === this.documentId)),
    ),
  );
  /**
   * Until a document has loaded, the rows exist with undefined values; the template shows them
   * only once there is one.
   */
  protected readonly rows = computed(() =>
    payeeRows.map(([title, field]) => new DetailRow(title, this.data.value()?.[field])),
  );

  private readonly productService = inject(ProductService);
  /**
   * Read once when the page is built, and compared strictly with each document's `Id` by the
   * loader above.
   */
  private readonly documentId = routeParameters().params['stayId'];
}
