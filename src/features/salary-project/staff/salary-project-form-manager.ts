import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import type { DocumentFormModelBase, DocumentFormParams } from '@/documents';
import type { FormOptions } from '@/ui/forms';
import { SalaryFormManagerBase } from '../editing/salary-form-manager-base';
import { SalaryEmployeeModel } from './salary-employee-model';
import { SalaryStaffService } from './salary-staff-service';

export interface StaffFormParams extends DocumentFormParams {
  /** Only the employees of this project are offered. */
  projectCode?: string;
}

export interface StaffFormOptions extends FormOptions, StaffFormParams {
  employees: readonly SalaryEmployeeModel[];
}

/** Fills the form of a salary document that is about people of the personnel records: it gets `StaffFormOptions`. */
@Injectable({ providedIn: 'root' })
export class SalaryProjectFormManager extends SalaryFormManagerBase<DocumentFormModelBase, StaffFormParams> {
  private readonly staffService = inject(SalaryStaffService);

  protected override fillModel(
    form: DocumentFormModelBase,
    params: StaffFormParams,
  ): Observable<DocumentFormModelBase> {
    return this.staffService.getEmployees().pipe(
      map((all) => {
        const employees = all.filter(
          ({ ProjectCode }) => !params.projectCode || ProjectCode === params.projectCode,
        );
        const options: StaffFormOptions = { ...params, employees };
        form.initialize(options);
        return form;
      }),
    );
  }
}
