import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { RoutingStateService } from '@/core/navigation';
import type { PayrollLineModel } from './models/payroll-line-model';

const section = '/cabinet/salary-project';

export const salaryUrls = {
  details: `${section}/details`,
  connect: `${section}/create`,
  history: `${section}/history`,
  employees: `${section}/employees`,
  employee: (id?: string) => `${section}/employees/edit${id ? `?id=${encodeURIComponent(id)}` : ''}`,
  newPayroll: `${section}/create-payroll`,
  copy: (id: string) => `${section}/create-payroll/${encodeURIComponent(id)}`,
  update: (id: string) => `${section}/update-payroll/${encodeURIComponent(id)}`,
  info: (id: string) => `${section}/payroll-info/${encodeURIComponent(id)}`,
  success: (id: string) => `${section}/create-payroll-success/${encodeURIComponent(id)}`,
} as const;

/** What the editing page is told as it opens. It travels with the navigation, so no later payroll finds it. */
export interface PayrollOpening {
  /** The employees ticked in the list. */
  readonly employees?: readonly PayrollLineModel[];
  /** The bank made the payroll of a file a moment ago. */
  readonly justImported?: boolean;
}

/** The ways between the section's pages. Back never leads into a form that has done its work. */
@Injectable({ providedIn: 'root' })
export class SalaryNavigation {
  private readonly navigation = inject(NavController);
  private readonly routingState = inject(RoutingStateService);

  open(url: string, queryParams?: object): void {
    void this.navigation.navigateForward(url, queryParams && { queryParams });
  }

  openPayrollFor(employees: readonly PayrollLineModel[]): void {
    const info: PayrollOpening = { employees };
    void this.navigation.navigateForward(salaryUrls.newPayroll, { info });
  }

  /** Opens a page in the place of the current one. */
  replaceWith(url: string, info?: PayrollOpening): void {
    void this.routingState.replaceWith(url, { info });
  }

  /** Goes back to a page that the user came through, or opens it in the place of the current one. */
  returnTo(url: string): void {
    void this.routingState.returnTo(url);
  }
}
