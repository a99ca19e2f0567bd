/*
 * Builds the models behind the less common selects and suggestion fields. Lists made once at the
 * top are passed to several models, each of which shows another option on the same data. Some
 * models are fields of their own for the template to bind, and the rest are gathered in families,
 * which pair a title with its models. One select is also changed after it is built, in the
 * constructor.
 */
import { Component, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { AutocompleteControlModel, SelectControlComponent, SelectControlModel, SelectItem } from '@/ui/forms';
import {
  OptionsValidatorDirective,
  SelectInMapComponent,
  SelectInputComponent,
  SelectedValueChangedDirective,
  TabSelectControlComponent,
} from '@/ui/forms/extras';
import { Sample, SectionPage } from '@/ui/showcase';
import { FieldSamples } from './field-samples';
import type { FieldFamily } from './field-samples';

/**
 * Four models below are built from this list. The name of the second place contains markup, so the
 * samples also show what a field does with HTML in a name.
 */
const places = SelectItem.prepareData([
  { Value: 'office', Name: 'Отделения' },
  { Value: 'atm', Name: 'Банкоматы <b>24 часа</b>' },
  { Value: 'terminal', Name: 'Терминалы' },
]);

/**
 * The two federal taxes are not neighbours, as the regional one stands between them. A grouped
 * list therefore has to gather them by GroupName and can't rely on their order.
 */
const taxes = SelectItem.prepareData([
  { Value: 'НДС', Name: 'Налог на добавленную стоимость', GroupName: 'Федеральные' },
  { Value: 'ТН', Name: 'Транспортный налог', GroupName: 'Региональные' },
  { Value: 'НДФЛ', Name: 'Налог на доходы физических лиц', GroupName: 'Федеральные' },
]);

/**
 * Gives 250 items with string values from '1' to '250': index 0 becomes the value '1' with the
 * name 'Код 1'. The long list is there for the sliding window sample.
 */
const codes = Array.from(
  { length: 250 },
  (_, index) => new SelectItem(String(index + 1), `Код ${index + 1}`),
);

/** Lighter selects, and the rarer options of lists and suggestions. */
@Component({
  selector: 'vn-choice-variants-section',
  imports: [
    FieldSamples,
    OptionsValidatorDirective,
    ReactiveFormsModule,
    Sample,
    SectionPage,
    SelectControlComponent,
    SelectInMapComponent,
    SelectInputComponent,
    SelectedValueChangedDirective,
    TabSelectControlComponent,
  ],
  templateUrl: './choice-variants.html',
})
export class ChoiceVariantsSection {
  /**
   * Starts on 'atm', a value and not a name, which picks the second place, the one with markup.
   */
  protected readonly place = new SelectControlModel('Place', 'atm', places, {
    label: 'Что показать',
    hint: 'Точки на карте.',
  });
  protected readonly tab = new SelectControlModel('Tab', null, places, { label: 'Раздел' });
  protected readonly changes = signal(0);
  /**
   * A plain Angular control and not a field model, so it has no label or options of its own. The
   * numbers in cards are a separate list that nothing in this class ties to it.
   */
  protected readonly card = new FormControl('');
  protected readonly cards = ['2200 1234 5678 1234', '2200 9876 5432 0077'];
  /**
   * Starts with an empty list while being required. The accounts below are kept apart from it, and
   * this class doesn't put them in.
   */
  protected readonly account = new SelectControlModel('Acc', null, [], { label: 'Счет', required: true });
  protected readonly accounts = ['Основной', 'Налоговый'].map((name) => new SelectItem(name, name));

  /**
   * Kept in a field because the constructor needs it after creation. It must be declared above
   * families, since field initialisers run from top to bottom and families takes this same object.
   */
  private readonly hidden = new SelectControlModel('Hidden', null, places, { label: 'Без терминалов' });
  /**
   * The first family narrows one list in two ways: by value, through a call in the constructor,
   * and by visible name, through itemNamesForShow. A renamed place therefore has to be renamed in
   * that option too. In the second family defaultValue has double quotes inside the string itself,
   * and they are part of what the model receives.
   */
  protected readonly families: FieldFamily[] = [
    {
      title: 'Часть списка',
      models: [
        this.hidden,
        new SelectControlModel('Named', null, places, {
          label: 'По названиям',
          itemNamesForShow: ['Отделения', 'Терминалы'],
        }),
      ],
    },
    {
      title: 'Подсказки',
      models: [
        new AutocompleteControlModel<SelectItem | null>('Grouped', null, taxes, {
          label: 'По группам',
          enableGroupingOptions: true,
          resultValue: 'object',
          showSignList: true,
        }),
        new AutocompleteControlModel('Filtered', null, taxes, {
          label: 'Открывается на выбранном',
          defaultValue: '"ТН"',
          filteringOptionOpenSelect: '',
        }),
        new AutocompleteControlModel('Plain', null, taxes, {
          label: 'Без стрелки и галочки',
          hideArrow: true,
          hideSelectTick: true,
          hideItemsIftheyAreNot: true,
        }),
        new AutocompleteControlModel('Long', null, codes, { label: 'Длинный список', slidingWindow: true }),
      ],
    },
  ];

  constructor() {
    // Goes by the item's value, not by its name. The model in families is the same object, so the
    // change reaches the sample on the page.
    this.hidden.hideSomeAndShowOtherItems('terminal');
  }
}
