import type { ValidatorFn } from '@angular/forms';
import { FormControlsSettings } from '@/core/settings';
import { roundTo, toNumber } from '@/core/utilities';
import { limitValidators, numberOnlyValidator } from '../rules/number-rules';
import { writeAmount } from './amount-format';
import type { AmountFormat } from './amount-format';
import { ControlModel } from './control-model';
import { ControlType } from './control-type';
import type { EventOptions } from './live-control';
import type { NumberOptions } from './number-control-model';

export interface AmountOptions extends NumberOptions {
  /** The money that is there; more is warned of but allowed. */
  maxAmount?: number;
  /** The warning that more was typed than there is. */
  maxValueWarning?: string;
  /** More may be paid than there is: no maximum holds, only the warning shows. */
  isPayOverLimitEnabled?: boolean;
  showAmountOverlimit?: boolean;
  /** An icon opens and closes the warning. */
  showIconOverlimit?: boolean;
  /** A product's limit counts as spent. */
  maxValueWithLimit?: boolean;
  /** A whole amount is completed with zero kopecks. */
  autoFractionZero?: boolean;
  maxLengthInteger?: number;
  fractionSize?: number;
  maxLengthNumbers?: number;
  withSeparator?: boolean;
  inputMode?: string;
}

/** An account or card that an amount is paid from. */
export interface AmountSource {
  Currency?: string;
  Balance?: number | string;
  Limit?: number | string;
}

/** An amount of money. The field holds its text, "1 234,50"; the form reads the number, 0 when it is empty. */
export class AmountControlModel extends ControlModel<number, string, AmountOptions> implements AmountFormat {
  constructor(name: string, value?: number | string | null, options?: AmountOptions) {
    super(name, ControlType.Amount, value, options);
  }

  override get Placeholder(): string {
    return this.settings.placeholder ?? defaults().DefaultAmountPlaceholder;
  }

  get InputMode(): string {
    return this.settings.inputMode ?? 'decimal';
  }

  /** The least amount that the field takes: 0 where the options name none or less. */
  get minValue(): number | undefined {
    const { minValue } = this.settings;
    return minValue === undefined ? undefined : Math.max(minValue, 0);
  }

  get maxValue(): number | undefined {
    return this.settings.isPayOverLimitEnabled ? undefined : toKopecks(this.settings.maxValue);
  }

  get MaxLengthInteger(): number | undefined {
    return this.MaxLengthNumbers ? undefined : (this.settings.maxLengthInteger ?? 12);
  }

  get FractionSize(): number | undefined {
    return this.MaxLengthNumbers ? undefined : (this.settings.fractionSize ?? 2);
  }

  get MaxLengthNumbers(): number | undefined {
    return this.settings.maxLengthNumbers;
  }

  get WithSeparator(): boolean {
    return this.settings.withSeparator ?? true;
  }

  get AutoFractionZero(): boolean {
    return this.settings.autoFractionZero ?? defaults().autoFractionZero;
  }

  /** The money that is there. */
  get MaxAmount(): number | undefined {
    return toKopecks(this.settings.maxAmount);
  }

  get MaxAmountWarning(): string {
    return this.settings.maxValueWarning ?? '';
  }

  /** More was typed than there is. */
  get IsAmountOverlimit(): boolean {
    return this.MaxAmount !== undefined && this.CurrentValue > this.MaxAmount;
  }

  get ShowAmountOverlimit(): boolean {
    return this.settings.showAmountOverlimit ?? defaults().showAmountOverlimit;
  }

  get ShowIconOverlimit(): boolean {
    return this.settings.showIconOverlimit ?? defaults().showIconOverlimit;
  }

  /** The star and the lock go unless the new options ask for them. */
  override updateOptions(options = this.ControlOptions, events?: EventOptions): void {
    super.updateOptions({ ...options, required: !!options.required, disabled: !!options.disabled }, events);
  }

  /** Takes the currency and the balance of what is paid from. When `strict`, the rules refuse more than there is. */
  setProduct(product?: AmountSource | null, strict = true): void {
    const maxAmount = this.availableOf(product);
    this.change({ currency: product?.Currency, maxAmount, maxValue: strict ? maxAmount : undefined });
    this.checkMaxAmount();
    if (!this.CurrentValue) {
      this.Control.markAsUntouched();
    }
    this.Control.updateValueAndValidity({ emitEvent: false });
  }

  setCurrency(currency?: string): void {
    this.change({ currency });
  }

  /** Fills in all the money that is there. */
  setMaxValue(): void {
    this.setValue(this.MaxAmount);
  }

  /** Opens and closes the warning. */
  toggleOverlimit(): void {
    if (this.ShowIconOverlimit) {
      this.change({ showAmountOverlimit: !this.ShowAmountOverlimit });
    }
  }

  /** Opens the warning again when there is reason for it. */
  checkMaxAmount(): void {
    if (this.IsAmountOverlimit && this.ShowIconOverlimit && !this.ShowAmountOverlimit) {
      this.toggleOverlimit();
    }
  }

  protected override onChangeValue(): void {
    this.checkMaxAmount();
  }

  protected override modelFormat(text: string | null): number {
    return toNumber(text);
  }

  protected override viewFormat(value?: number | string | null): string {
    return writeAmount(value, this);
  }

  protected override getValidators(options: AmountOptions): ValidatorFn[] {
    return [...super.getValidators(options), ...limitValidators(this), numberOnlyValidator];
  }

  /** Nothing where the bank doesn't say what there is: then it decides itself. */
  private availableOf(product?: AmountSource | null): number | undefined {
    const balance = toNumber(product?.Balance);
    if (product?.Balance === undefined || balance < 0) {
      return undefined;
    }
    const withLimit = this.settings.maxValueWithLimit ?? defaults().maxValueWithLimit;
    return withLimit ? Math.max(balance - toNumber(product.Limit), 0) : balance;
  }
}

/** A computed limit may be a hair less than the amount that it stands for. */
function toKopecks(limit?: number): number | undefined {
  return limit === undefined ? undefined : roundTo(limit, 2);
}

const defaults = () => FormControlsSettings.Instance.amountOptions;
