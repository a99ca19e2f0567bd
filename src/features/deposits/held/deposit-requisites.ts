import { Component, computed, input } from '@angular/core';
import type { CompanyRequisites } from '@/products';
import { DetailRow, FormGroupComponent, ProductInfoTableComponent, shortenLegalForm } from '@/ui/kit';
import type { DepositModel } from './deposit-model';

/** The requisites of a deposit: the bank's and, when they are known, the company's. */
@Component({
  selector: 'deposit-requisites',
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
export class DepositRequisitesComponent {
  readonly model = input.required<DepositModel>();
  readonly user = input<CompanyRequisites>();

  protected readonly groups = computed(() => {
    const [deposit, company] = [this.model(), this.user()];
    const bank = toGroup(deposit.BankName, {
      'БИК банка': deposit.BankBik,
      'Корр. счет': deposit.BankCorrAcc,
      'Расчетный счет': deposit.Number,
    });
    return company
      ? [
          bank,
          toGroup(shortenLegalForm(company.Name), {
            ИНН: company.Inn,
            'Юридический адрес компании': company.LegalAddress,
          }),
        ]
      : [bank];
  });
}

function toGroup(title: string, facts: Record<string, string>) {
  const known = Object.entries(facts).filter(([, value]) => value);
  return { title, rows: known.map(([caption, value]) => new DetailRow(caption, value)) };
}
