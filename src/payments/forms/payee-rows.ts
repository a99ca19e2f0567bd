import { distinctValues, groupByKey, maskTail } from '@/core/utilities';
import type { Contragent } from '@/documents';
import { SelectItem } from '@/ui/forms';
import { readName } from '../payees/forms/name-control';

/** What can tell payees with one name and INN apart: a treasury takes many taxes, and branches have their own accounts. */
const marks: readonly ((payee: Contragent) => string)[] = [
  ({ Kbk }) => (Kbk ? `КБК ${Kbk}` : ''),
  ({ Accounts }) => {
    const accounts = Accounts.filter(({ Deleted }) => !Deleted);
    const tails = accounts.map(({ CorrAccNumber }) => maskTail(CorrAccNumber ?? ''));
    return tails.length ? `счёт ${tails.join(', ')}` : '';
  },
];

const keyOf = ({ Fullname, Inn }: Contragent) => `${readName(Fullname)}\n${Inn}`;

/** The payees as a list offers them. */
export function toPayeeRows(directory: readonly Contragent[]): SelectItem<Contragent>[] {
  const namesakes = groupByKey(directory, keyOf);
  const telling = new Map(
    namesakes.map(({ Key, Values }) => [
      Key,
      marks.filter((read) => distinctValues(Values.map(read)).length > 1),
    ]),
  );
  return directory.map((payee) => {
    const own = telling.get(keyOf(payee))?.map((read) => read(payee)) ?? [];
    const description = [payee.Inn, ...own].filter(Boolean).join(' · ');
    return new SelectItem(payee.Fullname, payee.Fullname ?? '', description, '', payee);
  });
}
