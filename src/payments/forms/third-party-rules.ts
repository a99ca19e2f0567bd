import { ContragentFormModelBase } from '@/documents';
import type { TextOptions } from '@/ui/forms';

interface Requisites {
  readonly inn: TextOptions;
  readonly kpp: TextOptions;
}

const notZeros = '(?!0+$)';
const personKpp: TextOptions = {
  regexp: '0',
  required: false,
  hint: 'КПП должен принимать значение "0" или быть пустым',
};

/**
 * What the payer's status says about the INN and KPP of those for whom a company pays. Any other is `another`, also "01":
 * with it companies and sole traders pay the single tax.
 */
export const BudgetInnKppRules: Readonly<Record<string, Requisites | undefined>> & { another: Requisites } = {
  // A sole trader
  '09': {
    inn: { regexp: `${notZeros}\\d{12}`, hint: 'ИНН должен состоять из 12 цифр' },
    kpp: personKpp,
  },
  // A person, who may have no INN
  '13': {
    inn: {
      regexp: `(${notZeros}\\d{12}|0)`,
      hint: 'ИНН должен состоять из 12 цифр, либо принимать значение "0"',
    },
    kpp: personKpp,
  },
  another: {
    inn: { regexp: `${notZeros}(\\d{5}|\\d{10}|\\d{12})` },
    kpp: { hint: 'КПП должен состоять из 9 цифр, либо принимать значение "0"' },
  },
};

/** The INN of the third party; without a status any will do. */
export function thirdPartyInnOptions(stat?: string | null): TextOptions {
  return ContragentFormModelBase.getInnControlOptions(
    { label: 'ИНН третьего лица', ...(stat && ruleOf(stat).inn) },
    true,
  );
}

/** The KPP that goes with the INN: people have none. */
export function thirdPartyKppOptions(stat?: string | null, inn?: string | null): TextOptions {
  return ContragentFormModelBase.getKppControlOptions({
    label: 'КПП третьего лица',
    required: inn?.length !== 12,
    ...(stat && ruleOf(stat).kpp),
  });
}

function ruleOf(stat: string): Requisites {
  return BudgetInnKppRules[stat] ?? BudgetInnKppRules.another;
}
