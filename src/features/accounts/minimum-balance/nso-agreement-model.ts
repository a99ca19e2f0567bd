/*
 * Reads one agreement record from the bank into typed read-only fields and can write those fields
 * back as a flat record of texts. The fields are filled through the inherited `sent` reader while
 * the instance is built. `toDto` goes the other way: it walks the instance's own properties and
 * passes each value to `write`, which picks its text form. The property names serve as the
 * outgoing keys, so renaming a field also changes what is sent.
 */
import { DateUtils, ServerModel, cleanDto, formatAmount } from '@/core/utilities';

/** An agreement under which a part of the balance stays on an account and earns interest ("НСО"). */
export class NsoAgreementModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly ContractNumber = this.sent.text('contractNumber');
  readonly Number = this.sent.text('number');
  readonly CurrencyCode = this.sent.text('currencyCode');
  readonly PeriodNso = this.sent.text('periodNso');
  readonly TermsPartialSpending = this.sent.text('termsPartialSpending');
  readonly NsoPeriodPayPercent = this.sent.text('nsoPeriodPayPercent');
  readonly NsoPercentAcc = this.sent.text('nsoPercentAcc');
  readonly NsoCloseAcc = this.sent.text('nsoCloseAcc');

  /** What is held under the agreement. */
  readonly Balance = this.sent.number('balance');
  readonly MinimumAmount = this.sent.number('minimumAmount');
  readonly OriginalAmount = this.sent.number('originalAmount');
  readonly AmountAvailForDebit = this.sent.number('amountAvailForDebit');
  readonly AmountNsoOnEnd = this.sent.number('amountNsoOnEnd');
  readonly InterestRate = this.sent.number('interestRate');
  readonly InterestAmountFact = this.sent.number('interestAmountFact');
  readonly DepositInterestAmountBeforeEnd = this.sent.number('depositInterestAmountBeforeEnd');
  readonly RateEarlyTermination = this.sent.number('rateEarlyTermination');
  readonly NsoChangeInterest = this.sent.number('nsoChangeInterest');
  readonly NsoAccPercentActual = this.sent.number('nsoAccPercentActual');
  readonly NsoCountProlong = this.sent.number('nsoCountProlong');
  readonly OrderNum = this.sent.number('orderNum');

  /**
   * Names of date fields have to end in `Date`, since `write` recognises them by that ending.
   */
  readonly OpenDate = this.sent.date('openDate');
  readonly BeginDate = this.sent.date('beginDate');
  readonly EndDate = this.sent.date('endDate');
  readonly NsoBeginDate = this.sent.date('nsoBeginDate');
  readonly NsoEndDate = this.sent.date('nsoEndDate');
  readonly NsoPartialBeginDate = this.sent.date('nsoPartialBeginDate');
  readonly NsoPartialEndDate = this.sent.date('nsoPartialEndDate');
  readonly LastProlongDate = this.sent.date('lastProlongDate');

  /**
   * Only the exact text "true" gives true; a missing or differently spelt value becomes false, and
   * `toDto` then sends "false" for it.
   */
  readonly NsoIsMove = this.sent.text('nsoIsMove') === 'true';
  readonly NsoIsRemove = this.sent.text('nsoIsRemove') === 'true';
  readonly NsoUseProgressiveRate = this.sent.text('nsoUseProgressiveRate') === 'true';
  readonly IsCapitaliz = this.sent.text('isCapitaliz') === 'true';
  readonly IsProlongAuto = this.sent.text('isProlongAuto') === 'true';

  /** "7,50%". */
  get FormattedInterestRate(): string {
    return `${formatAmount(this.InterestRate ?? 0)}%`;
  }

  /** The bank's keys are the fields' names with a small first letter, and its values are texts. */
  toDto(): Record<string, string | undefined> {
    // Getters live on the prototype, so `FormattedInterestRate` is not among these entries, while
    // a newly added field is.
    const fields = Object.entries(this).filter(([name]) => name !== 'Number') as [string, FieldValue][];
    return cleanDto(
      Object.fromEntries(
        fields.map(([name, value]) => [name[0].toLowerCase() + name.slice(1), write(name, value)]),
      ),
    );
  }
}

type FieldValue = string | number | boolean | Date | undefined;

/** A date that is missing goes out as an empty text; any other missing value is left out. */
function write(name: string, value: FieldValue): string | undefined {
  // The name decides, not the value, because a missing date is undefined and could not be told
  // from a missing number or text.
  if (name.endsWith('Date')) {
    return value instanceof Date ? DateUtils.toIsoDate(value) : '';
  }
  // The fallback catches only an empty text: the number 0 becomes "0" and false becomes "false",
  // and both are kept.
  return value?.toString() || undefined;
}
