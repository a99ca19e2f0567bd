import { DateUtils, pluralForm, roundTo } from '@/core/utilities';
import type { DepositProgram } from '../catalogue/deposit-program';
import { daysText, normalizeCurrency } from '../deposit-texts';
import type { MonthCalculatorValues } from './deposit-calculator-form-model';

/** What a program would earn in whole months: a twelfth of its rate a month, without compounding. */
export class DepositProgramTile {
  /** It suits what the user asks for. */
  Enabled = true;
  CalculatedAmount: number;
  CalculatedMonths: number;
  EndDate?: Date;

  /** `defaultMonths` is what it is reckoned for unless the user asks for more months than the program's. */
  constructor(
    readonly Program: DepositProgram,
    private readonly defaultMonths = Program.Months,
  ) {
    this.CalculatedAmount = this.defaultAmount;
    this.CalculatedMonths = defaultMonths;
  }

  /** Rounded down to kopecks, once the noise of binary fractions is gone. */
  get CalculatedIncome(): number {
    const kopecks = (this.CalculatedAmount * (this.Program.PercentValue ?? 0) * this.CalculatedMonths) / 12;
    return Math.floor(roundTo(kopecks, 4)) / 100;
  }

  get ImgType(): 'png' | 'svg' {
    return this.Program.ImageSrc.startsWith('data:image/png;base64') ? 'png' : 'svg';
  }

  /** The days up to `EndDate` where there is one, else the program's. */
  get ValidDayTitle(): string {
    return daysText(
      this.EndDate ? DateUtils.dayDifference(this.EndDate, new Date()) : (this.Program.ValidDay ?? 0),
    );
  }

  get MonthsTitle(): string {
    return `${this.Program.Months} ${pluralForm(this.Program.Months, ['месяц', 'месяца', 'месяцев'])}`;
  }

  /** Nothing tells its term. */
  get showError(): boolean {
    return !this.Program.ValidDay && !this.EndDate;
  }

  calculate({ Amount, Months, Move, Remove, CurrIsoCode }: MonthCalculatorValues): void {
    const program = this.Program;
    this.Enabled =
      program.holdsAmount(Amount) &&
      Months >= program.Months &&
      (!Move || program.Move) &&
      (!Remove || program.Remove) &&
      normalizeCurrency(CurrIsoCode) === program.CurrIsoCode;
    this.CalculatedAmount = program.holdsAmount(Amount) ? Amount : this.defaultAmount;
    this.CalculatedMonths = Months > program.Months ? Months : this.defaultMonths;
  }

  private get defaultAmount(): number {
    return this.Program.MinAmount ?? this.Program.MaxAmount ?? 100_000;
  }
}
