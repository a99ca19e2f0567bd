import { Component, computed, inject } from '@angular/core';
import { CompanyRequisites, RequisitesSharing } from '@/products';
import { CreditPageContent, creditPageData, creditRequisitesText } from '@/products/credits';
import { ProductRequisitesComponent } from '@/products/facts';
import { ContentMenuComponent } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';

/** The requisites of a credit. */
@Component({
  selector: 'vn-credit-requisites-page',
  imports: [ContentMenuComponent, LoadedComponent, PageComponent, ProductRequisitesComponent],
  template: `
    @let content = data.value();
    <vn-page title="Реквизиты">
      @if (content) {
        <vn-content-menu page-menu [model]="menu" (toAction)="copy(content)" />
      }
      <vn-loaded [data]="data" failedTitle="Не удалось загрузить реквизиты" emptyTitle="Кредит не найден">
        @if (content) {
          <vn-product-requisites
            [model]="content.credit"
            [user]="user()"
            [reference]="['Номер кредитного договора', content.credit.CreditInformation?.ContractNum]"
          />
        }
      </vn-loaded>
    </vn-page>
  `,
})
export class CreditRequisitesPage {
  protected readonly data = creditPageData({ company: true });
  protected readonly menu = [new ActionButtonModel('copy', 'Скопировать реквизиты')];
  protected readonly user = computed(() => {
    const company = this.data.value()?.company;
    return company && new CompanyRequisites(company);
  });

  private readonly sharing = inject(RequisitesSharing);

  protected copy({ credit, company }: CreditPageContent): void {
    if (!company) {
      this.data.load();
    }
    this.sharing.passOn('copy', credit.Model, company, creditRequisitesText);
  }
}
