import { Component, computed, input } from '@angular/core';

const legalForms: readonly [RegExp, string][] = [
  [/ип индивидуальный {1,2}предприниматель|индивидуальный {1,2}предприниматель( ип(?![а-яё]))?/gi, 'ИП'],
  [/общество с ограниченной ответственностью/gi, 'ООО'],
  [/акционерное общество/gi, 'АО'],
];

/** A company's name with its legal form abbreviated: ООО "Ромашка". */
export function shortenLegalForm(name: string): string {
  return legalForms.reduce((text, [form, short]) => text.replace(form, short), name);
}

/** A company's name as people type it: Ромашка. */
export function toSpokenName(name: string): string {
  const [, quoted] = /["«„“](.+)["»“”]/.exec(name) ?? [];
  return quoted ?? shortenLegalForm(name).replace(/^(ООО|ИП|[ЗНОП]?АО)\s+/i, '');
}

/** Writes a company's name into its element, the legal form abbreviated. */
@Component({
  selector: '[contragentNameFormat]',
  template: `{{ name() }}`,
})
export class ContragentNameFormatDirective {
  readonly contragentNameFormat = input.required<string | null | undefined>();

  protected readonly name = computed(() => shortenLegalForm(this.contragentNameFormat() ?? ''));
}
