import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map, of } from 'rxjs';
import { ifItComes } from '@/core/utilities';
import { ProductService } from '@/products';
import { DictionaryItem, DictionaryService, DictionaryType, UserService } from '@/user';
import { SalaryProjectService } from '../salary-project-service';
import { SalaryProjectSettings } from '../salary-project-settings';
import { PayrollFormModel } from './payroll-form-model';
import { SalaryFormManagerBase } from './salary-form-manager-base';

/** Gives the form of a payroll what it needs from the bank. */
@Injectable({ providedIn: 'root' })
export class SalaryPayrollFormManager extends SalaryFormManagerBase<PayrollFormModel> {
  private readonly service = inject(SalaryProjectService);
  private readonly productService = inject(ProductService);
  private readonly userService = inject(UserService);
  private readonly dictionaryService = inject(DictionaryService);

  protected override fillModel(form: PayrollFormModel): Observable<PayrollFormModel> {
    return forkJoin({
      accounts: this.productService.getAccountList(),
      receivers: ifItComes(this.service.getAccount()),
      hasContract: this.userService
        .getOrganization()
        .pipe(map(({ PaymentContractNumber }) => !!PaymentContractNumber)),
      userName: ifItComes(this.userService.getUser()).pipe(map((user) => user?.getFullName() ?? '')),
      revenueTypes: this.getCodes(DictionaryType.revenue_type_code),
      codes2Ndfl: this.getCodes(DictionaryType.codes_2ndfl),
    }).pipe(
      map((setup) => {
        form.initialize(setup);
        return form;
      }),
    );
  }

  private getCodes(type: DictionaryType): Observable<DictionaryItem[]> {
    return SalaryProjectSettings.Instance.BasicOptions.UseDictionary
      ? this.dictionaryService.getDictionary(type)
      : of([]);
  }
}
