/*
 * Builds sample models for fields in which a value is picked and groups them into families of a
 * title and its models. The lists at the top are shared, so one edit there can change several
 * samples. The helpers touched and loading are wrapped around a model right where it is created,
 * which keeps each family a single literal. Two models stay outside the families as fields of
 * their own, for the template to bind to a component directly.
 */
import { Component } from '@angular/core';
import {
  AutocompleteControlModel,
  CheckboxControlModel,
  MultiselectProductControlComponent,
  RadioButtonControlModel,
  RadioButtonItem,
  RadioButtonLayout,
  SelectButtonControlComponent,
  SelectControlModel,
  SelectItem,
  SelectProductControlModel,
  SelectProductListControlModel,
  SwitchControlModel,
  SwitchKind,
} from '@/ui/forms';
import { Sample, SectionPage } from '@/ui/showcase';
import { FieldSamples, touched } from './field-samples';
import type { FieldFamily } from './field-samples';

/**
 * Values are strings, so a model picks a rate with '10' and not with the number 10. The arguments
 * go by position, which is why the last item has to fill its fourth and fifth places to reach the
 * sixth.
 */
const rates = [
  new SelectItem('20', 'НДС 20%', 'Сумма налога войдёт в назначение'),
  new SelectItem('10', 'НДС 10%'),
  new SelectItem('0', 'Без НДС'),
  new SelectItem('old', 'НДС 18%', 'Только за прошлые периоды', '', undefined, true),
];
/**
 * The codes must stay strings: as a number, '044525225' would lose its leading zero and no longer
 * equal the item's value. The Listed sample starts on the second bank in this way.
 */
const banks = [
  new SelectItem('044525225', 'Северный банк', 'г. Москва'),
  new SelectItem('044030653', 'Балтийский банк', 'г. Санкт-Петербург'),
  new SelectItem('046577964', 'Уральский банк', 'г. Екатеринбург'),
];
/**
 * The first account is the one with a limit, and its figures depend on each other: 1284350.2 -
 * 50000 = 1234350.2. Change BalanceWithoutLimit together with either of the other two. Three
 * models below use this array, and the Chosen sample picks this account by its Id '1' to show the
 * limit.
 */
const accounts = [
  {
    Id: '1',
    Title: 'Основной',
    HeadNumber: '*4821',
    SmallNumber: '*4821',
    Balance: 1284350.2,
    Currency: 'RUB',
    Limit: 50000,
    BalanceWithoutLimit: 1234350.2,
  },
  { Id: '2', Title: 'Налоговый', HeadNumber: '*0077', SmallNumber: '*0077', Balance: 56900, Currency: 'RUB' },
  { Id: '3', Title: 'Валютный', HeadNumber: '*1530', SmallNumber: '*1530', Balance: 1200.5, Currency: 'USD' },
];
/**
 * Here the text comes first and the value second, the reverse of SelectItem above. The Row sample
 * starts on 'signed', the value of the first answer.
 */
const answers = [new RadioButtonItem('С подписью', 'signed'), new RadioButtonItem('Без подписи', 'plain')];

/** Fields to choose in, each empty, filled, invalid, read-only and disabled. */
@Component({
  selector: 'vn-choices-section',
  imports: [
    FieldSamples,
    MultiselectProductControlComponent,
    Sample,
    SectionPage,
    SelectButtonControlComponent,
  ],
  templateUrl: './choices.html',
})
export class ChoicesSection {
  /**
   * The Empty and Invalid selects have the same null value and the same required rule. What sets
   * them apart is touched, so dropping that wrapper would leave two samples of the same state. The
   * same goes for MustAgree, where requiredTrue makes false an invalid answer. Model names differ
   * across all four families, so the models could share one form without a clash of keys.
   */
  protected readonly families: FieldFamily[] = [
    {
      title: 'Список',
      models: [
        new SelectControlModel('Empty', null, rates, { label: 'Ставка НДС', required: true }),
        new SelectControlModel('Filled', '10', rates, { label: 'Можно очистить', isAllowClear: true }),
        touched(new SelectControlModel('Invalid', null, rates, { label: 'Не выбрано', required: true })),
        new SelectControlModel('Readonly', '20', rates, { label: 'Только для чтения', readonly: true }),
        new SelectControlModel('Disabled', '20', rates, { label: 'Недоступен', disabled: true }),
        new SelectControlModel('Multi', null, banks, {
          label: 'Несколько',
          multi: true,
          disableFormatter: true,
        }),
      ],
    },
    {
      title: 'Текст с подсказками',
      models: [
        new AutocompleteControlModel('Bik', null, banks, {
          label: 'БИК банка получателя',
          placeholder: 'Название или БИК',
          highlightSearch: true,
          showDescription: true,
        }),
        new AutocompleteControlModel('Listed', '044030653', banks, {
          label: 'Только из списка',
          allowInput: false,
        }),
        loading(
          new AutocompleteControlModel('Loading', null, [], { label: 'Банк ищет', offDefaultSearch: true }),
        ),
        new AutocompleteControlModel('ReadonlyBik', '044525225', banks, {
          label: 'Только для чтения',
          readonly: true,
        }),
      ],
    },
    {
      title: 'Продукты',
      models: [
        new SelectProductControlModel('Account', null, accounts, { label: 'Счет списания', required: true }),
        new SelectProductControlModel('Chosen', '1', accounts, {
          label: 'С неснижаемым остатком',
          showLimit: true,
        }),
      ],
    },
    {
      title: 'Ответы',
      models: [
        new RadioButtonControlModel('Row', 'signed', answers, { label: 'Печать' }),
        new RadioButtonControlModel<string>('Column', null, answers, {
          label: 'Один под другим',
          type: RadioButtonLayout.Column,
        }),
        new CheckboxControlModel('Agree', false, {
          label: 'Согласен с <b>условиями</b>',
          hint: 'Условия банка',
        }),
        touched(new CheckboxControlModel('MustAgree', false, { label: 'Обязательно', requiredTrue: true })),
        new CheckboxControlModel('ReadonlyBox', true, { label: 'Только для чтения', readonly: true }),
        new SwitchControlModel('Push', true, { label: 'Получать\npush-уведомления' }),
        new SwitchControlModel('Kind', false, {
          label: 'Номер карты',
          additionalLabel: 'Номер счета',
          type: SwitchKind.Double,
        }),
        new SwitchControlModel('Reverse', false, { label: 'Вход по отпечатку', type: SwitchKind.Reverse }),
        new SwitchControlModel('ReadonlySwitch', true, { label: 'Только для чтения', readonly: true }),
      ],
    },
  ];
  /**
   * The value is null and the placeholder reads 'all products', so an empty choice is worded as no
   * restriction and not as a missing answer.
   */
  protected readonly products = new SelectProductListControlModel('Products', null, accounts, {
    label: 'Продукты',
    placeholder: 'Все продукты',
  });
  /**
   * Starts on '0', which is the first of its two items. The list is written in place because no
   * other sample needs it.
   */
  protected readonly place = new SelectControlModel(
    'Place',
    '0',
    [new SelectItem('0', 'На свой счет'), new SelectItem('1', 'В другой банк')],
    { label: 'Куда зачислить' },
  );
}

/**
 * Sets the flag on the model it is given and returns that same object, not a copy, so the call can
 * stand inside the array of models.
 */
function loading(model: AutocompleteControlModel): AutocompleteControlModel {
  // Nothing in this code turns the flag off again, so the sample stays in its loading state. Its
  // list is empty and offDefaultSearch is set as well.
  model.Loading = true;
  return model;
}
