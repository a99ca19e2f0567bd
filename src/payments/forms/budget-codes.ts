import { ContragentFormModelBase, ContragentType, PaymentFormSettings } from '@/documents';
import { SelectItem } from '@/ui/forms';
import type { DictionaryItem } from '@/user';

/** The bank's dictionaries for payments to the budget. */
export interface BudgetDictionaries {
  readonly kbk: readonly DictionaryItem[];
  readonly stats: readonly DictionaryItem[];
  readonly grounds: readonly DictionaryItem[];
  readonly periods: readonly DictionaryItem[];
  /** The types of payment of field 110, which only the classic form has. */
  readonly types?: readonly DictionaryItem[];
}

/** Gives the payee's fields the codes that taxes, or customs, have. */
export function offerBudgetCodes(
  payee: ContragentFormModelBase,
  { kbk, stats, grounds, periods }: BudgetDictionaries,
): void {
  const isCustoms = payee.CorrType === ContragentType.TAMOZH;
  payee.onChageKbkItems.next(kbk.filter((code) => isCustomsCode(code) === isCustoms).map(toItem));
  offerStats(payee, stats);
  payee.onChagePayGround.next((isCustoms ? customsGrounds(grounds) : taxGrounds(grounds)).map(toItem));
  payee.onChageTaxPeriod.next(periods.map(toItem));
}

/** Gives the field for the payer's status its choices; not every payer may pay for somebody else. */
export function offerStats(
  payee: ContragentFormModelBase,
  stats: readonly DictionaryItem[],
  forThirdParty = false,
): void {
  const { ThirdPartyPayeeStats } = PaymentFormSettings.Instance.Form;
  const isAllowed = ({ Value }: { Value: unknown }) =>
    !forThirdParty || !ThirdPartyPayeeStats.length || ThirdPartyPayeeStats.includes(`${Value}`);
  payee.onChageStats.next(stats.filter(isAllowed).map(toItem));
  if (payee.getFormValue('Stat') && !isAllowed({ Value: payee.getFormValue('Stat') })) {
    payee.setFormValue('Stat', null);
  }
}

function isCustomsCode({ Code }: DictionaryItem): boolean {
  return PaymentFormSettings.Instance.Form.KbkTamozhRegExp.some((pattern) => new RegExp(pattern).test(Code));
}

function isCustomsGround({ Id }: DictionaryItem): boolean {
  return PaymentFormSettings.Instance.Form.GroundsForTamozh.some(({ id }) => `${id}` === Id);
}

function taxGrounds(grounds: readonly DictionaryItem[]): DictionaryItem[] {
  return grounds.filter((ground) => !isCustomsGround(ground));
}

/** Customs payments may have no ground either. */
function customsGrounds(grounds: readonly DictionaryItem[]): DictionaryItem[] {
  const none = grounds.filter(({ Code }) => Code === '0');
  return [...none, ...grounds.filter((ground) => isCustomsGround(ground) && !none.includes(ground))];
}

function toItem({ Value, Caption }: DictionaryItem): SelectItem {
  return new SelectItem(Value, Value, Caption === Value ? '' : Caption);
}
