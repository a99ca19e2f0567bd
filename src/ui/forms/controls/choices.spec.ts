import { TestBed } from '@angular/core/testing';
import type { Type } from '@angular/core';
import { AutocompleteControlModel } from '../models/autocomplete-control-model';
import type { ControlModel } from '../models/control-model';
import { SelectControlModel } from '../models/select-control-model';
import { SelectItem } from '../models/select-item';
import type { ProductItem } from '../models/select-product-control-model';
import { SelectProductListControlModel } from '../models/select-product-list-control-model';
import { MultiselectProductControlComponent } from './multiselect-product-control';
import { SelectControlComponent } from './select-control';
import { StringAutocompleteInputControlComponent } from './string-autocomplete-input-control';

const banks = [new SelectItem('044525225', 'Северный банк'), new SelectItem('044030653', 'Балтийский банк')];

async function draw(control: Type<unknown>, model: ControlModel) {
  const fixture = TestBed.createComponent(control);
  fixture.componentRef.setInput('model', model);
  await fixture.whenStable();
  const closed = (fixture.nativeElement as HTMLElement).querySelector<HTMLButtonElement>('[role=combobox]')!;
  return { fixture, closed };
}

describe('a text with suggestions', () => {
  async function typeAndEnter(model: AutocompleteControlModel, text: string) {
    const { fixture, closed } = await draw(StringAutocompleteInputControlComponent, model);
    closed.click();
    await fixture.whenStable();
    const query = document.querySelector('textarea')!;
    query.value = text;
    query.dispatchEvent(new Event('input'));
    query.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
    await fixture.whenStable();
    return model.CurrentValue;
  }

  it('takes the suggestion for what was typed, however fast Enter follows', async () => {
    const model = new AutocompleteControlModel('Bik', null, banks, {});
    expect(await typeAndEnter(model, 'балт')).toBe('044030653');
  });

  it('takes the suggestion that it shows by name, and not one that only begins so', async () => {
    const companies = [new SelectItem('1', 'ООО "Лес" и сад'), new SelectItem('2', 'ООО "Лес"')];
    const model = new AutocompleteControlModel('Payee', null, companies, { showTextInsteadRawValue: true });
    expect(await typeAndEnter(model, 'ООО "Лес"')).toBe('ООО "Лес"');
    expect(model.Chosen).toBe(companies[1]);
  });

  it.each([
    ['ООО Лес', 'ООО "Лес"'],
    ['Лес', 'ООО "Лес"'],
    ['Плюс', 'ООО "Лес Плюс"'],
    ['Орлова Анна', 'ИП Орлова Анна'],
    ['Полесье', ''],
    ['7702', ''],
  ])('takes for "%s" the company of that name, if it is the only one: %s', async (typed, taken) => {
    const companies = [
      ['ООО "Лес Плюс"', '7701'],
      ['ООО "Лес"', '7702 · счёт *2054'],
      ['Филиал в Твери', '7702'],
      ['ИП Орлова Анна Ивановна', '7703'],
      ['ИП Орлова Анна', '7704'],
      ['АО "Полесье"', '7705'],
      ['Общество с ограниченной ответственностью "Полесье"', '7706'],
    ].map(([name, inn]) => new SelectItem(name, name, inn));
    const model = new AutocompleteControlModel('Payee', '', companies, { searchInDescription: true });
    expect(await typeAndEnter(model, typed)).toBe(taken);
  });

  it('takes no row of an earlier text while the server still searches', async () => {
    const model = () => new AutocompleteControlModel('Bik', null, banks, { offDefaultSearch: true });
    expect(await typeAndEnter(model(), 'Уральский')).toBe('Уральский');
    expect(await typeAndEnter(model(), '044030653')).toBe('044030653');
  });

  it('takes no half-typed word while the server still searches', async () => {
    const options = { offDefaultSearch: true, regexp: /^\d{9}$/ };
    const model = new AutocompleteControlModel('Bik', '044525225', banks, options);
    expect(await typeAndEnter(model, '0440')).toBe('044525225');
  });

  it('leaves the value alone when Enter is pressed without typing', async () => {
    const model = new AutocompleteControlModel('Payee', 'ИП Котов', banks, {});
    expect(await typeAndEnter(model, 'ИП Котов')).toBe('ИП Котов');
  });

  describe('that several share', () => {
    const named = (name: string, inn: string) => new SelectItem(name, name, inn, '', { inn });
    const payees = [named('ООО "Лес"', '7701'), named('ООО "Лес"', '7802'), named('ООО "Лесник"', '5003')];

    it.each([
      ['the chosen one without a change', 'ООО "Лес"', 'ООО "Лес"', [], false],
      ['nobody by their name', '', 'ООО "Лес"', [], true],
      ['nobody by half of their name', '', 'лес', [], true],
      ['one by half of a name that nobody else has', '', 'лесн', ['5003'], false],
      ['one by what tells them apart', '', '7802', ['7802'], false],
    ])('Enter takes %s', async (_, value, typed, chosen, isOpen) => {
      const model = new AutocompleteControlModel('Payee', value, payees, { searchInDescription: true });
      const taken: string[] = [];
      model.onSelectItem.subscribe(({ Description }) => taken.push(Description));
      await typeAndEnter(model, typed);
      expect(taken).toEqual(chosen);
      expect(document.querySelector('[role=combobox]')?.getAttribute('aria-expanded')).toBe(`${isOpen}`);
    });
  });
});

describe('a list', () => {
  it('stays locked when only one of its locks is lifted', async () => {
    const model = new SelectControlModel('Bank', null, banks, { disabled: true });
    const { fixture, closed } = await draw(SelectControlComponent, model);
    model.setReadonly(true);
    model.setReadonly(false);
    await fixture.whenStable();
    expect(closed.disabled).toBe(true);
    model.setEnableState(true);
    await fixture.whenStable();
    expect(closed.disabled).toBe(false);
  });

  it('means all products from the start, also of those that arrive later', async () => {
    const model = new SelectProductListControlModel<ProductItem>('Products', null, [], {
      placeholder: 'Все продукты',
    });
    const { fixture, closed } = await draw(MultiselectProductControlComponent, model);
    model.ListItems = [
      { Id: '1', Title: 'Основной' },
      { Id: '2', Title: 'Налоговый' },
    ];
    await fixture.whenStable();
    expect(closed.textContent?.trim()).toBe('Все продукты');
  });
});

it('of several products names a single chosen one without its balance', async () => {
  const products = ['Основной', 'Налоговый'].map((Title, Id) => ({ Id: `${Id}`, Title, Balance: 500 }));
  const model = new SelectProductListControlModel<ProductItem>('Products', [products[0]], products);
  const { closed } = await draw(MultiselectProductControlComponent, model);
  expect(closed.textContent?.trim()).toBe('Основной');
});

describe('options of lists', () => {
  async function open(control: Type<unknown>, model: ControlModel) {
    const { fixture, closed } = await draw(control, model);
    closed.click();
    await fixture.whenStable();
    const rows = async () => {
      await fixture.whenStable();
      return [...document.querySelectorAll<HTMLElement>('[role=listbox] > *')];
    };
    return { rows, texts: async () => (await rows()).map((row) => row.textContent.trim()) };
  }

  it('hides items and shows them again, in this field only', async () => {
    const model = new SelectControlModel('Bank', null, banks);
    const { texts } = await open(SelectControlComponent, model);
    model.hideSomeAndShowOtherItems('044525225');
    expect([await texts(), banks[0].Visible]).toEqual([['Балтийский банк'], true]);
    model.hideSomeAndShowOtherItems();
    model.ItemNamesForShow = ['Северный банк'];
    expect(await texts()).toEqual(['Северный банк']);
    model.ItemNamesForShow = [];
    expect(await texts()).toHaveLength(2);
  });

  it('takes only emphasis in a name for markup', async () => {
    const name = '<b>ООО</b> <Лес> <a href="x">';
    const { rows, texts } = await open(
      SelectControlComponent,
      new SelectControlModel('Payee', null, [new SelectItem(1, name)]),
    );
    expect(await texts()).toEqual(['ООО <Лес> <a href="x">']);
    expect((await rows())[0].querySelector('b')).not.toBeNull();
  });

  it('holds taps back once a search has changed the rows', async () => {
    const model = new AutocompleteControlModel('Bik', null, banks, {});
    const { rows } = await open(StringAutocompleteInputControlComponent, model);
    const [{ parentElement: list }] = await rows();
    await vi.waitFor(() => expect(list!.ariaDisabled).toBeNull());
    const isHeldBackBy = async (query: string) => {
      model.onChageQuery.next(query);
      await rows();
      return !!list!.ariaDisabled;
    };
    expect([await isHeldBackBy('банк'), await isHeldBackBy('балт')]).toEqual([false, true]);
  });

  it('groups suggestions, and gives the form the item itself', async () => {
    const items = SelectItem.prepareData(
      ['А1', 'Б1', 'А2'].map((Name) => ({ Value: 'same', Name, GroupName: Name[0] })),
    );
    const model = new AutocompleteControlModel<SelectItem | null>('Tax', null, items, {
      enableGroupingOptions: true,
      resultValue: 'object',
    });
    const { rows, texts } = await open(StringAutocompleteInputControlComponent, model);
    expect(await texts()).toEqual(['А', 'А1', 'А2', 'Б', 'Б1']);
    (await rows())[2].click();
    expect(model.CurrentValue).toBe(items[2]);
    model.setValue('свой');
    expect(model.CurrentValue).toMatchObject({ Value: 'свой', Name: 'свой' });
  });

  it('ticks only the chosen one of two with one name', async () => {
    const payees = ['7701', '7802'].map((inn) => new SelectItem('Лес', 'Лес', inn, '', { inn }));
    const model = new AutocompleteControlModel('Payee', '', payees);
    model.setValue(model.take(payees[1]));
    const { rows } = await open(StringAutocompleteInputControlComponent, model);
    expect((await rows()).map((row) => row.getAttribute('aria-selected'))).toEqual(['false', 'true']);
  });

  it('can open on the suggestions that fit the value', async () => {
    const model = new AutocompleteControlModel('Bik', '044030653', banks, { filteringOptionOpenSelect: '' });
    expect(await (await open(StringAutocompleteInputControlComponent, model)).texts()).toEqual([
      'Балтийский банк',
    ]);
  });

  it.each([
    ['5', 5],
    ['"НДС"', 'НДС'],
    ['044525225', '044525225'],
    ['40702810300000000001', '40702810300000000001'],
  ])('starts with the default value %s', (defaultValue, value) =>
    expect(new AutocompleteControlModel('Bik', 'другое', [], { defaultValue }).CurrentValue).toBe(value),
  );
});
