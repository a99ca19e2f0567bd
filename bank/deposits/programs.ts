/** A deposit on offer, for one range of terms and of amounts. */
export interface Program extends Offer {
  /**
   * Must be unique across all programs, because programOf takes the first match.
   */
  id: string;
  /**
   * The term for an application that names none; offer sets it to the longest one allowed.
   */
  validDay: string;
  validDayFrom: string;
  validDayTo: string;
  percentValue: string;
  minAmount: string;
  /**
   * Absent when there is no upper limit.
   */
  maxAmount?: string;
}

interface Offer {
  code: string;
  caption: string;
  description: string;
  /**
   * The same currency in two forms, to be changed together: currCode goes into the deposit's
   * account number, while currIsoCode is matched with the currency of accounts.
   */
  currCode: string;
  currIsoCode: string;
  /**
   * Copied to the deposit as mayAdd when it is opened, as remove is to mayTake.
   */
  move: boolean;
  remove: boolean;
  opportEarlyTerminate: boolean;
  percentOnAccount: boolean;
  percentOnDeposit: boolean;
  minRefillAmount?: string;
  /**
   * Needs at least one entry, as openByCode takes the first as its default.
   */
  percentPaymentTypes: { percentPaymentType: number; percentPaymentTypeCaption: string }[];
  endSelfTypes: string[];
}

/**
 * Days and amounts include both ends; leaving out the last number means no upper limit.
 */
type Variant = [id: number, fromDays: number, toDays: number, rate: number, least: number, most?: number];

const monthly = { percentPaymentType: 0, percentPaymentTypeCaption: 'ежемесячно' };
const atEnd = { percentPaymentType: 2, percentPaymentTypeCaption: 'в конце срока' };

function offer(
  terms: Pick<Offer, 'code' | 'caption' | 'description'> & Partial<Offer>,
  ...variants: Variant[]
): Program[] {
  // The order of the spread matters: terms replace the defaults above them, but can't replace what
  // comes from the variant. For example, [13, 91, 180, 15.25, 50_000, 999_999.99] gets the id
  // "13", the validDay "180" and the maxAmount "999999.99".
  return variants.map(([id, from, to, rate, least, most]) => ({
    currCode: '810',
    currIsoCode: 'RUR',
    move: false,
    remove: false,
    opportEarlyTerminate: false,
    percentOnAccount: true,
    percentOnDeposit: false,
    percentPaymentTypes: [atEnd],
    endSelfTypes: ['ACCOUNT'],
    ...terms,
    id: `${id}`,
    validDay: `${to}`,
    validDayFrom: `${from}`,
    validDayTo: `${to}`,
    percentValue: `${rate}`,
    minAmount: `${least}`,
    maxAmount: most?.toString(),
  }));
}

/**
 * Order counts where a program is sought by code, since the first fit wins. Programs 13 and 14
 * cover the same days and split at a million: 999,999.99 still earns 15.25, and 1,000,000 earns
 * 15.75.
 */
export const programs: Program[] = [
  ...offer(
    {
      code: 'TERM',
      caption: 'Депозит «Срочный»',
      description: 'Наибольшая ставка для денег, которые не понадобятся до конца срока.',
    },
    [11, 7, 30, 13, 50_000],
    [12, 31, 90, 14.5, 50_000],
    [13, 91, 180, 15.25, 50_000, 999_999.99],
    [14, 91, 180, 15.75, 1_000_000],
    [15, 181, 1100, 16, 50_000],
  ),
  ...offer(
    {
      code: 'HANDY',
      caption: 'Депозит «Удобный»',
      description: 'Можно пополнять, снимать часть денег и закрыть раньше срока.',
      move: true,
      remove: true,
      opportEarlyTerminate: true,
      minRefillAmount: '10000',
      percentPaymentTypes: [monthly, atEnd],
      endSelfTypes: ['ACCOUNT', 'RENEW'],
    },
    [21, 31, 90, 12, 10_000, 50_000_000],
    [22, 91, 370, 13.5, 10_000, 50_000_000],
  ),
  ...offer(
    {
      code: 'GROWING',
      caption: 'Депозит «Накопительный»',
      description: 'Проценты каждый месяц прибавляются к депозиту и тоже приносят доход.',
      move: true,
      percentOnAccount: false,
      percentOnDeposit: true,
    },
    [31, 181, 735, 14.75, 300_000],
  ),
  ...offer(
    {
      code: 'TERM',
      caption: 'Депозит «Валютный»',
      description: 'Для выручки в долларах США.',
      currCode: '840',
      currIsoCode: 'USD',
    },
    [41, 31, 370, 2.5, 1000],
  ),
];

/**
 * Both limits are included, and an amount that is NaN fits no program.
 */
export function takesAmount({ minAmount, maxAmount }: Program, amount: number): boolean {
  return Number(minAmount) <= amount && amount <= Number(maxAmount ?? Infinity);
}

/** The programs that a query asks for by `id`, `curr_code` and `amount`. */
export function findPrograms(query: URLSearchParams): Program[] {
  // A missing id or curr_code is replaced by the program's own value, so that condition holds for
  // each program and filters nothing.
  return programs.filter(
    (program) =>
      program.id === (query.get('id') ?? program.id) &&
      program.currCode === (query.get('curr_code') ?? program.currCode) &&
      (!query.has('amount') || takesAmount(program, Number(query.get('amount')))),
  );
}
