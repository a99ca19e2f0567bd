/*
 * Describes the programs for opening an account and sorts them into titled groups for the user to
 * choose from. `groupPrograms` wraps each bank record in an item and then places the items by
 * currency code. An item also carries state that changes later: `AccountProductsService` switches
 * its `Loading` signal and stores the identity of the saved request in it.
 */
import { signal } from '@angular/core';
import { ServerModel } from '@/core/utilities';
import type { DocumentIdentity } from '@/documents';
import { isMetalCode } from '../metals';

/** Terms on which the bank opens an account. */
export class DepositProgramModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Code = this.sent.text('code');
  readonly Caption = this.sent.text('caption');
  readonly Description = this.sent.text('description');
  readonly DescriptionRef = this.sent.text('descriptionRef');
  readonly CurrCode = this.sent.text('currCode');
  readonly CurrIsoCode = this.sent.text('currIsoCode');
  readonly ValidDay = this.sent.text('validDay');
  readonly PercentValue = this.sent.text('percentValue');
}

/**
 * Two codes share the class `pt`; a code that is not listed here is used as the class name itself.
 */
const metalClasses: Readonly<Record<string, string | undefined>> = { A76: 'pt', A99: 'pt', A98: 'au' };

/** A program as the user chooses it, with the request that came of it. */
export class AccountProgramItem {
  readonly Id: string;
  readonly Title: string;
  readonly Currency: string;
  readonly CssClass: string;
  readonly Percent: string;

  /** Its request is being sent or confirmed. */
  readonly Loading = signal(false);
  /**
   * Empty until the request has been saved; until then `DocId` is undefined and `confirmDocument`
   * ends without a value.
   */
  DocIdentity?: DocumentIdentity;

  constructor({ Id, Caption, CurrIsoCode, PercentValue }: DepositProgramModel) {
    this.Id = Id;
    this.Title = Caption;
    this.Currency = CurrIsoCode;
    this.CssClass = metalClasses[CurrIsoCode] ?? CurrIsoCode;
    this.Percent = PercentValue;
  }

  get DocId(): string | undefined {
    return this.DocIdentity?.Id;
  }
}

export interface AccountProgramGroup {
  readonly Title: string;
  readonly Items: readonly AccountProgramItem[];
}

/**
 * The order here is the order of the groups. The currency pattern is not anchored and also matches
 * inside a longer code, whereas the short metal names must match as a whole, so "AUD" does not
 * pass as "au".
 */
const kinds = [
  { Title: 'Валютный', takes: (code: string) => /RUR|RUB|USD|EUR|UAH/i.test(code) },
  { Title: 'Металлический', takes: (code: string) => isMetalCode(code) || /^(au|ag|pt)$/i.test(code) },
];

/** Programs in other currencies are not offered. */
export function groupPrograms(programs: readonly DepositProgramModel[]): AccountProgramGroup[] {
  // Items are made anew on each call, so `Loading` and `DocIdentity` start empty in every new
  // grouping.
  const items = programs.map((program) => new AccountProgramItem(program));
  return kinds
    .map(({ Title, takes }) => ({ Title, Items: items.filter(({ Currency }) => takes(Currency)) }))
    .filter(({ Items }) => Items.length);
}
