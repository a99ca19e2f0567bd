import { formatAmount, formatMoney, roundTo, toNumber } from '@/core/utilities';
import { readSum } from '../models/amount-format';

export interface SliderConfig {
  min: number;
  max: number;
  /** A dragged value is a multiple of it; 0 for any value. */
  step?: number;
  /** Taken in place of what is no number; otherwise the model's first value. */
  initValue?: { start: number };
  /** The field groups the digits of thousands. */
  needDelimiter?: boolean;
  /** The field shows kopecks. */
  needFractions?: boolean;
  /** Kopecks can be typed. */
  applyDivisional?: boolean;
}

/** What a slider takes for a value that is set from code or dragged: the nearest step. */
export function steppedValue(value: number | string | null | undefined, config: SliderConfig): number {
  const { min, step, initValue } = config;
  if (value === undefined || Number.isNaN(value)) {
    return initValue?.start || min;
  }
  const number = toNumber(value);
  return keepWithin(step ? roundTo(Math.round(number / step) * step, 10) : number, config);
}

/** What a slider takes for a typed text: the least value for none, nothing for a text that isn't surely one number. */
export function typedValue(text: string, config: SliderConfig): number | undefined {
  const number = text.trim() ? readSum(text) : '0';
  return number === undefined
    ? undefined
    : keepWithin(roundTo(toNumber(number), config.applyDivisional ? 2 : 0), config);
}

/** A value as a slider's field shows it. */
export function sliderText(value: number, { needDelimiter, needFractions }: SliderConfig): string {
  if (needFractions) {
    return formatAmount(value);
  }
  return needDelimiter ? formatMoney(value, 0) : String(value).replace('.', ',');
}

/** How much of the track lies before a value. */
export function partBefore(value: number, { min, max }: SliderConfig): number {
  return (value - min) / (max - min || 1);
}

function keepWithin(value: number, { min, max }: SliderConfig): number {
  return Math.max(min, Math.min(max, value)) || min;
}
