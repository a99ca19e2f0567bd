import { Refusal } from '../bank.ts';

export const limitTypes = [
  { id: '11', code: 'CASH', caption: 'Снятие наличных' },
  { id: '12', code: 'PURCHASE', caption: 'Покупки' },
  { id: '13', code: 'COUNT', caption: 'Число операций' },
];

export const limitPeriods = [
  { id: '21', code: 'DAY', caption: 'День' },
  { id: '22', code: 'MONTH', caption: 'Месяц' },
];

export const limitKinds = [
  { id: '1', limitType: 'CASH', limitPeriod: 'DAY', maxLimit: '100000', caption: 'Наличные в день' },
  { id: '2', limitType: 'PURCHASE', limitPeriod: 'MONTH', maxLimit: '1000000', caption: 'Покупки в месяц' },
  { id: '3', limitType: 'COUNT', limitPeriod: 'DAY', maxLimit: '10', caption: 'Операций в день' },
].map((kind) => ({
  ...kind,
  code: `${kind.limitType}_${kind.limitPeriod}`,
  description: `Лимит «${kind.caption}»`,
}));

interface Limit {
  kind: (typeof limitKinds)[number];
  /** Rubles or operations. */
  value: number;
  used: number;
}

/** The limits of every card. */
export class CardLimits {
  private readonly byCard = new Map<string, Limit[]>();

  of(cardId: string): Limit[] {
    const [cash, purchases, count] = limitKinds;
    const limits = this.byCard.get(cardId) ?? [
      { kind: cash, value: 50_000, used: 12_000 },
      { kind: purchases, value: 1_000_000, used: 30_160.5 },
      { kind: count, value: 7, used: 3 },
    ];
    this.byCard.set(cardId, limits);
    return limits;
  }

  records(cardId: string): object[] {
    return this.of(cardId).map(({ kind, value, used }) => {
      const left = Math.max(0, value - used);
      return {
        limitTypeCode: kind.limitType,
        limitPeriodCode: kind.limitPeriod,
        ...(kind.limitType === 'COUNT'
          ? { maxOperationCount: value, remainingOperationCount: left }
          : { limitAmount: value.toFixed(2), currentLimitBalance: left.toFixed(2) }),
      };
    });
  }

  /** The limit that a request names and its new value; refuses what can't be set. */
  readChange({ accId, cardLimits }: Record<string, unknown>): [Limit, number] {
    const [asked = {}] = (cardLimits ?? []) as Record<string, unknown>[];
    const type = limitTypes.find(({ id }) => id === asked['limitType'])?.code;
    const period = limitPeriods.find(({ id }) => id === asked['limitPeriod'])?.code;
    const limit = this.of(`${accId}`).find(
      ({ kind }) => kind.limitType === type && kind.limitPeriod === period,
    );
    const value = Number(asked[type === 'COUNT' ? 'maxOperationCount' : 'limitAmount']);
    if (!limit || !(value >= 0 && value <= Number(limit.kind.maxLimit))) {
      throw new Refusal('6103', 'Такой лимит установить нельзя');
    }
    return [limit, value];
  }
}
