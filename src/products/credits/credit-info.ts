/*
 * Shows the requisites in one or two groups, each with its own computed rows. The bank's group
 * comes from the credit and is always drawn, while the company's depends on a separate optional
 * input.
 */
import { Component, computed, input } from '@angular/core';
import { FormGroupComponent, ProductInfoTableComponent } from '@/ui/kit';
import type { CompanyRequisites } from '../requisites/company-requisites';
import { toFactRows } from './credit-facts';
import type { CreditProductModel } from './credit-product-model';

/** The requisites of a credit: the bank's and, when they are known, the company's. */
@Component({
  selector: 'credit-info',
  imports: [FormGroupComponent, ProductInfoTableComponent],
  template: `
    <vn-form-group>
      <h2 form-group-title>{{ model().BankName }}</h2>
      <vn-product-info-table [model]="bankRows()" />
    </vn-form-group>
    @if (user(); as company) {
      <vn-form-group>
        <h2 form-group-title>{{ company.Name }}</h2>
        <vn-product-info-table [model]="companyRows()" />
      </vn-form-group>
    }
  `,
  host: { class: 'stack' },
})
export class CreditInfoComponent {
  readonly model = input.required<CreditProductModel>();
  /**
   * Left undefined while the company isn't known, which removes its whole group, title included.
   */
  readonly user = input<CompanyRequisites>();

  protected readonly bankRows = computed(() =>
    toFactRows([
      ['БИК банка', this.model().BankBik],
      ['Корр. счет', this.model().BankCorrAcc],
      ['Номер кредитного договора', this.model().CreditInformation?.ContractNum],
    ]),
  );
  /**
   * A computed value is evaluated when it is read, and the template reads this one only inside the
   * check of user(). The optional reads satisfy the type, which still allows undefined.
   */
  protected readonly companyRows = computed(() =>
    toFactRows([
      ['ИНН', this.user()?.Inn],
      ['Юридический адрес компании', this.user()?.LegalAddress],
    ]),
  );
}
