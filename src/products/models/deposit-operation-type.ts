/** What happened on a deposit. */
export enum DepositOperationType {
  /**
   * Values start at 1 because the functions below take a falsy type for a missing one; a member
   * equal to 0 would get the general title.
   */
  ENROLLMENT = 1,
  REPAYMENT = 3,
  RETURNING = 4,
  UNKNOWN = 5,
}

const names: Partial<Record<DepositOperationType, { title: string; short: string; css: string }>> = {
  [DepositOperationType.ENROLLMENT]: { title: 'Пополнение депозита', short: 'Пополнение', css: 'enrollment' },
  [DepositOperationType.REPAYMENT]: { title: 'Выплата процентов', short: 'Процент', css: 'repayment' },
  [DepositOperationType.RETURNING]: { title: 'Снятие средств', short: 'Снятие', css: 'returning' },
};

/**
 * Type 3 gives "Выплата процентов" and no type gives the general title, but `UNKNOWN` has no entry
 * in `names` and gives undefined.
 */
export function getDepositOperationTitle(type?: DepositOperationType): string | undefined {
  return type ? names[type]?.title : 'Операция по депозиту';
}

export function getDepositOperationShortTitle(type?: DepositOperationType): string | undefined {
  return type ? names[type]?.short : 'Операция';
}

export function getDepositOperationCss(type?: DepositOperationType): string | undefined {
  return type ? names[type]?.css : '';
}
