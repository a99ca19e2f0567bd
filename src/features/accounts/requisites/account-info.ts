/*
 * Shows an account's payment details as two titled tables, one for the bank and one for the
 * company. Both inputs are required, and a computed list turns them into groups of rows that the
 * template loops over, so a change in either input rebuilds the list.
 */
import { Component, computed, input } from '@angular/core';
import type { CompanyRequisites } from '@/products';
import { toFactRows } from '@/products/credits';
import { FormGroupComponent, ProductInfoTableComponent } from '@/ui/kit';
import type { AccountProductModel } from '../account-product-model';

/** What others need to pay into an account: its bank's requisites and the company's. */
@Component({
  selector: 'account-info',
  imports: [FormGroupComponent, ProductInfoTableComponent],
  template: `
    @for (group of groups(); track $index) {
      <vn-form-group>
        <h2 form-group-title>{{ group.title }}</h2>
        <vn-product-info-table [model]="group.rows" />
      </vn-form-group>
    }
  `,
  host: { class: 'stack' },
})
export class AccountInfoComponent {
  readonly model = input.required<AccountProductModel>();
  readonly user = input.required<CompanyRequisites>();

  protected readonly groups = computed(() => {
    const [account, company] = [this.model(), this.user()];
    const bankRows = toFactRows([
      ['БИК банка', account.BankBik],
      ['Корр. счет', account.BankCorrAcc],
      ['Расчетный счет', account.Number],
    ]);
    const companyRows = toFactRows([
      ['ИНН', company.Inn],
      ['Юридический адрес компании', company.LegalAddress],
    ]);
    // The order of this array is the order on the screen, and the template tracks groups by
    // position, so a further group needs only another entry with a title and rows.
    return [
      { title: account.BankName, rows: bankRows },
      { title: company.Name, rows: companyRows },
    ];
  });
}
