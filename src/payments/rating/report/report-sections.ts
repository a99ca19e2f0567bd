/*
 * Maps the raw report to the sections of the full model. `readSections` goes through the report
 * once and hands the entries of the longer lists to the small readers below it. Where a section is
 * absent its key stays unset, so a reader of the result can tell "not reported" from "reported and
 * empty". The inferred return type is the type of the model's `Report`.
 */
import { readFinances } from './finances';
import { ReportPart } from './report-part';

export type ContragentRecommendationType = 'Good' | 'Normal' | 'Bad';

/**
 * Codes 2 and 4 share a type; a code outside the table leaves it unset.
 */
const recommendationTypes: Readonly<Record<string, ContragentRecommendationType | undefined>> = {
  1: 'Good',
  2: 'Normal',
  3: 'Bad',
  4: 'Normal',
};

/** What a full report says beyond the rating. A section that it lacks is unset. */
export function readSections(report: ReportPart) {
  // Read before the result is built because the share capital depends on it. Without a list of
  // founders the capital is unset even if the report names one; with founders but no amount it is
  // 0.
  const Founders = report.items('Founders', (founder) => ({
    ...readPerson(founder),
    Amount: founder.amount('Amount'),
  }));
  // The requisites are spread, so their fields stand at the top level beside the sections; an
  // absent record adds none of them. `Okved` depends on its main activity: without `Main` the
  // other ones are dropped too. `Recommendations` come from inside the `Rating` record, not from
  // the top level.
  return {
    ...report.section('Requisites', (requisites) => ({
      TotalName: requisites.part('Name').text('Full'),
      ...requisites.texts('Ogrn', 'PfrNumber', 'FssNumber', 'Address', 'IfnsCode'),
    })),
    RegistrationDate: report.section('Registration', (registration) => registration.dateText('Date')),
    Leaderships: report.items('Leaderships', (leader) => ({
      ...readPerson(leader),
      ...leader.texts('Position'),
    })),
    ActivityStatus: report.section('ActivityStatus', (status) => ({
      Status: status.optionalFlag('Status'),
      Caption: status.text('Text'),
    })),
    Founders,
    ShareCapitalAmount: Founders && (report.amount('ShareCapitalAmount') ?? 0),
    Licenses: report.items('Licenses', (licence) => ({
      Date: licence.dateText('Date'),
      OrgName: licence.text('LicOrgName'),
      Number: licence.text('Number'),
    })),
    Inspections: asItems(report.items('StateInspections', readInspection)),
    Okved: report.part('Okved').section('Main', (main) => ({
      Main: main.texts('Code', 'Name'),
      Others: report.part('Okved').items('Other', (other) => other.texts('Code', 'Name')),
    })),
    Finances: report.section('Finance', readFinances),
    Contracts: report.section('StateContracts', (contracts) => ({
      Count: contracts.numberText('Count'),
      Amount: contracts.amount('Amount'),
      Items: contracts.items('Contracts', readContract),
    })),
    ExecutoryMessages: report.section('ExecutoryMessages', (cases) => ({
      Count: cases.numberText('Count'),
      NotFinishedCount: cases.numberText('NotFinishedCount'),
      NotFinishedSum: cases.amount('NotFinishedSum'),
      Items: cases.items('Messages', readCase),
    })),
    Debts: report.section('OrganizationMessages', (debts) => ({
      Count: debts.numberText('Count'),
      Items: debts.items('Messages', readDebt),
    })),
    Recommendations: asItems(report.part('Rating').items('Recommendations', readRecommendation)),
  };
}

/**
 * An empty list is truthy, so `[]` gives `{ Items: [] }` and only an absent list gives nothing.
 */
function asItems<T>(Items?: T[]): { Items: T[] } | undefined {
  return Items && { Items };
}

/**
 * Shared by founders and leaders, who add their own fields. `MassDirectorAndFounder` has three
 * states: true, false, and unset when the report doesn't say.
 */
function readPerson(person: ReportPart) {
  return {
    ...person.texts('FullName', 'Inn'),
    MassDirectorAndFounder: person.optionalFlag('MassDirectorAndFounder'),
  };
}

/**
 * An inspection that doesn't say whether it was planned is captioned "Неплановая".
 */
function readInspection(inspection: ReportPart) {
  return {
    ...inspection.texts('OrgName', 'Address', 'Auditor', 'Inn', 'Ogrn', 'Reason', 'Duration'),
    IsPlanned: inspection.optionalFlag('IsPlanned') ? 'Плановая' : 'Неплановая',
    StartDate: inspection.dateText('StartDate'),
    IsVisible: true,
  };
}

/**
 * `PerformanceDate` is passed on as the text that was sent, while `Date` is formatted as
 * "05.03.2021".
 */
function readContract(contract: ReportPart) {
  return {
    ...contract.texts('Inn', 'Name', 'Number', 'PerformanceDate', 'PlacementMethod', 'SubjectContract'),
    Amount: contract.amount('Amount'),
    Date: contract.dateText('Date'),
    StatusCaption: contract.text('Stage'),
    IsVisible: true,
  };
}

/**
 * `Number` and `Sum` are renamed to `CaseNumber` and `Amount`. A case without `IsFinished` counts
 * as not finished.
 */
function readCase(message: ReportPart) {
  return {
    ...message.texts('Debtor', 'Info', 'Subject'),
    CaseNumber: message.text('Number'),
    Amount: message.amount('Sum'),
    StatusCaption: message.optionalFlag('IsFinished') ? 'Окончено' : 'Не окончено',
    IsVisible: true,
  };
}

/**
 * `Info` becomes the `Subject` here, whereas `readCase` keeps both under their own names.
 */
function readDebt(message: ReportPart) {
  return {
    ...message.texts('Type', 'Debtor', 'Message', 'Number'),
    Subject: message.text('Info'),
    IsVisible: true,
  };
}

/**
 * The service's `Recommendation` text becomes `Message`, and its `Result` the caption. `Type` goes
 * through `numberText`, so 3 and "3" both give "Bad".
 */
function readRecommendation(recommendation: ReportPart) {
  return {
    Name: recommendation.text('Name'),
    Message: recommendation.text('Recommendation'),
    StatusCaption: recommendation.text('Result'),
    Type: recommendationTypes[recommendation.numberText('Type') ?? ''],
    IsVisible: true,
  };
}
