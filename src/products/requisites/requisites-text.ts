import type { OrganizationModel } from '@/user';
import type { ProductBaseModel } from '../models/product-base-model';

/** A label, empty for a line without one, and a value. */
export type RequisitesLine = readonly [label: string, value: string | number | undefined];

/** Requisites as a text to copy or share, "label: value" a line. A line without a value ends after its label. */
export function joinRequisites(lines: readonly RequisitesLine[]): string {
  return lines.map(([label, value = '']) => (label ? `${label}: ${value}` : value)).join('\r\n');
}

/** A line that is left empty, label and all, when its value is absent or 0. */
export function lineIfKnown(label: string, value: RequisitesLine[1]): RequisitesLine {
  return value ? [label, value] : ['', ''];
}

/** What a payer needs to know of an account, an overdraft or a credit. */
export function accountRequisitesText(product: ProductBaseModel, company?: OrganizationModel): string {
  const bank = product.BankingInformation;
  return joinRequisites([
    ['', bank?.name],
    ['', bank?.bic],
    ['Корр. счет', bank?.correspondentAccount],
    ['Расчетный счет', product.Number],
    ['Наименование', company?.FullName],
    ['ИНН', company?.INN],
    lineIfKnown('Юридический адрес компании', company?.LawAddress),
  ]);
}
