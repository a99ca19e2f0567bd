/*
 * Reads the answer about related companies and people into one object: totals for the group, its
 * finances, and a list of relations. `readRelation` gives each item the fields all kinds share and
 * then adds those of its own kind. The inferred result is also the type of the model's
 * `Relations`, so a key changed here changes it there.
 */
import { FinanceIndicator, readIndicators } from './finances';
import { ReportPart } from './report-part';

export type ContragentRelationKind = 'Normal' | 'NotRegistered' | 'Foreign' | 'Fl';

/**
 * Looked up by `numberText`, so 4 and "4" find the same kind.
 */
const kinds: Readonly<Record<string, ContragentRelationKind | undefined>> = {
  1: 'Normal',
  2: 'NotRegistered',
  3: 'Foreign',
  4: 'Fl',
};

/**
 * The codes are powers of two, but they are matched whole, not as bits: 3 isn't 1 and 2 together,
 * it falls to "Другое".
 */
const captions: Readonly<Record<string, string | undefined>> = {
  1: 'Учредители',
  2: 'Учрежденные',
  4: 'Компании с общим учредителем',
  8: 'Компании руководителя',
  16: 'Учредители учредителей',
  32: 'Внучатые организации',
};

/** The companies and people that are tied to a counterparty, and how they do together. */
export function readRelations(answer: ReportPart) {
  const group = answer.part('GroupInfo');
  const finance = group.part('FinanceInfo');
  // Only the change is read, so these indicators have a percent and no amount. Without a record
  // under the key the result is unset.
  const change = (key: string, title: string) =>
    finance.section(key, (figure) => new FinanceIndicator(title, undefined, figure.amount('Dynamic')));
  const titles = { Revenue: 'Выручка', Profit: 'Прибыль', Assets: 'Активы', Balance: 'Остаток' };
  // Figures without data are filtered out, so `Finances` may be shorter than `titles`. `Items` is
  // an empty list when the answer has no relations.
  return {
    Count: answer.numberText('Count'),
    InspectionsCount: group.numberText('InspectionsCount'),
    LicenceCount: group.numberText('LicenceCount'),
    Finances: readIndicators(finance, titles).filter(({ IsEmpty }) => !IsEmpty),
    Capital: change('Capital', 'Уровень капитала'),
    Debt: change('Debt', 'Долговая нагрузка'),
    Items: answer.items('Relations', readRelation) ?? [],
  };
}

/**
 * Spreading `false` adds no keys, so at most one of the three conditional spreads contributes. An
 * unknown kind leaves `Type` unset and, like "Fl", has just the common fields.
 */
function readRelation(relation: ReportPart) {
  const related = relation.part('Contragent');
  const Type = kinds[relation.numberText('Type') ?? ''];
  return {
    Type,
    RelationType: captions[related.numberText('RelationType') ?? ''] ?? 'Другое',
    ...related.texts('Name', 'Inn'),
    IsVisible: true,
    ...(Type === 'Normal' && readCompany(related)),
    ...(Type === 'NotRegistered' && related.texts('Ogrn')),
    ...(Type === 'Foreign' && {
      ...related.texts('Ogrn', 'CountryName', 'Address', 'RegNumber'),
      RegDate: related.longDateText('RegDate'),
    }),
  };
}

/**
 * Only the first leader is named. The status caption is unset without an `ActivityStatus` record,
 * but a record that lacks `Status` reads as "Не действует".
 */
function readCompany(company: ReportPart) {
  const checks = company.part('RegistryChecks');
  return {
    ...company.texts('Address', 'Ogrn'),
    MainOkvedName: company.part('MainOkved').text('Name'),
    LeaderName: company.items('Leaderships', (leader) => leader.text('FullName'))?.at(0),
    RegDate: company.longDateText('RegDate'),
    FounderList: company.items('Founders', (founder) => ({
      name: founder.text('FullName'),
      amount: founder.numberText('Amount'),
    })),
    ShareCapitalAmount: company.numberText('ShareCapitalAmount'),
    StatusCaption: company.section('ActivityStatus', (status) =>
      status.optionalFlag('Status') ? 'Действует' : 'Не действует',
    ),
    InspectionsCount: checks.numberText('InspectionsCount'),
    LicensesCount: checks.numberText('LicensesCount'),
  };
}
