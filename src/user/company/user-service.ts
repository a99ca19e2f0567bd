import { Injectable, inject } from '@angular/core';
import {
  AsyncSubject,
  EMPTY,
  Observable,
  catchError,
  finalize,
  first,
  forkJoin,
  map,
  mergeMap,
  of,
  takeUntil,
  tap,
} from 'rxjs';
import { ErrorModel, RequestOptionsArgs, isErrorRecord, readData } from '@/core/http';
import { UserSettings } from '@/core/settings';
import { asRecords, ifItComes } from '@/core/utilities';
import { CacheType, DataService } from '../cache/data-service';
import type { CacheKey } from '../cache/data-service';
import { BaseUserService } from '../session/base-user-service';
import { AttachmentSizeSettings } from './attachment-size-settings';
import type { ClientUserModel } from './client-user-model';
import { markActive, readCompany } from './company';
import type { Company } from './company';
import { EmployeeModel } from './employee-model';
import { OrganizationModel } from './organization-model';

/** Of the user, not of a company; it outlasts the night, for signing names the active one. */
const companiesKey: CacheKey = { key: 'COMPANY_LIST', type: CacheType.None };
const organizationKey: CacheKey = { key: 'ORGANIZATION', type: CacheType.Personal };
const employeeKey: CacheKey = { key: 'EMPLOYEE', type: CacheType.Personal };

/** Who is logged in, and for which company. What belongs to a company stands in the cache, apart for each. */
@Injectable({ providedIn: 'root' })
export class UserService extends BaseUserService {
  private readonly dataService = inject(DataService);
  private companyChange?: Observable<unknown>;

  constructor() {
    super();
    this.dataService.setPersonalKeySource(() => this.companyChange ?? this.getCompanies());
  }

  /** The active company, if it has been loaded. */
  get Organization(): OrganizationModel | undefined {
    return this.dataService.getCached(organizationKey.key);
  }

  /** The active company of a user who has several; nothing before they are loaded. */
  get ActingCompany(): Company | undefined {
    const companies = this.dataService.getCached<Company[]>(companiesKey.key) ?? [];
    return companies.length > 1 ? companies.find(({ Active }) => Active) : undefined;
  }

  /** The active company's requisites. With `force` the bank is asked again. */
  getOrganization(force = false): Observable<OrganizationModel> {
    return this.read(
      organizationKey,
      UserSettings.Instance.EndPoints.GetOrganization,
      readOrganization,
      force,
    );
  }

  /** The person who is logged in. */
  getEmployee(force = false): Observable<EmployeeModel> {
    return this.read(employeeKey, UserSettings.Instance.EndPoints.GetEmployee, readEmployee, force);
  }

  /** The user as pages show them. */
  getUser(force = false): Observable<ClientUserModel> {
    return this.getEmployee(force).pipe(map((employee) => employee.toUser()));
  }

  /** The companies for which the user may act; the one for which they do is `Active`. */
  getCompanies(force = false): Observable<Company[]> {
    if (force) {
      this.dataService.removeByKey(companiesKey.key);
    }
    return this.dataService.runCached(companiesKey, () => this.loadCompanies());
  }

  /**
   * Makes another company the active one. Then no answer to the former company's requests arrives any more, and those
   * who show its data ask anew. If the bank refuses, the former company stays; after a failure the bank is asked which
   * company is active, and that decides. While one change is under way, another call changes nothing.
   */
  changeCompany(id: string): Observable<void> {
    if (this.companyChange) {
      return EMPTY;
    }
    const change = new AsyncSubject<void>();
    const formerId = this.dataService.getPersonalKey();
    this.companyChange = change.pipe(catchError(() => this.getCompanies()));
    if (id === formerId) {
      // Another window may have left it meanwhile: then what came since is the other company's.
      this.dataService.removeType(CacheType.Personal);
    }
    // Until the bank has answered nobody knows whose data it sends.
    this.dataService.changePersonalKey(undefined);
    readData(this.requestService.put(UserSettings.Instance.EndPoints.ChangeCompany + id, {}))
      .pipe(
        map((answer) => {
          if ((answer ?? '') === '') {
            throw new ErrorModel();
          }
          this.enterCompany(id);
        }),
        catchError((error: ErrorModel) =>
          this.findOutCompany(formerId).pipe(
            map((activeId) => {
              if (activeId !== id) {
                throw activeId
                  ? error.explainUnanswered('Компания осталась прежней. Попробуйте ещё раз.')
                  : error;
              }
            }),
          ),
        ),
        finalize(() => (this.companyChange = undefined)),
      )
      .subscribe(change);
    return change;
  }

  /**
   * Asks the bank again for the companies, and enters the active one if another device has changed that: delivers
   * whether it has. Fails when the bank doesn't say; ends without a value while a company is being changed here, or
   * when the user must stay with the former one.
   */
  followActiveCompany(mustStay = () => false): Observable<boolean> {
    return this.fetchCompanies({ isQuiet: true }).pipe(
      mergeMap((companies) => {
        const id = companies.find(({ Active }) => Active)?.Id;
        const known = this.dataService.getPersonalKey();
        const isOther = !!id && id !== known;
        if (known === undefined || (isOther && mustStay())) {
          return EMPTY;
        }
        this.dataService.setCached(companiesKey, companies);
        if (isOther) {
          this.enterCompany(id);
        }
        return of(isOther);
      }),
    );
  }

  /**
   * The company that the user has chosen meanwhile in another window or on another device. Nothing changes here yet.
   * When the list of companies doesn't come, the bank is asked for the active one alone.
   */
  findCompanyChosenElsewhere(): Observable<Company | undefined> {
    const shown = this.ActingCompany;
    return shown
      ? this.fetchCompanies().pipe(
          map((companies) => companies.find(({ Active }) => Active)),
          catchError(() => this.fetchActiveCompany().pipe(first(({ Id }) => !!Id))),
          map((active) => (active?.Id === shown.Id ? undefined : active)),
        )
      : of(undefined);
  }

  /** The bank's settings of one of its services, or its general ones, by their names. */
  getDocSettings(resource?: string): Observable<object> {
    const key = { key: resource ? `DOC_SETTNGS_${resource}` : 'DOC_SETTNGS', type: CacheType.Personal };
    const url = UserSettings.Instance.EndPoints.GetDocSetting;
    return this.dataService.runCached(key, () =>
      readData(this.requestService.get<object>(url, { params: { resource } })),
    );
  }

  getDocSettingsServicesUL(): Observable<AttachmentSizeSettings> {
    return this.getDocSettings('SERVICES/UL').pipe(map((settings) => new AttachmentSizeSettings(settings)));
  }

  private read<T>(key: CacheKey, url: string, model: (data: object) => T, force: boolean): Observable<T> {
    if (force) {
      this.dataService.removeByKey(key.key);
    }
    return this.dataService.runCached(key, () =>
      this.requestService.get<object>(url).pipe(map(({ Data }) => model(Data))),
    );
  }

  private loadCompanies(): Observable<Company[]> {
    return this.fetchCompanies().pipe(
      tap((companies) =>
        this.dataService.changePersonalKey(companies.find(({ Active }) => Active)?.Id ?? ''),
      ),
    );
  }

  private fetchCompanies(options?: RequestOptionsArgs): Observable<Company[]> {
    const { GetCompany } = UserSettings.Instance.EndPoints;
    const list = readData(
      this.requestService.get<{ company?: object | object[] } | null>(GetCompany, options),
    );
    const active = UserSettings.Instance.Basic.SpecifyGetActiveCompany
      ? this.fetchActiveCompany(options)
      : of(undefined);
    return forkJoin([list, active]).pipe(
      map(([data, specified]) => {
        const companies = asRecords(data?.company).map(readCompany);
        const id = (specified ?? companies.find(({ Active }) => Active))?.Id;
        return markActive(companies, id ?? this.dataService.getPersonalKey() ?? '');
      }),
      takeUntil(this.globalEventService.onUnauthorize()),
    );
  }

  private fetchActiveCompany(options?: RequestOptionsArgs): Observable<Company> {
    const { GetActiveCompany } = UserSettings.Instance.EndPoints;
    return readData(this.requestService.get<object>(GetActiveCompany, options)).pipe(map(readCompany));
  }

  private enterCompany(id: string): void {
    this.requestService.unsub();
    const companies = this.dataService.getCached<Company[]>(companiesKey.key);
    if (companies) {
      this.dataService.setCached(companiesKey, markActive(companies, id));
    }
    this.dataService.changePersonalKey(id);
    this.globalEventService.setCompany(id);
  }

  /** After a failure the bank may have changed the company all the same. Delivers the active one's id, if it says so. */
  private findOutCompany(formerId: string | undefined): Observable<string | undefined> {
    return ifItComes(this.getCompanies(true)).pipe(
      map((companies) => {
        const id = companies?.find(({ Active }) => Active)?.Id;
        if (id && id !== formerId) {
          this.enterCompany(id);
        }
        return id;
      }),
    );
  }
}

function readOrganization(data: object): OrganizationModel {
  const refused = isErrorRecord(data);
  const isBlocked = refused && Number(data.errorCode) === UserSettings.Instance.Basic.OrganizationBlockedCode;
  if (refused && !isBlocked) {
    throw new ErrorModel(data);
  }
  return new OrganizationModel(data, isBlocked);
}

function readEmployee(data: object): EmployeeModel {
  if (isErrorRecord(data)) {
    throw new ErrorModel(data);
  }
  return new EmployeeModel(data);
}
