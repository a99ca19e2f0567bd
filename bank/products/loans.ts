/** A loan that is repaid in equal monthly payments. */
export interface Loan {
  amount: number;
  /** Percent a year. */
  rate: number;
  months: number;
  /** Months since it was given, and the day of the month on which it is due. */
  age: number;
  dueDay: number;
  /** The last payment that was due hasn't been made. */
  overdue?: boolean;
}

export interface Pay {
  date: Date;
  amount: number;
  principal: number;
  percent: number;
  /** The debt that is left afterwards. */
  rest: number;
  isPaid: boolean;
}

export const toKopecks = (amount: number) => Math.round(amount * 100) / 100;

export function openDate({ age, dueDay }: Loan): Date {
  const today = new Date();
  return new Date(today.getFullYear(), today.getMonth() - age, dueDay);
}

/** All payments of a loan, the earliest first. */
export function paysOf(loan: Loan): Pay[] {
  const monthly = loan.rate / 1200;
  const amount = toKopecks((loan.amount * monthly) / (1 - (1 + monthly) ** -loan.months));
  const start = openDate(loan);
  const pays: Pay[] = [];
  let rest = loan.amount;
  for (let month = 1; month <= loan.months; month++) {
    const percent = toKopecks(rest * monthly);
    const principal = month === loan.months ? rest : toKopecks(amount - percent);
    rest = toKopecks(rest - principal);
    const date = new Date(start.getFullYear(), start.getMonth() + month, loan.dueDay, 11);
    pays.push({
      date,
      amount: toKopecks(principal + percent),
      principal,
      percent,
      rest,
      isPaid: date < new Date(),
    });
  }
  const lastDue = pays.findLast(({ isPaid }) => isPaid);
  if (loan.overdue && lastDue) {
    lastDue.isPaid = false;
  }
  return pays;
}
