import { Contragent } from '@/documents';

/** Another counterparty with the same INN and KPP. Those without an INN can't be told to be the same. */
export function findDuplicate(
  { Id, Inn, Kpp }: Contragent,
  directory: readonly Contragent[],
): Contragent | undefined {
  // The form shows a missing KPP as "0".
  const read = (kpp?: string) => kpp || '0';
  return Inn
    ? directory.find((other) => other.Id !== Id && other.Inn === Inn && read(other.Kpp) === read(Kpp))
    : undefined;
}
