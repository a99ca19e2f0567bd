export interface CurrencySign {
  text: string;
  /** The class that dresses it, beside "currency"; none for a code without a sign. */
  style?: string;
}

const signs: Readonly<Record<string, CurrencySign | undefined>> = {
  RUR: { text: '₽', style: 'rub' },
  RUB: { text: '₽', style: 'rub' },
  USD: { text: '$', style: 'usd' },
  EUR: { text: '€', style: 'eur' },
  UAH: { text: '₴', style: 'uah' },
  AirMiles: { text: '✈', style: 'airmiles' },
  A98: { text: 'Au', style: 'gold' },
  A99: { text: 'Ag', style: 'silver' },
  A76: { text: 'Pt', style: 'platinum' },
};

/** What stands after an amount: the currency's sign, else its code, and "ед." without a code. */
export function currencySignOf(code: string | null | undefined): CurrencySign {
  return code ? (signs[code] ?? { text: code }) : { text: 'ед.', style: 'other' };
}
