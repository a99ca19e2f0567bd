import { PaymentFormSettings } from '@/documents';
import { SelectControlModel, SelectItem } from '@/ui/forms/basic';
import type { DictionaryItem } from '@/user';

/** What the money is to the payee, where not all of it may be taken for debts; the bank may not want to know. */
export function createRevenueType(types: readonly DictionaryItem[]): SelectControlModel | undefined {
  const { HintRevenueTypeCode, NameRevenueTypeCode, ShowRevenueTypeCode } = PaymentFormSettings.Instance.Form;
  return ShowRevenueTypeCode
    ? new SelectControlModel('RevenueTypeCode', null, types.map(toCodeItem), {
        label: NameRevenueTypeCode,
        hint: HintRevenueTypeCode,
        isAllowClear: true,
        placeholder: placeholderFor(types),
      })
    : undefined;
}

/** The bank's lists of codes are never empty, so nobody should read that there is nothing to choose. */
export function placeholderFor(codes: readonly DictionaryItem[]): string | undefined {
  return codes.length ? undefined : 'Список не загрузился';
}

/** A choice by its code, which the description explains. */
export function toCodeItem({ Value, Description, Caption }: DictionaryItem): SelectItem {
  return new SelectItem(Value, Value, Description || Caption);
}
