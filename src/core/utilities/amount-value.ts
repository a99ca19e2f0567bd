import { groupByKey } from './lists';

/** RUR and RUB are one currency. */
const normalCode = (code: string) => (code === 'RUR' ? 'RUB' : code);

/** An amount with its currency's letter code. */
export class AmountValue {
  constructor(
    public Amount: number,
    public Currency: string,
  ) {}

  isSameCurrency(code: string): boolean {
    return normalCode(this.Currency) === normalCode(code);
  }
}

/** One total for each currency. */
export function sumByCurrency(amounts: readonly AmountValue[]): AmountValue[] {
  return groupByKey(amounts, ({ Currency }) => normalCode(Currency)).map(
    ({ Key, Values }) =>
      new AmountValue(
        Values.reduce((sum, { Amount }) => sum + Amount, 0),
        Key,
      ),
  );
}
