import { inject } from '@angular/core';
import { Observable } from 'rxjs';
import { routeParameters } from '@/core/navigation';
import { CompanyData } from '@/user';
import { AccountService } from './account-service';

/** What a page shows of the account that its address names as `:id`. It follows the changes of the products. */
export function accountPageData<T>(
  load: (accounts: AccountService, id: string) => Observable<T>,
): CompanyData<T> {
  const accounts = inject(AccountService);
  const { id = '' } = routeParameters().params;
  return new CompanyData({ load: () => load(accounts, id), reloadOn: accounts.onAccountChange() });
}
