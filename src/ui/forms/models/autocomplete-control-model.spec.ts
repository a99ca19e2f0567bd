import { AutocompleteControlModel } from './autocomplete-control-model';
import { SelectItem } from './select-item';

const banks = () => [
  new SelectItem('044525225', 'Северный банк', 'Москва'),
  new SelectItem('044525593', 'Речной-Банк', 'Москва'),
  new SelectItem('046577964', 'Екатеринбургский', 'Урал'),
];
const names = (model: AutocompleteControlModel) => model.ShownItems.map(({ Name }) => Name);

describe('suggestions', () => {
  it.each([
    ['рЕчНо', ['Речной-Банк']],
    ['0445', ['Северный банк', 'Речной-Банк']],
    ['урал', []],
    ['', ['Северный банк', 'Речной-Банк', 'Екатеринбургский']],
  ])('for "%s"', (query, found) => {
    const model = new AutocompleteControlModel('Bik', '', banks());
    model.onChageQuery.next(query);
    expect(names(model)).toEqual(found);
  });

  it('are found by their description when the form says so', () => {
    const model = new AutocompleteControlModel('Bik', '', banks(), { searchInDescription: true });
    model.onChageQuery.next('урал');
    expect(names(model)).toEqual(['Екатеринбургский']);
  });

  it('may be chosen by the page, until others come', () => {
    const model = new AutocompleteControlModel('Bik', '', banks(), { offDefaultSearch: true });
    model.onChageQuery.next('речно');
    expect(names(model)).toHaveLength(3);
    model.filteringCallback.next(model.items.slice(0, 1));
    expect(names(model)).toEqual(['Северный банк']);
    model.items = banks().slice(1);
    expect(names(model)).toEqual(['Речной-Банк', 'Екатеринбургский']);
  });

  it('describe the value, whoever wrote it', () => {
    const model = new AutocompleteControlModel('Bik', '046577964', banks());
    expect(model.Description).toBe('Урал');
    model.Control.setValue('044525225', { emitEvent: false });
    expect(model.Description).toBe('Москва');
    model.setValue('0445');
    expect(model.Description).toBe('');
  });

  it('may be the only values', () => {
    const model = new AutocompleteControlModel('Bik', '1', banks(), { checkValueInItems: true });
    expect(model.Control.errors).toEqual({ error: { message: 'Значение не из списка' } });
    model.setValue('044525225');
    expect(model.Control.valid).toBe(true);
  });
});
