/*
 * Shows text fields in their less common settings, mostly input masks. The class holds nothing but
 * models and one flag: each model carries its starting value and options, and the controls do the
 * rest. The separate fields are there for the template to place one by one, while the mask
 * examples are grouped into a family of the shape that FieldSamples takes.
 */
import { Component, signal } from '@angular/core';
import { TextControlComponent, TextControlModel } from '@/ui/forms';
import { CardMaskNumberDirective, SlideLabelTextControlComponent, TitleTextModel } from '@/ui/forms/extras';
import { Sample, SectionPage } from '@/ui/showcase';
import { FieldSamples, touched } from './field-samples';
import type { FieldFamily } from './field-samples';

/** Text fields with a sliding label, and the rarer options of masks. */
@Component({
  selector: 'vn-field-variants-section',
  imports: [
    CardMaskNumberDirective,
    FieldSamples,
    Sample,
    SectionPage,
    SlideLabelTextControlComponent,
    TextControlComponent,
  ],
  templateUrl: './field-variants.html',
})
export class FieldVariantsSection {
  protected readonly name = new TextControlModel('Name', null, {
    label: 'Получатель',
    placeholder: 'ООО «Северный лес»',
  });
  protected readonly password = new TextControlModel('Password', 'vasilek1', {
    label: 'Пароль',
    inputType: 'password',
  });
  /**
   * The mask has room for 16 digits in groups of four, with spaces between the groups.
   */
  protected readonly card = new TextControlModel('Card', null, {
    label: 'Номер карты',
    inputType: 'card',
    vnMask: { mask: '9999 9999 9999 9999', unMask: true },
  });
  /**
   * The first `readonly` is the TypeScript modifier and the second is the name of the field.
   */
  protected readonly readonly = new TextControlModel('Readonly', '044525225', {
    label: 'Только для чтения',
    readonly: true,
  });
  protected readonly tooltip = new TitleTextModel('Получатель', 'Как в учредительных документах.');
  protected readonly showsTooltip = signal(false);
  protected readonly borderless = new TextControlModel('Borderless', 'Аренда офиса', { label: 'Без рамки' });

  /**
   * FieldSamples tracks families by title and models by `Name`, so both must stay unique within
   * their list. The first model holds 4 characters under a mask of 9 places and is marked as
   * touched, so that any message it has shows at once. `touched` returns the model it was given,
   * which is why it can wrap an element in place.
   */
  protected readonly families: FieldFamily[] = [
    {
      title: 'Маски',
      models: [
        touched(
          new TextControlModel('Whole', '7707', {
            label: 'Только целиком',
            vnMask: { mask: '999999999', emitOnComplete: true },
          }),
        ),
        new TextControlModel('Printed', null, {
          label: 'С готовым началом',
          vnMask: { mask: 'RU-9999-9999', printMask: 'RU-' },
        }),
        new TextControlModel('Bare', null, {
          label: 'Без разделителей после ввода',
          vnMask: { mask: '99/99/9999', clearOnBlur: true },
        }),
        new TextControlModel('Own', null, {
          label: 'Свои знаки: 0–9 и A–F',
          vnMask: { mask: 'hh:hh:hh', rules: { h: /[\da-f]/i } },
        }),
        new TextControlModel('Off', null, {
          label: 'Маска выключена',
          vnMask: { mask: '9999', enabled: false },
        }),
        new TextControlModel('Starred', 'buhgalter2026', {
          label: 'Скрыто звездочками',
          blurTextMask: { enabled: true },
        }),
      ],
    },
  ];
}
