import { CurrencyCodes, ServerModel, ServerRecord, capitalizeFirst } from '@/core/utilities';
import { normalizeCurrency, normalizePercent, withComma } from '../deposit-texts';

/** Where the money goes at the end of the term. */
export enum DepositEndSelfType {
  Account,
  Card,
  Renew,
  Unknown,
}

/** When the interest is paid. */
export enum PercentPaymentKind {
  MONTH,
  QUARTAL,
  END,
}

export interface PercentPaymentType {
  readonly percentPaymentType: number;
  readonly percentPaymentTypeCaption: string;
}

const endSelfTypes: Readonly<Record<string, DepositEndSelfType | undefined>> = {
  ACCOUNT: DepositEndSelfType.Account,
  CARD: DepositEndSelfType.Card,
  RENEW: DepositEndSelfType.Renew,
};

/** A deposit that can be opened: one rate for a range of terms, in days, and of amounts. */
export class DepositProgram extends ServerModel {
  readonly Id = this.sent.number('id');
  /** Programs of one code and currency are variants of one offer. */
  readonly Code = this.sent.text('code');
  readonly Caption = this.sent.text('caption');
  readonly Description = this.sent.text('description');
  readonly CurrCode = this.sent.text('currCode');
  readonly CurrIsoCode = normalizeCurrency(
    CurrencyCodes.BaseCode[this.CurrCode] ?? this.sent.text('currIsoCode'),
  );
  ImageSrc = '';

  readonly ValidDay = this.sent.number('validDay');
  readonly ValidDayFrom = this.sent.number('validDayFrom') ?? 0;
  readonly ValidDayTo = this.sent.number('validDayTo') ?? 0;
  readonly MinTerm = this.sent.number('minTerm') ?? 0;
  readonly Months = Math.round((this.ValidDay ?? 0) / 30);

  /** Absent where there is no such limit. */
  readonly MinAmount = this.sent.number('minAmount') || undefined;
  readonly MaxAmount = this.sent.number('maxAmount') || undefined;
  readonly MinRefillAmount = this.sent.number('minRefillAmount') ?? 0;

  /** Percent a year. */
  readonly PercentValue = this.sent.number('percentValue') || undefined;
  readonly PercentString = withComma(this.PercentValue);
  readonly PercentValueFormatted = normalizePercent(this.PercentValue);
  readonly PercentPaymentTypes = this.sent.list('percentPaymentTypes').map(readPaymentType);
  readonly PercentOnAccount = this.sent.flag('percentOnAccount');
  readonly PercentOnCard = this.sent.flag('percentOnCard');
  /** The interest is added to the deposit. */
  readonly PercentOnDeposit = this.sent.flag('percentOnDeposit');
  readonly UseProgressiveRate = this.sent.flag('useProgressiveRate');
  readonly ProgressiveRates = this.sent.list('progressiveRates');

  /** Money may be added, or taken. */
  readonly Move = this.sent.flag('move');
  readonly Remove = this.sent.flag('remove');
  readonly OpportEarlyTerminate = this.sent.flag('opportEarlyTerminate');
  readonly EndSelfTypes = this.sent
    .textList('endSelfTypes')
    .map((type) => endSelfTypes[type] ?? DepositEndSelfType.Unknown);
  readonly IsProlongation = this.EndSelfTypes.includes(DepositEndSelfType.Renew);

  holdsTerm(days: number): boolean {
    return this.ValidDayFrom <= days && days <= this.ValidDayTo;
  }

  holdsAmount(amount: number): boolean {
    return (this.MinAmount ?? 0) <= amount && amount <= (this.MaxAmount ?? Infinity);
  }

  pays(payment?: PercentPaymentType): boolean {
    return this.PercentPaymentTypes.some((type) => type.percentPaymentType === payment?.percentPaymentType);
  }

  /** Not rounded. Interest that is added to the deposit is added every 30 days; a year has 365. */
  calculateIncome(days: number, amount: number): number {
    const dailyRate = (this.PercentValue ?? 0) / 36_500;
    return this.PercentOnDeposit
      ? amount * (1 + 30 * dailyRate) ** (days / 30) - amount
      : amount * days * dailyRate;
  }
}

function readPaymentType(record: object): PercentPaymentType {
  const sent = new ServerRecord(record);
  return {
    percentPaymentType: sent.number('percentPaymentType') ?? NaN,
    percentPaymentTypeCaption: capitalizeFirst(sent.text('percentPaymentTypeCaption')),
  };
}
