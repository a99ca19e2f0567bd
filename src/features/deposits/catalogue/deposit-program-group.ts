import { signal } from '@angular/core';
import { groupByKey } from '@/core/utilities';
import { daysText, withComma } from '../deposit-texts';
import type { DepositProgram, PercentPaymentType } from './deposit-program';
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

  /** What suited last; it stays when nothing suits any more. */
  private readonly best = signal<DepositProgram | undefined>(undefined);
  /** Absent while nothing suits: an earlier income was for another amount or term. */
  private readonly income = signal<number | undefined>(undefined);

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
    return this.income() !== undefined;
  }

  /** The variant that stands for the offer. */
  get ActiveItem(): DepositProgram {
    return this.best() ?? this.Programs[0];
  }

  get Income(): number {
    return this.income() ?? 0;
  }

  /** The least rate of all its variants: "7,5". */
  get GroupMinRate(): string {
    const rates = this.Programs.flatMap(({ PercentValue }) => PercentValue ?? []);
    return rates.length ? withComma(Math.min(...rates)) : '';
  }

  /** The first band that suits gives the variant, even if a later one pays more. */
  filtering(values: DepositCalculatorValues): void {
    const program = this.Items.map((band) => band.getActiveItem(values)).find(Boolean);
    this.best.update((former) => program ?? former);
    this.income.set(program?.calculateIncome(values.Term, values.Amount));
  }

  /** The first variant that holds a term. Those that also take the amount and pay interest as chosen go first. */
  findForTerm(days: number, amount: number, payment?: PercentPaymentType): DepositProgram | undefined {
    const holding = this.Items.flatMap(({ Items }) => Items).filter((program) => program.holdsTerm(days));
    return holding.find((program) => program.holdsAmount(amount) && program.pays(payment)) ?? holding.at(0);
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
    program.pays(values.PercentType)
  );
}
