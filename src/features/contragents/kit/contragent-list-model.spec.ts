import { Contragent, ContragentType } from '@/documents';
import { ContragentModel } from '../contragent-model';
import { ContragentListModel } from './contragent-list-model';

const rows = ContragentModel.prepareData([
  new Contragent({ id: '1', corrType: 'UL', fullname: 'ООО КОТ', inn: '7701' }),
  new Contragent({ id: '2', corrType: 'IP', firstname: 'Котов', secondname: 'Павел', inn: '5002' }),
]);

it.each([
  ['кот', 'all', ['1', '2']],
  ['кот', `${ContragentType.IP}`, ['2']],
  ['770', 'all', ['1']],
  ['770', `${ContragentType.IP}`, []],
])('lets the search "%s" and the tab %s act together', (text, tab, ids) => {
  const list = new ContragentListModel(() => rows);
  list.FilterModel.ContragentType.setValue(tab);
  list.FilterModel.fromModel(text);
  expect(list.DataFilter().map(({ Id }) => Id)).toEqual(ids);
  expect(list.NotFound()).toBe(!ids.length);
});
