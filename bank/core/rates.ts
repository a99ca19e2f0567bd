import { Refusal } from '../bank.ts';

const currencies = [
  { codes: ['810', '643', 'RUB'], iso: 'RUR', rubles: 1 },
  { codes: ['840'], iso: 'USD', rubles: 92.5 },
  { codes: ['978'], iso: 'EUR', rubles: 100.2 },
  { codes: ['156'], iso: 'CNY', rubles: 12.8 },
];

/** Finds a currency by its number or its letters. */
export function findCurrency(code: unknown) {
  return currencies.find(({ codes, iso }) => iso === code || codes.includes(`${code}`));
}

/** What an amount comes to in another currency. Currencies are named by their numbers or their letters. */
export function convert(amount: unknown, from: unknown, to: unknown) {
  const [base, counter] = [from, to].map((code) => {
    const currency = findCurrency(code);
    if (!currency) {
      throw new Refusal('5201', 'Курс для этой валюты не установлен');
    }
    return currency;
  });
  const rate = base.rubles / counter.rubles;
  return {
    amount: (Number(amount) * rate).toFixed(2),
    rate: rate.toFixed(4),
    base: base.iso,
    counter: counter.iso,
  };
}
