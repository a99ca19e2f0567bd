import { Component, computed, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { DateUtils } from '@/core/utilities';
import {
  DocumentFormFrameComponent,
  DocumentFormPage,
  StoredFilesComponent,
  requestTexts,
  requestTextsBeforeResult,
} from '@/documents';
import { productPage } from '@/products';
import { toFactRows } from '@/products/facts';
import {
  AmountControlComponent,
  CheckboxControlComponent,
  DatePickerControlComponent,
  FileUploaderControlComponent,
  SelectControlComponent,
  SelectProductControlComponent,
} from '@/ui/forms';
import {
  AlertComponent,
  EmptyListComponent,
  FormGroupComponent,
  MoneyComponent,
  ProductInfoTableComponent,
} from '@/ui/kit';
import { CreditTrancheFormManager } from './credit-tranche-form-manager';
import { CreditTrancheFormModel } from './credit-tranche-form-model';

/** Claims a tranche under the line `:id`, or once more as the claim `:repeatId` did. */
@Component({
  selector: 'vn-credit-tranche-claim-page',
  imports: [
    AlertComponent,
    AmountControlComponent,
    CheckboxControlComponent,
    DatePickerControlComponent,
    DocumentFormFrameComponent,
    EmptyListComponent,
    FileUploaderControlComponent,
    FormGroupComponent,
    MoneyComponent,
    ProductInfoTableComponent,
    SelectControlComponent,
    SelectProductControlComponent,
    StoredFilesComponent,
  ],
  templateUrl: './credit-tranche-claim-page.html',
  styles: `
    section {
      overflow: clip;
    }
    [table-head] {
      padding-block: 0;
      background: none;
    }
    .order {
      display: block;
      padding: var(--s2) var(--s4);
      border-top: 1px solid var(--line);
    }
    .order__payee {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      gap: 0 var(--s3);
    }
    .is-selected {
      background: var(--accent-soft);
    }
  `,
})
export class CreditTrancheClaimPage extends DocumentFormPage<CreditTrancheFormModel> {
  protected override readonly manager = inject(CreditTrancheFormManager);
  /** The page that follows says nothing of the claim. */
  protected override readonly texts = { ...requestTextsBeforeResult, sent: requestTexts.sent };

  private readonly params = routeParameters().params;

  protected readonly title = this.params['repeatId']
    ? 'Редактирование созданной заявки на получение транша'
    : 'Заявка на получение транша';
  protected readonly lineRows = computed(() => {
    const line = this.data.value()?.creditLineInfo();
    return (
      line &&
      toFactRows([
        ['Ставка', line.InterestRate && `${line.InterestRate}%`],
        ['№ кред. договора', line.ContractNumber],
        ['Дата кред. д-ра', DateUtils.toShortDate(line.ContractDate)],
        ['Тип кредитной линии', line.CreditLineType],
      ])
    );
  });

  override toBack(): void {
    this.replaceWith(this.getNextPage());
  }

  protected override fillForm(): Observable<CreditTrancheFormModel> {
    return this.manager.initialize(new CreditTrancheFormModel(this.params['id']), {
      docId: this.params['repeatId'],
    });
  }

  protected override getNextPage(): string {
    if (this.params['repeatId']) {
      return '/cabinet/claims';
    }
    const line = this.data.value()?.creditLineInfo();
    return line ? productPage(line) : '/cabinet';
  }

  /** The page that follows is mostly the one below this. */
  protected override replaceWith(url: string): void {
    void this.routingState.returnTo(url);
  }
}
