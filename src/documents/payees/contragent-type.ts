/** Whom a payment goes to. The bank writes the member's name. */
export enum ContragentType {
  UNKNOWN = 0,
  /** A private person. */
  FL = 1,
  /** A sole trader. */
  IP = 2,
  /** A legal entity. */
  UL = 3,
  /** Customs. */
  TAMOZH = 4,
  /** The tax office, or another part of the budget. */
  NALOG = 5,
  GIS_GMP = 6,
  /** The payee has accounts of different kinds. */
  MIXED = 7,
  BUDGET = 8,
  /** The tax office, for somebody else. */
  NALOG_THIRD_PARTY = 9,
  ANY = 10,
  PAYSELF = 11,
  /** Another account of the same company. */
  SELF = 12,
  /** A payee abroad. */
  BEN = 13,
}

/** The kind that a text of the bank names. */
export function findContragentType(name: unknown): ContragentType | undefined {
  const type = ContragentType[name as keyof typeof ContragentType];
  return typeof type === 'number' ? type : undefined;
}

const captions: Partial<Record<ContragentType, readonly [full: string, short?: string]>> = {
  [ContragentType.FL]: ['Физическое лицо', 'Физ. лицо'],
  [ContragentType.IP]: ['Индивидуальный предприниматель', 'ИП'],
  [ContragentType.UL]: ['Юридическое лицо', 'Юр. лицо'],
  [ContragentType.NALOG]: ['Налоговый/бюджетный орган'],
  [ContragentType.TAMOZH]: ['Таможенный орган'],
  [ContragentType.GIS_GMP]: ['Коммунальные платежи'],
  [ContragentType.MIXED]: ['Неопределенный'],
};

export function contragentTypeCaption(type: ContragentType, full = true): string {
  const [long, short = long] = captions[type] ?? ['Неизвестно'];
  return full ? long : short;
}
