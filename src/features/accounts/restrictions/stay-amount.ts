import { toNumber } from '@/core/utilities';
import type { AccountStayModel } from '@/products';

/** The sum that stands with a restriction. Some banks put words into `AvailablePaymentUrgents`. */
export function stayAmount({ AvailablePaymentUrgents: text, Amount }: AccountStayModel): number | undefined {
  return /^\s*-?\d[\d\s]*([.,]\d+)?\s*$/.test(text) ? toNumber(text) : Amount;
}
