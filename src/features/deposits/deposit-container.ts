import { Injectable, inject, linkedSignal } from '@angular/core';
import { DataService } from '@/user';
import type { PercentPaymentType } from './catalogue/deposit-program';
import type { DepositProgramFilter } from './catalogue/deposit-program-filter';

/** What the user wants to place, and for how many days. */
export interface SelectedParams {
  readonly Amount: number;
  readonly Term: number;
  readonly PercentType?: PercentPaymentType;
}

/** What the list of programs hands to the pages that it opens. It is gone with the company. */
@Injectable({ providedIn: 'root' })
export class DepositContainer {
  private readonly dataService = inject(DataService);

  readonly filterModel = this.ofCompany<DepositProgramFilter>();
  private readonly formValue = this.ofCompany<SelectedParams>();

  setFormValue(value: SelectedParams): void {
    this.formValue.set(value);
  }

  /** Gives the value once, so that it never reaches the form of another program. */
  takeFormValue(): SelectedParams | undefined {
    const value = this.formValue();
    this.formValue.set(undefined);
    return value;
  }

  private ofCompany<Value>() {
    return linkedSignal<unknown, Value | undefined>({
      source: () => this.dataService.getPersonalKey(),
      computation: () => undefined,
    });
  }
}
