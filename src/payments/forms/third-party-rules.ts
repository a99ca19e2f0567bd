import { ContragentFormModelBase } from '@/documents';
import type { TextOptions } from '@/ui/forms';

interface Requisites {
  readonly inn: TextOptions;
  readonly kpp: TextOptions;
}

const notZeros = '(?!0+$)';

const person: Requisites = {
  inn: { regexp: `${notZeros}\\d{12}`, hint: 'ИНН должен состоять из 12 цифр' },
  kpp: { regexp: '0', required: false, hint: 'КПП должен принимать значение "0" или быть пустым' },
};

/** What the payer's status says about the INN and KPP of those for whom a company pays; any other is `another`. */
export const BudgetInnKppRules: Readonly<Record<string, Requisites | undefined>> & { another: Requisites } = {
  // A company
  '01': {
    inn: {
      regexp: `${notZeros}(\\d{5}|\\d{10})`,
      hint: 'ИНН должен состоять из 10 цифр, или 5 цифр для КИО',
    },
    kpp: { regexp: '(?!00)\\d{9}', required: true },
  },
  '13': {
    inn: {
      regexp: `(${notZeros}\\d{12}|0)`,
      hint: 'ИНН должен состоять из 12 цифр, либо принимать значение "0"',
    },
    kpp: person.kpp,
  },
  another: person,
};

/** The INN of the third party; without a status any will do. */
export function thirdPartyInnOptions(stat?: string | null): TextOptions {
  return ContragentFormModelBase.getInnControlOptions(
    { label: 'ИНН третьего лица', ...(stat && (BudgetInnKppRules[stat] ?? BudgetInnKppRules.another).inn) },
    true,
  );
}

export function thirdPartyKppOptions(stat?: string | null): TextOptions {
  return ContragentFormModelBase.getKppControlOptions({
    label: 'КПП третьего лица',
    required: true,
    ...(stat && (BudgetInnKppRules[stat] ?? BudgetInnKppRules.another).kpp),
  });
}
