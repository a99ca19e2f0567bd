import { Injectable, inject } from '@angular/core';
import { Observable, map, of } from 'rxjs';
import { CurrencyContractModel, CurrencyContractService } from '@/payments/contracts';
import { ModelHolder } from '@/ui/forms';

/** Holds one contract for pages that share it. They provide it themselves, so that it ends with them. */
@Injectable()
export class CurrencyContractContainer extends ModelHolder<CurrencyContractModel | undefined> {
  private readonly contractService = inject(CurrencyContractService);

  /** Delivers once the contract is looked up, and fails when the list of contracts can't be read. */
  init(contractId?: string): Observable<void> {
    return contractId
      ? this.contractService
          .getContractById(contractId)
          .pipe(map((found) => this.setModel('contract', found)))
      : of(undefined);
  }

  getContract(): Observable<CurrencyContractModel | undefined> {
    return this.getModel('contract');
  }
}
