import { ContragentType, DocumentSettings, PaymentFormSettings } from '@/documents';
import { startsWithAny, toNumber } from '@/core/utilities';
import type { OrganizationModel } from '@/user';

interface Payment {
  readonly kind: ContragentType;
  readonly amount: number;
  /** The numbers of the accounts that pay and are paid. */
  readonly from?: string;
  readonly to?: string | null;
  /** The payer's status of a budget payment. */
  readonly stat?: string;
}

/** The payer as field 8 of the order names them: some payments need the address too. */
export function payerLine(
  { ShortName, FullName, LawAddress }: OrganizationModel,
  settings: Pick<DocumentSettings, 'FullNameField' | 'MinAmountForAddAdressBudget'>,
  { kind, amount, from, to, stat }: Payment,
): string {
  const { AddAddress, Ip, MinAmountForAddAdressBudget, NonResident } = PaymentFormSettings.Instance.Form;
  const name = settings.FullNameField === 'shortname' ? ShortName : FullName;
  const threshold = toNumber(settings.MinAmountForAddAdressBudget || MinAmountForAddAdressBudget);
  const isSoleTrader = !!stat && startsWithAny(from, Ip);
  const isAbroad = startsWithAny(to, NonResident) && amount > threshold && startsWithAny(from, AddAddress);
  if (!isAbroad && !(isSoleTrader && kind === ContragentType.NALOG)) {
    return name;
  }
  return `${name}${isSoleTrader ? ' (ИП) ' : ' '}${LawAddress && `//${LawAddress}//`}`;
}
