import { inject } from '@angular/core';
import { map } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { ContragentService } from '@/payments/payees';
import { CompanyData } from '@/user';
import { ContragentModel } from '../contragent-model';

/** The counterparty that the page's address names. Each page looks up its own, so none can show another's. */
export function loadContragent(): CompanyData<ContragentModel | undefined> {
  const contragentService = inject(ContragentService);
  const { id = '' } = routeParameters().params;
  return new CompanyData({
    load: () => contragentService.getById(id).pipe(map((found) => found && new ContragentModel(found))),
    reloadOn: contragentService.onContragentListChange(),
  });
}
