/** Whose line it is and where its money goes. */
export abstract class SalaryLineModelBase {
  Id?: string;
  FullName = '';
  AccNumber?: string;
  CardNumber?: string;
  Amount?: number;

  /** The account, or the card of somebody who has none. */
  get Number(): string {
    return this.AccNumber || this.CardNumber || '';
  }

  /** The candidates whose account, or card, none of the existing lines is paid to. */
  static filterUnique<Line extends SalaryLineModelBase>(
    candidates: readonly Line[],
    existing: readonly SalaryLineModelBase[],
  ): Line[] {
    const isSame = (line: Line, { AccNumber, CardNumber }: SalaryLineModelBase) =>
      AccNumber ? AccNumber === line.AccNumber : !!CardNumber && CardNumber === line.CardNumber;
    return candidates.filter((line) => !existing.some((other) => isSame(line, other)));
  }

  abstract toDto(): Record<string, unknown>;
}

/** Surname, name and patronymic, as far as there are any. */
export function getFullName(...parts: readonly string[]): string {
  return parts
    .map((part) => part.trim())
    .filter(Boolean)
    .join(' ');
}

/** Whatever follows the name is the patronymic. */
export function splitFullName(fullName = ''): { surname: string; name: string; patronymic: string } {
  const [surname = '', name = '', ...rest] = fullName.split(' ').filter(Boolean);
  return { surname, name, patronymic: rest.join(' ') };
}

/** The total of some lines, to the kopeck. */
export function sumAmounts(lines: readonly Pick<SalaryLineModelBase, 'Amount'>[]): number {
  return lines.reduce((kopecks, { Amount = 0 }) => kopecks + Math.round(Amount * 100), 0) / 100;
}
