import { computed, inject } from '@angular/core';
import { map } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import {
  CompanyRequisites,
  ProductService,
  ProductType,
  RequisitesSharing,
  joinRequisites,
  lineIfKnown,
} from '@/products';
import type { ProductDepositModel } from '@/products';
import { CompanyData, UserService } from '@/user';
import type { OrganizationModel } from '@/user';
import { DepositInfoTable } from './deposit-info-table';

/** The deposit that a page's address names as `:id`, and its company. The deposit shows without the company too. */
export class DepositDetailsHolder {
  private readonly id = routeParameters().params['id'] ?? '';
  private readonly productService = inject(ProductService);
  private readonly userService = inject(UserService);
  private readonly sharing = inject(RequisitesSharing);
  private readonly organization = new CompanyData({ load: () => this.userService.getOrganization() });

  readonly deposit = new CompanyData({
    load: () =>
      this.productService
        .findProduct(ProductType.Deposit, this.id)
        .pipe(map((deposit) => deposit && new DepositInfoTable(deposit))),
    reloadOn: this.productService.onDepositChange(),
  });
  readonly company = computed(() => {
    const organization = this.organization.value();
    return organization && new CompanyRequisites(organization);
  });

  /** Hands the requisites to the share sheet for "share", and else to the clipboard. */
  passOn({ Model }: DepositInfoTable, action: string): void {
    const company = this.organization.value();
    if (!company) {
      this.organization.load();
    }
    this.sharing.passOn(action === 'share' ? 'share' : 'copy', Model, company, requisitesText);
  }
}

function requisitesText(deposit: ProductDepositModel, company: OrganizationModel): string {
  return joinRequisites([
    ['', deposit.BankingInformation?.name],
    ['', deposit.BankingInformation?.bic],
    ['Расчетный счет', deposit.Number],
    ['Наименование', company.FullName],
    ['ИНН', company.INN],
    lineIfKnown('Юридический адрес компании', company.LawAddress),
  ]);
}
