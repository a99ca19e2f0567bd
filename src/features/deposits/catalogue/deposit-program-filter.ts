/*
 * Keeps the user's wishes for a deposit as form controls and turns them into plain values by which
 * programs are chosen. The catalogue supplies the choices: its programs give the currencies and
 * the kinds of interest payment, and those in the chosen currency give the limits. A change of
 * currency therefore sets a new term and new captions. A reloaded catalogue has to pass through
 * setPrograms, which keeps the user's input where it can and otherwise starts afresh.
 */
import { computed, signal } from '@angular/core';
import { groupDigits, toNumber, uniqueBy } from '@/core/utilities';
import {
  AmountControlModel,
  CheckboxControlModel,
  FormManagerBase,
  SelectControlModel,
  SelectItem,
  TextControlModel,
} from '@/ui/forms';
import { PercentPaymentKind } from './deposit-program';
import type { DepositProgram, PercentPaymentType } from './deposit-program';

/** What the user asks of a deposit. */
export class DepositCalculatorValues {
  Amount = 0;
  /** In days. */
  Term = 0;
  Currency = '';
  Move = false;
  Remove = false;
  Prolongation = false;
  Terminate = false;
  PercentType?: PercentPaymentType;
}

const DepositListDefaults = { defaultAmount: 100_000, defaultTerm: 180 };
const CurrencyBaseNames: Readonly<Record<string, string | undefined>> = {
  RUB: 'Рубль',
  USD: 'Доллар',
  EUR: 'Евро',
};

/** The filter of the list of programs. Its limits and its first term are those of the chosen currency. */
export class DepositProgramFilter extends FormManagerBase<DepositCalculatorValues> {
  readonly currency = new SelectControlModel('Currency');
  readonly amount = new AmountControlModel('Amount', null, { label: 'Хочу разместить', minValue: 0.01 });
  /**
   * The mask matches everything but digits, so the term stays a whole number of days, though it is
   * held as text.
   */
  readonly term = new TextControlModel('Term', '', {
    label: 'На срок, в днях',
    inputMode: 'numeric',
    regexpReplaceMask: /\D/g,
  });
  readonly percentPaymentType = new SelectControlModel('PercentPaymentType', null, [], {
    label: 'Выплата процентов',
  });
  readonly move = option('IsAllowMove', 'Пополнение');
  readonly remove = option('IsAllowRemove', 'Частичное снятие');
  readonly prolongation = option('IsProlongation', 'Пролонгация');
  readonly terminate = option('OpportEarlyTerminate', 'Досрочное расторжение');
  readonly options = [this.move, this.remove, this.prolongation, this.terminate];

  /**
   * Refers to a field declared further down, which works because a computed runs only when it is
   * first read.
   */
  readonly DefOptions = computed(() =>
    limitsOf(this.programs().filter(({ CurrIsoCode }) => CurrIsoCode === this.currency.CurrentValue)),
  );

  private readonly programs = signal<readonly DepositProgram[]>([]);
  /**
   * Many programs share the same kinds of payment, so each code is kept once, in ascending order.
   * flatMap makes a new array, so sorting doesn't reorder the programs' own lists.
   */
  private readonly paymentTypes = computed(() => {
    const types = this.programs().flatMap(({ PercentPaymentTypes }) => PercentPaymentTypes);
    return uniqueBy(types, codeOf).sort((one, other) => codeOf(one) - codeOf(other));
  });

  constructor() {
    super(() => new DepositCalculatorValues());
    // Called here and not by the base constructor, because the controls are fields of this class
    // and don't exist until super() has returned.
    this.initialize();
    // The term is replaced even if the user typed it, since the old one may lie outside the new
    // currency's limits.
    this.currency.ValueChanges.subscribe(() => {
      this.term.prefill(`${this.DefOptions().defTerm}`);
      this.showLimits();
    });
  }

  /** Takes the choices from the catalogue. What the user has set stays, as long as its currency is on offer. */
  setPrograms(programs: readonly DepositProgram[]): void {
    // Has to come first: the kinds of payment and the limits used below are computed from it.
    this.programs.set(programs);
    const currencies = new Set(programs.map(({ CurrIsoCode }) => CurrIsoCode).filter(Boolean));
    // Read before the choices are replaced, so that it is still the user's own currency. On the
    // first call nothing fits, and the filter is reset.
    const chosen = this.currency.CurrentValue as string;
    this.currency.ListItems = [...currencies].map(
      (code) => new SelectItem(code, CurrencyBaseNames[code] ?? code),
    );
    this.percentPaymentType.ListItems = this.paymentTypes().map(
      (type) => new SelectItem(codeOf(type), type.percentPaymentTypeCaption),
    );
    if (currencies.has(chosen)) {
      // The listener in the constructor would overwrite the user's term, so the currency is put
      // back quietly and the captions are renewed by a direct call.
      this.currency.setSilently(chosen);
      this.showLimits();
    } else {
      this.reset();
    }
  }

  /** Back to rubles and interest at the end, or to the first choices where the bank offers no such ones. */
  override reset(): void {
    // No line here sets the term; in this class only the currency's listener does that.
    this.options.forEach((box) => box.prefill(false));
    this.amount.prefill(DepositListDefaults.defaultAmount);
    prefer(this.percentPaymentType, PercentPaymentKind.END);
    prefer(this.currency, 'RUB');
  }

  protected override getControls() {
    return [this.amount, this.term, this.percentPaymentType, this.currency, ...this.options];
  }

  protected override updateModel(values: DepositCalculatorValues): void {
    values.Amount = this.amount.CurrentValue;
    values.Term = toNumber(this.term.CurrentValue);
    values.Currency = (this.currency.CurrentValue as string | null) ?? '';
    values.Move = this.move.CurrentValue;
    values.Remove = this.remove.CurrentValue;
    values.Prolongation = this.prolongation.CurrentValue;
    values.Terminate = this.terminate.CurrentValue;
    // Gives the whole payment type and not just its code; undefined when nothing is chosen.
    values.PercentType = this.paymentTypes().find(
      (type) => codeOf(type) === this.percentPaymentType.CurrentValue,
    );
  }

  /**
   * Renews the captions under the amount and the term. Rubles are written as 'руб.', any other
   * currency by its code.
   */
  private showLimits(): void {
    const { minAmount, minTerm, maxTerm } = this.DefOptions();
    const currency = (this.currency.CurrentValue as string | null) ?? '';
    this.amount.setOptions({
      currency,
      caption: `от ${groupDigits(minAmount)} ${currency === 'RUB' ? 'руб.' : currency}`,
    });
    this.term.setOptions({ caption: `от ${minTerm} до ${maxTerm} дней` });
  }
}

function option(name: string, label: string): CheckboxControlModel {
  return new CheckboxControlModel(name, false, { label, showLabel: false });
}

function codeOf({ percentPaymentType }: PercentPaymentType): number {
  return percentPaymentType;
}

/**
 * Takes the wanted value if it is on offer, else the first choice. An empty list gives undefined,
 * which leaves the control without a choice.
 */
function prefer(select: SelectControlModel, value: unknown): void {
  select.prefill(select.ListItems.find(({ Value }) => Value === value) ?? select.ListItems.at(0));
}

/**
 * Programs for 31 to 90 days from 50000 and for 91 to 365 days from 10000 give a least amount of
 * 10000, terms from 31 to 365, and a first term of 180. With the first program alone the first
 * term is 90, as 180 would be too long. With no programs the limits are 0 and the first term is
 * 180.
 */
function limitsOf(programs: readonly DepositProgram[]) {
  // Math.min without arguments is Infinity, which would end up in the captions.
  const least = (values: number[]) => (values.length ? Math.min(...values) : 0);
  // A program without a first day is left out altogether, so its amount doesn't count either.
  const dated = programs.filter(({ ValidDayFrom }) => ValidDayFrom);
  const maxTerm = Math.max(0, ...dated.map(({ ValidDayTo }) => ValidDayTo));
  return {
    minAmount: least(dated.map(({ MinAmount }) => MinAmount ?? 0)),
    minTerm: least(dated.map(({ ValidDayFrom }) => ValidDayFrom)),
    maxTerm,
    defTerm: Math.min(maxTerm || Infinity, DepositListDefaults.defaultTerm),
  };
}
