import { DateUtils } from '@/core/utilities';
import { PaymentFormSettings } from '@/documents';
import type { ProductDepositModel } from '@/products';

/** What the bank reads about a transfer between the company's own accounts, as far as they are chosen. */
export function transferPurpose(source?: string, target?: string, vat?: string): string {
  return ['Перевод', source && `со счёта ${source}`, target && `на счёт ${target}`, vat]
    .filter(Boolean)
    .join(' ');
}

/** Nobody has written anything into such a purpose, whichever accounts it names. */
export function isTransferPurpose(purpose: string, vat?: string): boolean {
  const [source, target] = purpose.match(/\*\d{4}/g) ?? [];
  return purpose === transferPurpose(source, target, vat);
}

/** The purpose that the bank wants on a transfer to a deposit; "" when it wants none of its own. */
export function depositPurpose({ ContractNumber, DescriptionText, OpenDate }: ProductDepositModel): string {
  const template = PaymentFormSettings.Instance.Form.DepositDescription;
  if (DescriptionText || !template || !ContractNumber || !OpenDate) {
    return DescriptionText;
  }
  const values = [ContractNumber, DateUtils.toShortDate(OpenDate)];
  return template.replace(/%s/gi, (place) => values.shift() ?? place);
}

/** Through accounts of this kind the company pays its staff. */
export function isSalaryAccount(number?: string): boolean {
  return !!number?.startsWith('30232');
}

/** What the staff can be paid. */
export const salaryKinds = [
  'Зарплата',
  'Аванс',
  'Отпускные',
  'Командировочные',
  'Больничный',
  'Премия',
  'Расчет',
] as const;

/** The bank pays salaries before most other orders. */
export const salaryPriority = '3';

/** The purpose of a payment to the staff. Of one that names a kind already, only the kind changes. */
export function salaryPurpose(kind: string, former = ''): string {
  const named = readSalaryKind(former);
  return named ? former.replace(`#${named}#`, `#${kind}#`) : `Перечисление средств #${kind}#`;
}

/** The kind that a purpose names. */
export function readSalaryKind(purpose = ''): string | undefined {
  return salaryKinds.find((kind) => purpose.includes(`#${kind}#`));
}
