/*
 * Loads tariffs, service packages and package limits, and turns the answers into models. The
 * tariff methods all end in `getTariffsByOperDep`, which looks up the bank's zone first and then
 * asks for the tariffs of that zone. Every list from a tariff endpoint goes through `readList`,
 * which picks the records out of the answer by key. The service keeps no results between calls.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, forkJoin, map, of, switchMap } from 'rxjs';
import { AnonymousRequestService, readData, requestService } from '@/core/http';
import type { ResponseEnvelope } from '@/core/http';
import { TariffSettings } from '@/core/settings';
import { ServerRecord } from '@/core/utilities';
import { ProductService } from '@/products';
import { BankService, UserService } from '@/user';
import { RkoAccountPackage, RkoPackageLimit, RkoTariff, ServicePackage } from './rko-models';

/** Accounts of these types can't have a package. */
const typesWithoutPackage = ['11', '19'];

/** The bank's tariffs for keeping accounts, and its packages of services. */
@Injectable({ providedIn: 'root' })
export class RkoService {
  private readonly requestService = inject(requestService);
  private readonly anonymousService = inject(AnonymousRequestService);
  private readonly bankService = inject(BankService);
  private readonly productService = inject(ProductService);
  private readonly userService = inject(UserService);

  /**
   * Looked up at each use, so the service holds no copy of the settings.
   */
  private get endpoints() {
    return TariffSettings.Instance.EndPoints;
  }

  /** The tariffs of the company's branch. */
  getTariffs(): Observable<RkoTariff[]> {
    // A missing BranchCodeRef ends in an empty list, by the guard in `getTariffsByOperDep`.
    return this.userService
      .getOrganization()
      .pipe(switchMap(({ BranchCodeRef }) => this.getTariffsByOperDep(BranchCodeRef)));
  }

  /** The tariffs of an office; none for one that is unknown or lies in no zone. */
  getTariffsByOperDep(absCode?: string): Observable<RkoTariff[]> {
    // Without an office code neither the bank nor the tariffs are requested.
    if (!absCode) {
      return of([]);
    }
    // Only the first bank of the answer counts; an empty answer leaves `bank` undefined and gives
    // an empty list.
    return this.bankService.getBanks({ abs_code: absCode }).pipe(
      switchMap(([bank]) => {
        if (!bank?.TariffZone) {
          return of([]);
        }
        const params = { zoneNumber: bank.TariffZone };
        const answer = this.requestService.getLocked<object>(this.endpoints.GetRkoTariffs, { params });
        return readList(answer, 'tariffsAndZonesDicElement', RkoTariff);
      }),
    );
  }

  /** The tariffs of the office that keeps an account, or the first account. */
  getTariffsByAcc(number?: string): Observable<RkoTariff[]> {
    // With no number the condition holds for the first account at once. If no account matches, the
    // code is undefined and the result is an empty list, not an error.
    return this.productService.getAccountList().pipe(
      map((accounts) => accounts.find(({ Number }) => !number || Number === number)),
      switchMap((account) => this.getTariffsByOperDep(account?.OperDepCode)),
    );
  }

  getPackages(): Observable<ServicePackage[]> {
    const answer = this.anonymousService.getLocked<object>(this.endpoints.GetRkoPackages);
    return readList(answer, 'servicePackageDicElement', ServicePackage);
  }

  /**
   * Loads the whole list and searches it. Ids are kept as text, hence the conversion of `id`; an
   * unknown id gives undefined.
   */
  getPackageById(id: string): Observable<ServicePackage | undefined> {
    return this.getPackages().pipe(map((packages) => packages.find(({ Id }) => Id === `${id}`)));
  }

  /** The accounts that could have a package, then those that have one. */
  getAccountPackages(onlyRubles = false): Observable<RkoAccountPackage[]> {
    // `forkJoin` delivers once, after both sources have completed, and fails if either fails.
    const answer = this.requestService.getLocked<object>(this.endpoints.GetRkoAccountPackages);
    return forkJoin([
      readList(answer, 'packageRkoKalvorDicElement', RkoAccountPackage),
      this.productService.getAccountList(),
    ]).pipe(
      map(([connected, accounts]) => {
        // Leaves out accounts that are already connected, so none is listed twice. With account 1
        // connected and 4 of type 19, accounts 1 to 4 leave 2 and 3; if 3 is in dollars,
        // `onlyRubles` leaves 2.
        const free = accounts.filter(
          ({ Id, IsCurrency, Type }) =>
            !(onlyRubles && IsCurrency) &&
            !typesWithoutPackage.includes(Type) &&
            !connected.some(({ AccId }) => AccId === Id),
        );
        // The filters apply to the free accounts only: connected ones are listed whatever their
        // currency or type.
        return [...free.map((account) => RkoAccountPackage.fromAccount(account)), ...connected];
      }),
    );
  }

  getPackageLimit(accNumber: string, packageRef: string): Observable<RkoPackageLimit[]> {
    const params = { accNumber, packageRef };
    const answer = this.requestService.getLocked<object>(this.endpoints.GetPackageLimit, { params });
    return readList(answer, 'rkoPackageLimit', RkoPackageLimit);
  }
}

/**
 * Calls the constructor with the record alone, so that further parameters, such as IsConnected of
 * RkoAccountPackage, keep their defaults.
 */
function readList<T>(
  answer: Observable<ResponseEnvelope<object>>,
  key: string,
  Item: new (record: object) => T,
): Observable<T[]> {
  return readData(answer).pipe(
    map((data) => new ServerRecord(data).list(key).map((record) => new Item(record))),
  );
}
