import { signal } from '@angular/core';
import { ContragentType } from '@/documents';
import { PaymentOrderModelBase } from '@/payments/orders';
import { TemplateModel } from '@/payments/templates';
import { TemplateListModel } from './template-list-model';

function template(name: string, record: object = {}, CorrType?: ContragentType): TemplateModel {
  const made = new TemplateModel({ id: name, name, status: 'new', docType: 'doc_platpor', ...record });
  made.DocumentDetail = Object.assign(new PaymentOrderModelBase(), { CorrType });
  return made;
}

const templates = [
  template('c', { description: 'АРЕНДА' }, ContragentType.UL),
  template('A', { docType: 'doc_currbuy' }),
  template(' b', {}, ContragentType.NALOG),
  template('d', { status: 'planed' }, ContragentType.UL),
  // Its plan didn't come.
  template('e', { status: 'error' }, ContragentType.UL),
];
const names = (list: TemplateListModel) => list.TemplateList().map(({ Info }) => Info);

it.each([
  ['all', undefined, ['A', ' b', 'c', 'd', 'e']],
  ['regular', undefined, ['d', 'e']],
  ['temp', ContragentType.UL, ['c', 'e']],
  ['temp', ContragentType.BEN, ['A']],
] as const)('lists the type %s under the tab %s', (type, tab, expected) => {
  const list = new TemplateListModel(() => templates, type);
  list.Filter.ContragentType.set(tab);
  expect(names(list)).toEqual(expected);
});

it('keeps the search when the templates are read again', () => {
  const loaded = signal(templates);
  const list = new TemplateListModel(loaded);
  list.Filter.Search.setValue('аренд');
  expect([names(list), list.SearchError()]).toEqual([['c'], '']);
  loaded.set(templates.slice(1));
  expect([names(list), list.SearchError()]).toEqual([[], 'Шаблоны не найдены']);
});
