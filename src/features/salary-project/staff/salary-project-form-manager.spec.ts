import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import {
  AbstractConfirmationManager,
  DocumentFormModelBase,
  DocumentModelBase,
  HistoryBaseService,
  SignDocumentService,
} from '@/documents';
import { TestRequests, provideTestPhone, provideTestPresence } from '@/testing';
import { SalaryProjectFormManager, StaffFormOptions } from './salary-project-form-manager';

class StaffForm extends DocumentFormModelBase {
  offered: string[] = [];

  override initialize({ employees }: StaffFormOptions): void {
    this.offered = employees.map(({ Id }) => Id);
  }

  protected override getControls() {
    return [];
  }

  protected override updateModel(): void {}
}

it.each([
  ['B', ['2']],
  [undefined, ['1', '2']],
])('offers a form of the project %s the employees %j', async (projectCode, ids) => {
  const requests = new TestRequests(() => ({
    salaryEmployeesItem: [
      { id: 1, projectCode: 'A' },
      { id: 2, projectCode: 'B' },
    ],
  }));
  const unused = [AbstractConfirmationManager, HistoryBaseService, SignDocumentService];
  TestBed.configureTestingModule({
    providers: [
      requests.providers,
      provideTestPhone({}),
      provideTestPresence(),
      unused.map((provide) => ({ provide, useValue: {} })),
    ],
  });
  const form = new StaffForm('salary_reg_dismissal', 'qorsaul', () => new DocumentModelBase());
  await firstValueFrom(TestBed.inject(SalaryProjectFormManager).initialize(form, { projectCode }));
  expect(form.offered).toEqual(ids);
});
