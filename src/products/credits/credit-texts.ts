import type { OrganizationModel } from '@/user';
import type { CreditModel } from '../models/credit-model';
import { joinRequisites, lineIfKnown } from '../requisites/requisites-text';
import type { CreditProductModel } from './credit-product-model';

/** A credit's terms, to copy. */
export function creditTermsText(credit: CreditProductModel): string {
  return joinRequisites([
    lineIfKnown('Номер кредитного договора', credit.CreditInformation?.ContractNum),
    lineIfKnown('Сумма кредита', credit.CreditInformation?.Amount),
    lineIfKnown('Процентная ставка', credit.FormattedInterestRate),
    lineIfKnown('Ссудный счет', credit.Number),
    lineIfKnown('Валюта', credit.Model.Currency),
    lineIfKnown('Действует с', credit.CreditInformation?.OpenDate),
  ]);
}

/** A credit's requisites with its contract, to copy. */
export function creditRequisitesText(credit: CreditModel, company: OrganizationModel): string {
  const { BankingInformation: bank, CreditInformation: contract } = credit;
  return joinRequisites([
    lineIfKnown('Название банка', bank?.name),
    lineIfKnown('БИК банка', bank?.bic),
    lineIfKnown('Корр. счет', bank?.correspondentAccount),
    lineIfKnown('Расчетный счет', credit.Number),
    contract ? ['Номер кредитного договора', contract.ContractNum] : ['', ''],
    lineIfKnown('Наименование', company.FullName),
    lineIfKnown('ИНН', company.INN),
    lineIfKnown('Юридический адрес компании', company.LawAddress),
  ]);
}
