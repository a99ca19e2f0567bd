/*
 * Passes on the kinds of payees, finds a kind by the name that the bank sends and gives its
 * caption for the user.
 */
import { ContragentType } from '@/user';

export { ContragentType };

/** The kind that a text of the bank names. */
export function findContragentType(name: unknown): ContragentType | undefined {
  // A numeric enum also maps numbers back to names, so "IP" finds a number but "1" could find a
  // string; the check below refuses the latter.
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
  // Kinds without a short caption, such as NALOG, give the full one either way; kinds missing from
  // the table give "Неизвестно".
  const [long, short = long] = captions[type] ?? ['Неизвестно'];
  return full ? long : short;
}
