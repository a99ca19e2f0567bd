import { ContragentFormModelBase, ContragentType } from '@/documents';
import type { SelectItem } from '@/ui/forms';
import { DictionaryItem } from '@/user';
import { createContragentRequisitesForm } from '../payees';
import { offerBudgetCodes } from './budget-codes';

const items = (...codes: [code: string, id?: string][]) =>
  codes.map(([code, id]) => new DictionaryItem({ code, id, caption: `Код ${code}` }));

const dictionaries = {
  kbk: items(['18201061201010000510'], ['15301061301010000510']),
  stats: items(['01'], ['06']),
  grounds: items(['ТП', '2661'], ['0', '2671'], ['ДЕ', '2663']),
  periods: items(['МС']),
};

it.each([
  [ContragentType.NALOG, ['18201061201010000510'], ['ТП']],
  [ContragentType.TAMOZH, ['15301061301010000510'], ['0', 'ДЕ']],
])('offers the codes of %s', (kind, kbk, grounds) => {
  const payee = createContragentRequisitesForm(kind) as ContragentFormModelBase;
  const offered: Record<string, unknown[]> = {};
  const listen = (name: string) => (list: SelectItem[]) => (offered[name] = list.map(({ Value }) => Value));
  payee.onChageKbkItems.subscribe(listen('kbk'));
  payee.onChagePayGround.subscribe(listen('grounds'));
  offerBudgetCodes(payee, dictionaries);
  expect(offered).toEqual({ kbk, grounds });
});
