/*
 * Groups operations by calendar day and regroups them when the filter changes. The groups live in
 * a signal, so templates that read the getters follow along.
 */
import { signal } from '@angular/core';
import { DateUtils, toNumber } from '@/core/utilities';
import { getDepositOperationTitle } from '@/products';
import { NsoOperationFilterModel } from './nso-operation-filter-model';
import type { NsoOperationModel } from './nso-operation-model';

export interface OperationPoint {
  readonly Date?: Date;
  readonly Type: string;
  readonly Title: string;
  readonly Amount: number;
}

/** The operations of one day. */
export interface OperationGroup {
  /** The time at which the day begins. */
  readonly Key: number;
  readonly Caption: string;
  readonly Operations: readonly OperationPoint[];
  /** The group is unfolded. */
  readonly IsActive: boolean;
}

/** The operations under an account's minimum balance that pass the filter, by day, the newest first. */
export class AccountOperationGroups {
  readonly FilterModel = new NsoOperationFilterModel();

  private readonly groups = signal<readonly OperationGroup[]>([]);

  constructor(
    operations: readonly NsoOperationModel[],
    readonly Currency: string,
  ) {
    this.groups.set(groupByDay(operations));
    // Filters the full list given to the constructor, not the groups on show, so a reset brings
    // everything back.
    this.FilterModel.OnChange().subscribe((type) =>
      this.groups.set(groupByDay(operations.filter((operation) => isOfType(operation, type)))),
    );
  }

  get OperationGroups(): readonly OperationGroup[] {
    return this.groups();
  }

  get IsEmpty(): boolean {
    return this.groups().length === 0;
  }

  get IsSingleGroup(): boolean {
    return this.groups().length === 1;
  }
}

/**
 * A type of 0 lets everything pass. Records hold either a code or its title, so both are compared:
 * 3 matches '3' and 'Выплата процентов'.
 */
function isOfType({ Type }: NsoOperationModel, type: number): boolean {
  return !type || Type === `${type}` || Type === getDepositOperationTitle(type);
}

function groupByDay(operations: readonly NsoOperationModel[]): OperationGroup[] {
  // Works on a copy, as setHours would change the operation's own date. Operations without a date
  // share the key 0, which sorts after later days and gets no caption.
  const dayOf = ({ Date: date }: NsoOperationModel) => (date ? new Date(date).setHours(0, 0, 0, 0) : 0);
  const days = [...new Set(operations.map(dayOf))].sort((one, other) => other - one);
  return days.map((day, index) => ({
    Key: day,
    Caption: day ? DateUtils.toRelativeDayTitle(new Date(day)) : '',
    IsActive: index === 0,
    Operations: operations
      .filter((operation) => dayOf(operation) === day)
      .map(({ Date, Type, Amount }) => ({ Date, Type, Title: Type, Amount: toNumber(Amount) })),
  }));
}
