/*
 * Draws the contract and term cells of a currency operation and fills the contract's suggestions
 * when the component starts. The list comes from `CurrencyContractService`, contracts without a
 * unique number are dropped, and the rest become select items for the operation's model. The cells
 * belong to that model, so this component adds just the loading.
 */
import { Component, DestroyRef, OnInit, inject, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, finalize } from 'rxjs';
import { formatAmount } from '@/core/utilities';
import { GenericControlComponent, SelectItem } from '@/ui/forms';
import { CurrencyContractService } from '../contracts';
import type { CurrencyContractModel } from '../contracts';
import type { CurrencyOperationControlModel } from '../forms/currency-operation';

/** The contract behind a currency operation. The company's contracts are asked for only once this is drawn. */
@Component({
  selector: 'vn-order-contract',
  imports: [GenericControlComponent],
  template: `
    <generic-control [model]="operation().contract" />
    <generic-control [model]="operation().term" />
  `,
  host: { class: 'stack' },
})
export class OrderContractComponent implements OnInit {
  readonly operation = input.required<CurrencyOperationControlModel>();

  private readonly contractService = inject(CurrencyContractService);
  private readonly destroyRef = inject(DestroyRef);

  ngOnInit(): void {
    // A required input can't be read in the constructor yet. Keeping the operation in a constant
    // makes sure that `Loading` is cleared on the same model on which it was set.
    const operation = this.operation();
    // Set before the request starts; `finalize` clears it after an answer, after a failure, and
    // when the component is destroyed halfway.
    operation.contract.Loading = true;
    this.contractService
      .getContractList()
      .pipe(
        // Without the list the number can still be typed.
        catchError(() => EMPTY),
        finalize(() => (operation.contract.Loading = false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((contracts) =>
        operation.setCurrencyContracts(contracts.filter(({ DpNum }) => DpNum).map(toItem)),
      );
  }
}

function toItem(contract: CurrencyContractModel): SelectItem {
  const { ContrNum, ContractAmount, CorrName, Currency = '', DpNumWithMask } = contract;
  const description = `${CorrName} №:${ContrNum}   ${formatAmount(ContractAmount)} ${Currency}`;
  // The masked number, such as `25040012/3354/0000/1/1`, is both the value and the second
  // argument; the partner, the parties' number and the amount go into the description.
  return new SelectItem(DpNumWithMask, DpNumWithMask, description);
}
