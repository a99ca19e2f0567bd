import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { DataService } from '@/user';
import { SalaryProjectService } from '../salary-project-service';
import { SalaryProjectSettings } from '../salary-project-settings';
import { SalaryEmployeeModel } from './salary-employee-model';

/** The company's personnel records. They are read anew once an employee has been saved or deleted. */
@Injectable({ providedIn: 'root' })
export class SalaryStaffService {
  private readonly service = inject(SalaryProjectService);
  private readonly dataService = inject(DataService);

  getEmployees(): Observable<SalaryEmployeeModel[]> {
    return this.dataService.runCached({ key: SalaryProjectService.SALARY_PROJECT_EMPLOYEES_KEY }, () =>
      this.service
        .getList(SalaryProjectSettings.Instance.EndPoints.GetEmployees, 'salaryEmployeesItem')
        .pipe(map((records) => records.map((record) => new SalaryEmployeeModel(record)))),
    );
  }
}
