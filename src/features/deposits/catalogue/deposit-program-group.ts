import { signal } from '@angular/core';
import { groupByKey } from '@/core/utilities';
import { daysText, withComma } from '../deposit-texts';
import type { DepositProgram } from './deposit-program';
import type { DepositCalculatorValues } from './deposit-program-filter';

/** The variants of an offer whose terms begin with the same day. */
export class DepositTermBand {
  readonly ValidDayFrom: number;
  readonly ValidDayTo: number;

  constructor(readonly Items: readonly DepositProgram[]) {
    this.ValidDayFrom = Items[0].ValidDayFrom;
    this.ValidDayTo = Items[0].ValidDayTo;
  }

  /** Of the variants that suit, the first with the highest rate. */
  getActiveItem(values: DepositCalculatorValues): DepositProgram | undefined {
    return this.Items.filter((program) => suits(program, values))
      .sort((one, other) => (other.PercentValue ?? 0) - (one.PercentValue ?? 0))
      .at(0);
  }
}

/** One offer of the bank: the programs of one currency and one code. */
export class DepositProgramGroup {
  readonly CurrIsoCode: string;
  readonly Items: readonly DepositTermBand[];

  private readonly isActive = signal(false);
  /** What suited last; it stays when nothing suits any more. */
  private readonly best = signal<{ program: DepositProgram; income: number } | undefined>(undefined);

  constructor(readonly Programs: readonly DepositProgram[]) {
    this.CurrIsoCode = Programs[0].CurrIsoCode;
    this.Items = groupByKey(Programs, ({ ValidDayFrom }) => ValidDayFrom).map(
      ({ Values }) => new DepositTermBand(Values),
    );
  }

  static prepareData(programs: readonly DepositProgram[]): DepositProgramGroup[] {
    return groupByKey(programs, ({ CurrIsoCode, Code }) => `${CurrIsoCode} ${Code}`).map(
      ({ Values }) => new DepositProgramGroup(Values),
    );
  }

  /** One of its variants suits the filter. */
  get IsActive(): boolean {
    return this.isActive();
  }

  /** The variant that stands for the offer. */
  get ActiveItem(): DepositProgram {
    return this.best()?.program ?? this.Programs[0];
  }

  get Income(): number {
    return this.best()?.income ?? 0;
  }

  /** The least rate of all its variants: "7,5". */
  get GroupMinRate(): string {
    const rates = this.Programs.flatMap(({ PercentValue }) => PercentValue ?? []);
    return rates.length ? withComma(Math.min(...rates)) : '';
  }

  /** The first band that suits gives the variant, even if a later one pays more. */
  filtering(values: DepositCalculatorValues): void {
    const program = this.Items.map((band) => band.getActiveItem(values)).find(Boolean);
    this.isActive.set(!!program);
    if (program) {
      this.best.set({ program, income: program.calculateIncome(values.Term, values.Amount) });
    }
  }

  /** The variant for a term that the chosen one doesn't hold: the first of its band that takes the amount, if any does. */
  findForTerm(days: number, amount: number): DepositProgram | undefined {
    const band = this.Items.find(
      ({ ValidDayFrom, ValidDayTo }) => ValidDayFrom <= days && days <= ValidDayTo,
    );
    return band?.Items.find((program) => program.holdsAmount(amount)) ?? band?.Items[0];
  }

  /** "От 31 до 367 дней". */
  calculateGroupDateRange(): string {
    const bands = this.Items.filter(({ ValidDayFrom }) => ValidDayFrom);
    if (!bands.length) {
      return '';
    }
    const from = Math.min(...bands.map(({ ValidDayFrom }) => ValidDayFrom));
    const to = Math.max(...bands.map(({ ValidDayTo }) => ValidDayTo));
    return from === to ? daysText(from) : `От ${from} до ${to} дней`;
  }
}

function suits(program: DepositProgram, values: DepositCalculatorValues): boolean {
  return (
    program.holdsTerm(values.Term) &&
    program.holdsAmount(values.Amount) &&
    (!values.Remove || program.Remove) &&
    (!values.Move || program.Move) &&
    (!values.Prolongation || program.IsProlongation) &&
    (!values.Terminate || program.OpportEarlyTerminate) &&
    program.PercentPaymentTypes.some(
      ({ percentPaymentType }) => percentPaymentType === values.PercentType?.percentPaymentType,
    )
  );
}
