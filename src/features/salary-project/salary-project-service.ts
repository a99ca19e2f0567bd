import { Injectable, inject } from '@angular/core';
import { Observable, finalize, map, of, throwIfEmpty } from 'rxjs';
import { ContentType, ErrorModel, confirmAtBank, ifNotFound, readData, requestService } from '@/core/http';
import { ServerRecord, asRecords } from '@/core/utilities';
import { HistoryService, createRequestFilter } from '@/history';
import { AccountModel, AccountSubType, ProductService } from '@/products';
import { DateRange } from '@/ui/forms';
import { CacheType, DataService } from '@/user';
import { PayrollDocumentModel, payrollIdentity } from './models/payroll-document-model';
import { PayrollLineModel } from './models/payroll-line-model';
import { SalaryContractModel } from './models/salary-contract-model';
import { splitFullName } from './models/salary-line-model-base';
import { SalaryProjectAccountModel } from './models/salary-project-account-model';
import { SalaryProjectSettings } from './salary-project-settings';

/** The format of a bookkeeping program's file. */
export type ImportKind = '1c' | 'txt';

/** What the salary project asks of the bank. */
@Injectable({ providedIn: 'root' })
export class SalaryProjectService {
  static readonly SALARY_PROJECT_CONTRACTS_LIST_KEY = 'SALARY_PROJECT_CONTRACTS_LIST_KEY';
  static readonly SALARY_PROJECT_ACCOUNTS_KEY = 'SALARY_PROJECT_ACCOUNTS_KEY';
  static readonly SALARY_PROJECT_EMPLOYEES_KEY = 'SALARY_PROJECT_EMPLOYEES_KEY';

  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly historyService = inject(HistoryService);
  private readonly productService = inject(ProductService);

  /** A payroll may have been saved, signed, sent, recalled or deleted, or the bank has finished with one. */
  readonly NeedToRefreshPayrolls = this.historyService.onDocumentListChange();
  readonly NeedToRefreshEmployees = this.dataService.onDataChange(
    SalaryProjectService.SALARY_PROJECT_EMPLOYEES_KEY,
  );

  private get endpoints() {
    return SalaryProjectSettings.Instance.EndPoints;
  }

  /** None where the bank doesn't tell of contracts. */
  getContracts(): Observable<SalaryContractModel[]> {
    const url = this.endpoints.GetContracts;
    const load = () =>
      this.getList(url, 'salaryContractsItem').pipe(
        map((records) => records.map((record) => new SalaryContractModel(record))),
      );
    return url
      ? this.dataService.runCached({ key: SalaryProjectService.SALARY_PROJECT_CONTRACTS_LIST_KEY }, load)
      : of([]);
  }

  /** The salary accounts of other companies. */
  getAccount(): Observable<SalaryProjectAccountModel[]> {
    const url = this.endpoints.GetAccounts;
    const key = { key: SalaryProjectService.SALARY_PROJECT_ACCOUNTS_KEY, type: CacheType.Public };
    const load = () =>
      this.getList(url).pipe(
        map((records) => records.map((record) => new SalaryProjectAccountModel(record))),
      );
    return url ? this.dataService.runCached(key, load) : of([]);
  }

  /** The company's own salary account, if it has one. */
  getSalaryAcc(): Observable<AccountModel | undefined> {
    return this.productService.getAccountList().pipe(map(findSalaryAccount));
  }

  getEmployeesList(): Observable<PayrollLineModel[]> {
    return this.getList(this.endpoints.GetEmployees, 'salaryListRestObject').pipe(
      map((records) => PayrollLineModel.prepareEmployeesListData(records)),
    );
  }

  /** Delivers when the bank has the employee: it names their id, or lists them. */
  saveEmployee(employee: PayrollLineModel): Observable<unknown> {
    const answer = this.requestService.postLocked<object | null>(
      this.endpoints.SaveEmployee,
      employee.toEmployeesListItem(),
    );
    return readData(answer).pipe(
      map((saved) => new ServerRecord(saved).text('id') || failUnanswered()),
      confirmAtBank(() => this.getEmployeesList().pipe(map((list) => list.some(isSameAs(employee)))), {
        notDone: 'Сотрудник не сохранен. Попробуйте ещё раз.',
        unknown: 'Сохранен ли сотрудник, покажет список сотрудников.',
      }),
      this.changingEmployees(),
    );
  }

  /** The bank deletes an employee as it does a document. */
  deleteEmployee(id: string): Observable<unknown> {
    // An empty list may be none, and proves nothing.
    const isGone = (list: readonly PayrollLineModel[]) =>
      list.length > 0 && !list.some(({ Id }) => Id === id);
    const text = 'Кто удален, покажет список сотрудников.';
    return this.historyService.deleteDocument(id).pipe(
      confirmAtBank(() => this.getEmployeesList().pipe(map(isGone)), { notDone: text, unknown: text }),
      this.changingEmployees(),
    );
  }

  /** The bank makes a payroll of the file; delivers its id. */
  importPayrolls(file: File, kind: ImportKind): Observable<string> {
    const { ImportPayroll1c, ImportPayrollTxt } = this.endpoints;
    return this.upload(kind === '1c' ? ImportPayroll1c : ImportPayrollTxt, file).pipe(
      // A file whose answer was lost may have become a payroll too.
      finalize(() => this.historyService.updateDocument({ docType: 'payroll' })),
    );
  }

  /** The bank takes the employees of the file into the company's list; delivers the id of the import. */
  importSalaryList(file: File): Observable<string> {
    return this.upload(this.endpoints.ImportSalaryList, file).pipe(this.changingEmployees());
  }

  getPayrolls(period: DateRange): Observable<PayrollDocumentModel[]> {
    return this.historyService
      .getLastDocumentsWhithParams(createRequestFilter({ DateRange: period, DocParams: [payrollIdentity()] }))
      .pipe(map((documents) => documents.filter((document) => document instanceof PayrollDocumentModel)));
  }

  /** The payroll as the bank has it now; nothing when it is gone. */
  getPayroll(id: string): Observable<PayrollDocumentModel | undefined> {
    return this.historyService.getDocument(payrollIdentity(id), false).pipe(
      ifNotFound(undefined),
      map((document) => (document instanceof PayrollDocumentModel ? document : undefined)),
    );
  }

  /** A list comes bare or, where the bank has a name for it, under that key. */
  getList(url: string, key?: string): Observable<object[]> {
    return readData(this.requestService.get<object | null>(url)).pipe(
      map((data) => {
        const sent = new ServerRecord(data);
        if (key && sent.has(key)) {
          return sent.list(key);
        }
        return Array.isArray(data) || sent.has('id') || sent.has('accNumber') ? asRecords(data) : [];
      }),
    );
  }

  private upload(url: string, file: File): Observable<string> {
    const answer = this.requestService.post<object>(
      url,
      { file },
      { contentType: ContentType.MultipartFormData },
    );
    return readData(answer).pipe(
      map((data) => {
        const id = new ServerRecord(data).text('id');
        return id || failUnanswered();
      }),
    );
  }

  /** Whatever the answer, the list is read anew: a request without one may have reached the bank too. */
  private changingEmployees<T>() {
    return (request: Observable<T>) =>
      request.pipe(
        throwIfEmpty(() => new ErrorModel()),
        finalize(() => this.dataService.dataChange(SalaryProjectService.SALARY_PROJECT_EMPLOYEES_KEY)),
      );
  }
}

/** An answer that doesn't name what was saved proves nothing. */
function failUnanswered(): never {
  throw new ErrorModel();
}

/** The same person, paid to the same number; of one who was listed before also with the same id. */
function isSameAs(employee: PayrollLineModel) {
  const nameOf = ({ FullName }: PayrollLineModel) => Object.values(splitFullName(FullName)).join(' ');
  return (listed: PayrollLineModel) =>
    (!employee.Id || listed.Id === employee.Id) &&
    listed.Number === employee.Number &&
    nameOf(listed) === nameOf(employee);
}

export function findSalaryAccount(accounts: readonly AccountModel[]): AccountModel | undefined {
  return accounts.find(({ SubType }) => SubType === AccountSubType.Salary);
}
