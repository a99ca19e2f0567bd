import { Contragent, ContragentType, checkRussianAcc, checkRussianBik } from '@/documents';

const { UNKNOWN, FL, IP, UL, TAMOZH, NALOG, GIS_GMP, MIXED, BUDGET, NALOG_THIRD_PARTY } = ContragentType;

/** The kinds of payees that have fields of their own. */
export type FormKind = typeof FL | typeof IP | typeof UL | typeof NALOG | typeof TAMOZH;

/** The form in which a payee of any kind is paid. */
export function toFormKind(kind?: ContragentType): FormKind {
  switch (kind) {
    case FL:
    case IP:
    case NALOG:
    case TAMOZH:
      return kind;
    case BUDGET:
    case GIS_GMP:
    case NALOG_THIRD_PARTY:
      return NALOG;
    default:
      return UL;
  }
}

/** Taxes and customs. */
export function isBudgetKind(kind: ContragentType): boolean {
  return kind === NALOG || kind === TAMOZH;
}

/**
 * The payees of the directory that a form offers: for the budget those whose accounts may belong to it. The accounts of
 * taxes and customs look alike, so there the payee's own kind decides first.
 */
export function offeredPayees(kind: FormKind, directory: readonly Contragent[]): Contragent[] {
  return directory.filter(({ CorrType = UNKNOWN, CorrSubType = UNKNOWN }) => {
    if (!isBudgetKind(kind)) {
      return [UL, IP, FL, MIXED, UNKNOWN].includes(CorrType);
    }
    return isBudgetKind(CorrType) ? CorrType === kind : [kind, MIXED, UNKNOWN].includes(CorrSubType);
  });
}

/** Banks in which the treasury has its accounts. */
const treasuryBanks = ['51', '52'];

/** The form that an account of the payee belongs in, if this is the wrong one. */
export function findOtherForm(
  kind: FormKind,
  account: string,
  bank: { Bik: string; TypeCode: string },
): FormKind | undefined {
  const isTreasury =
    treasuryBanks.includes(bank.TypeCode) || (checkRussianAcc(account) && checkRussianBik(bank.Bik));
  if (isTreasury === isBudgetKind(kind)) {
    return undefined;
  }
  return isTreasury ? NALOG : UL;
}
