import { ContragentType, DocumentSettings, PaymentFormSettings } from '@/documents';
import { startsWithAny, toNumber } from '@/core/utilities';
import type { OrganizationModel } from '@/user';

/** What the payer's line depends on. */
export interface Payment {
  readonly kind: ContragentType;
  readonly amount: number;
  /** The numbers of the accounts that pay and are paid. */
  readonly from?: string;
  readonly to?: string | null;
  /** The payer's status of a budget payment. */
  readonly stat?: string;
}

/** A sole trader pays a tax, and has to name their address. */
export function isSoleTradersTax({ kind, from, stat }: Payment): boolean {
  return kind === ContragentType.NALOG && !!stat && startsWithAny(from, PaymentFormSettings.Instance.Form.Ip);
}

/** The payer as field 8 of the order names them: some payments need the address too. */
export function payerLine(
  { ShortName, FullName, LawAddress }: OrganizationModel,
  settings: Pick<DocumentSettings, 'FullNameField' | 'MinAmountForAddAdressBudget'>,
  payment: Payment,
): string {
  const { amount, from, to, stat } = payment;
  const { AddAddress, Ip, MinAmountForAddAdressBudget, NonResident } = PaymentFormSettings.Instance.Form;
  const name = settings.FullNameField === 'shortname' ? ShortName : FullName;
  const threshold = toNumber(settings.MinAmountForAddAdressBudget || MinAmountForAddAdressBudget);
  const isSoleTrader = !!stat && startsWithAny(from, Ip);
  const isAbroad = startsWithAny(to, NonResident) && amount > threshold && startsWithAny(from, AddAddress);
  if (!isAbroad && !isSoleTradersTax(payment)) {
    return name;
  }
  return `${name}${isSoleTrader ? ' (ИП) ' : ' '}${LawAddress && `//${LawAddress}//`}`;
}
