import { Injectable, inject, linkedSignal } from '@angular/core';
import type { AccountStayModel } from '@/products';
import { DataService } from '@/user';

/** Hands the tapped restriction to its page: restrictions have no id to put into an address. */
@Injectable({ providedIn: 'root' })
export class AccountStayContainerService {
  private readonly dataService = inject(DataService);

  /** Gone with a change of company. */
  readonly currentStayItem = linkedSignal<unknown, AccountStayModel | undefined>({
    source: () => this.dataService.getPersonalKey(),
    computation: () => undefined,
  });
}
