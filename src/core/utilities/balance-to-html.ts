import { amountParts, groupDigits } from './amounts';
import { currencySignOf } from './currency-signs';
import { escapeHtml } from './texts';

/** An amount as markup, for places that have no template. Nothing that is given can become markup itself. */
export function balanceToHtml(
  value: number | string,
  currency: string,
  withKopecks = true,
  withCurrency = true,
): string {
  const { negative, whole, fraction } = amountParts(value);
  const { text, style } = currencySignOf(currency);
  const kopecks = `<span class="balance_kopek">,${fraction} </span>`;
  const sign = style ? `<span class="currency ${style}">${text}</span>` : escapeHtml(text);
  return `<span>${negative ? '-' : ''}${groupDigits(whole)}</span>${withKopecks ? kopecks : ''}${withCurrency ? sign : ''}`;
}
