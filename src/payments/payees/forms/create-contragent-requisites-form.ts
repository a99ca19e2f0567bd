import { ContragentFormModelBase, ContragentType } from '@/documents';
import { ContragentFlForm } from './contragent-fl-form';
import { ContragentIpForm } from './contragent-ip-form';
import { ContragentUlForm } from './contragent-ul-form';
import { CustomsRequisitesForm } from './customs-requisites-form';
import { TaxRequisitesForm } from './tax-requisites-form';

/** The fields for a kind of payee, ready to be filled; `vn-contragent-requisites` draws them. */
export function createContragentRequisitesForm(kind: ContragentType): ContragentFormModelBase | undefined {
  switch (kind) {
    case ContragentType.FL:
      return new ContragentFlForm();
    case ContragentType.IP:
      return new ContragentIpForm();
    case ContragentType.UL:
    case ContragentType.MIXED:
      return new ContragentUlForm();
    case ContragentType.NALOG:
    case ContragentType.BUDGET:
    case ContragentType.GIS_GMP:
    case ContragentType.NALOG_THIRD_PARTY:
      return new TaxRequisitesForm(kind === ContragentType.NALOG_THIRD_PARTY);
    case ContragentType.TAMOZH:
      return new CustomsRequisitesForm();
    default:
      return undefined;
  }
}
