import { Component, booleanAttribute, computed, input } from '@angular/core';
import { FormGroupComponent, ProductInfoTableComponent, shortenLegalForm } from '@/ui/kit';
import type { CompanyRequisites } from '../requisites/company-requisites';
import type { ProductRequisitesViewModel } from '../requisites/product-requisites-view-model';
import { toFactRows } from './fact-rows';
import type { Fact } from './fact-rows';

/** The requisites of an account, a deposit or a credit: the bank's and, when they are known, the company's. */
@Component({
  selector: 'vn-product-requisites',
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
export class ProductRequisitesComponent {
  readonly model =
    input.required<Pick<ProductRequisitesViewModel, 'BankName' | 'BankBik' | 'BankCorrAcc' | 'Number'>>();
  readonly user = input<CompanyRequisites>();
  /** What names the product in place of its account's number. */
  readonly reference = input<Fact>();
  /** "ООО" for the full name of the company's legal form. */
  readonly shortName = input(false, { transform: booleanAttribute });

  protected readonly groups = computed(() => {
    const [product, company] = [this.model(), this.user()];
    const bank = toGroup(product.BankName, [
      ['БИК банка', product.BankBik],
      ['Корр. счет', product.BankCorrAcc],
      this.reference() ?? ['Расчетный счет', product.Number],
    ]);
    if (!company) {
      return [bank];
    }
    return [
      bank,
      toGroup(this.shortName() ? shortenLegalForm(company.Name) : company.Name, [
        ['ИНН', company.Inn],
        ['Юридический адрес компании', company.LegalAddress],
      ]),
    ];
  });
}

function toGroup(title: string, facts: readonly Fact[]) {
  return { title, rows: toFactRows(facts) };
}
