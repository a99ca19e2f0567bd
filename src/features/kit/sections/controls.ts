/*
 * Builds sample models for fields that are typed into, most of them grouped into families of a
 * title and its models. The password, search, name, purpose and letter models are fields of their
 * own, so the template can bind each to a particular component. One of them also feeds an Angular
 * form group. A generated form of 40 fields is set up in the constructor to give the counter of
 * controls something long to work on.
 */
import { Component } from '@angular/core';
import { FormGroup } from '@angular/forms';
import {
  AmountControlModel,
  ControlsCounterControlComponent,
  FormManagerBase,
  GenericControlComponent,
  NumberControlModel,
  PhoneControlModel,
  SearchControlComponent,
  TextAreaControlModel,
  TextAreaPrefillControlModel,
  TextControlComponent,
  TextControlModel,
  TextEditControlComponent,
  TextareaControlComponent,
  TextareaLongFormControlComponent,
} from '@/ui/forms';
import type { ControlModel } from '@/ui/forms';
import { Sample, SectionPage } from '@/ui/showcase';
import { FieldSamples, touched } from './field-samples';
import type { FieldFamily } from './field-samples';

/**
 * Two line breaks make this three lines, which a single-line field couldn't show as written.
 */
const letter =
  'Добрый день!\nПросим подтвердить получение документов по контракту.\nС уважением, ООО «Ромашка»';

/** Fields to type into, each empty, filled, invalid, read-only and disabled. */
@Component({
  selector: 'vn-controls-section',
  imports: [
    FieldSamples,
    ControlsCounterControlComponent,
    GenericControlComponent,
    Sample,
    SearchControlComponent,
    SectionPage,
    TextControlComponent,
    TextEditControlComponent,
    TextareaControlComponent,
    TextareaLongFormControlComponent,
  ],
  templateUrl: './controls.html',
})
export class ControlsSection {
  /**
   * Samples that should show an error hold a value that breaks their own rule. The account number
   * has 14 digits while the pattern asks for 20, and its backslash is doubled because the pattern
   * is a string, which turns '\\d{20}' into \d{20}. The amount of 1500 is over its maxAmount of
   * 1000. The date here is a text field with a mask, so the mask fixes the places of the digits
   * but doesn't by itself make the value a real date.
   */
  protected readonly families: FieldFamily[] = [
    {
      title: 'Строка',
      models: [
        new TextControlModel('Empty', null, {
          label: 'Наименование получателя',
          placeholder: 'ООО «Северный лес»',
          hint: 'Как в учредительных документах.',
          required: true,
        }),
        new TextControlModel('Filled', 'ООО «Северный лес»', { label: 'Заполнена' }),
        touched(
          new TextControlModel('Invalid', '40702810300000', { label: 'Расчетный счет', regexp: '\\d{20}' }),
        ),
        new TextControlModel('Readonly', '044525225', { label: 'Только для чтения', readonly: true }),
        new TextControlModel('Disabled', '044525225', { label: 'Недоступна', disabled: true }),
      ],
    },
    {
      title: 'Телефон, дата, число',
      models: [
        new PhoneControlModel('Phone', null, { label: 'Телефон' }),
        new PhoneControlModel('StoredPhone', '89161234567', { label: 'Телефон из анкеты' }),
        new TextControlModel('Date', null, {
          label: 'Дата',
          vnMask: { mask: '99.99.9999' },
          inputMode: 'numeric',
        }),
        new NumberControlModel('Number', null, { label: 'Количество листов', maxValue: 10 }),
      ],
    },
    {
      title: 'Сумма',
      models: [
        new AmountControlModel('Amount', null, { label: 'Сумма', currency: 'RUB', required: true }),
        new AmountControlModel('Over', 1500, {
          label: 'Больше остатка',
          currency: 'RUB',
          maxAmount: 1000,
          maxValueWarning: 'Недостаточно средств на счете.',
        }),
        new AmountControlModel('ReadonlyAmount', 48200, {
          label: 'Только для чтения',
          currency: 'USD',
          readonly: true,
        }),
      ],
    },
  ];
  protected readonly password = new TextControlModel('Password', 'vasilek1', {
    label: 'Пароль',
    inputType: 'password',
  });
  protected readonly search = new TextControlModel('Search', null, {
    placeholder: 'Слово или фраза для поиска',
  });
  protected readonly name = new TextControlModel('Name', 'Аренда офиса', {
    label: 'Название шаблона',
    required: true,
  });
  /**
   * Takes the model's own Control and not a copy, so typing in the field changes the value and
   * validity of this group. The name model has to be declared first, because initialisers run in
   * order.
   */
  protected readonly nameForm = new FormGroup({ Name: this.name.Control });
  /**
   * The row options bound the height and maxLength bounds the text: the sample uses 34 of its 210
   * characters.
   */
  protected readonly purpose = new TextAreaControlModel('Purpose', 'Оплата по счету № 17 от 20.12.2026', {
    label: 'Назначение платежа',
    minRows: 2,
    maxRows: 5,
    maxLength: 210,
  });
  /**
   * The value is null while the fixed part comes in through the options, so the two are separate
   * inputs to the model.
   */
  protected readonly prefilled = new TextAreaPrefillControlModel('Prefilled', null, {
    label: 'Платеж за третье лицо',
    prefillPart: '7707083893//ООО «Ромашка»//',
  });
  protected readonly letter = new TextAreaControlModel('Letter', letter, { label: 'Письмо в банк' });
  /**
   * LongForm is declared further down, which works because this line runs when the section is
   * created, after the whole module has been evaluated. Using the class at the top level above its
   * declaration would throw.
   */
  protected readonly form = new LongForm();

  constructor() {
    // Creating the form doesn't call initialize in this code, so it is called here, with the
    // option that asks for the control counter.
    this.form.initialize({ useControlCounter: true });
  }
}

/** As long as the longest forms of the app. */
class LongForm extends FormManagerBase<void> {
  /**
   * Gives Field0 to Field39, labelled from 1 to 40, so Field0 carries the label 'Поле 1'. The test
   * index < 5 makes the first five required, labels 1 to 5. Each call builds new models, so a
   * second call returns other objects than those already in the form.
   */
  override getControls(): ControlModel[] {
    return Array.from(
      { length: 40 },
      (_, index) =>
        new TextControlModel(`Field${index}`, null, { label: `Поле ${index + 1}`, required: index < 5 }),
    );
  }
}
