import { inject } from '@angular/core';
import { forkJoin, map, of, switchMap } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { ifItComes } from '@/core/utilities';
import { CompanyData, UserService } from '@/user';
import type { OrganizationModel } from '@/user';
import { CreditProductModel } from './credit-product-model';
import type { CreditScheduleModel } from './credit-schedule-model';
import { CreditService } from './credit-service';

export interface CreditPageContent {
  readonly credit: CreditProductModel;
  readonly schedule?: CreditScheduleModel;
  readonly company?: OrganizationModel;
}

interface Needs {
  /** A page that only takes the next payment from the schedule stands without it too. */
  readonly schedule?: 'required' | 'optional';
  /** The page stands without the company's requisites when they don't come. */
  readonly company?: boolean;
}

/** Loads the credit or overdraft that the address names as `:creditId`; nothing when the company has no such one. */
export function creditPageData(needs: Needs = {}): CompanyData<CreditPageContent | undefined> {
  const creditService = inject(CreditService);
  const userService = inject(UserService);
  const id = routeParameters().params['creditId'] ?? '';

  const loadSchedule = () => {
    const schedule = creditService.getCreditPaymentSchedule(id);
    return needs.schedule === 'required' ? schedule : ifItComes(schedule);
  };
  return new CompanyData({
    load: () =>
      creditService.getCredit(id).pipe(
        switchMap((credit) => {
          if (!credit) {
            return of(undefined);
          }
          return forkJoin([
            needs.schedule ? loadSchedule() : of(undefined),
            needs.company ? ifItComes(userService.getOrganization()) : of(undefined),
          ]).pipe(
            map(([answer, company]) => {
              // An answer without a currency is the bank's way to say that there is no schedule.
              const schedule = answer?.Currency ? answer : undefined;
              return { credit: new CreditProductModel(credit, schedule), schedule, company };
            }),
          );
        }),
      ),
    reloadOn: creditService.onCreditChange(),
  });
}
