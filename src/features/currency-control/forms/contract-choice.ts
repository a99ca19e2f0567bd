import { formatAmount } from '@/core/utilities';
import { CurrencyContractModel, maskContractNumber } from '@/payments/contracts';
import { ControlModel, DateControlModel, SelectItem, TextControlModel } from '@/ui/forms';
import { showIf } from './field-values';
import { boxField, contractNumberField, required, selectField } from './fields';

/** Names the contract of an operation: a registered one by its unique number, any other by its own number and date. */
export class ContractChoice {
  readonly isOwn = boxField('IsMyContract', 'Указать параметры контракта самостоятельно');
  readonly listed = selectField('DealPass', 'Контракты', required);
  readonly typed = contractNumberField('TypedDealPass');
  readonly fields: readonly ControlModel[];

  private contracts?: readonly CurrencyContractModel[];

  constructor(
    private readonly ownNumber: TextControlModel,
    private readonly ownDate: DateControlModel,
  ) {
    this.fields = [this.isOwn, this.listed, this.typed, ownNumber, ownDate];
  }

  /** The unique number, unless the user gives the contract's own terms. */
  get DpNum(): string | undefined {
    const number = this.contracts ? (this.listed.CurrentValue as string | null) : this.typed.CurrentValue;
    return (!this.isOwn.CurrentValue && number) || undefined;
  }

  /** The contract that is chosen from the list. */
  get Contract(): CurrencyContractModel | undefined {
    return this.contracts?.find(({ DpNum }) => DpNum === this.DpNum);
  }

  /** From now on the contract is chosen from these, not typed. */
  offer(contracts: readonly CurrencyContractModel[]): void {
    this.contracts = contracts.filter(({ DpNum }) => DpNum);
    this.listed.ListItems = this.contracts.map(
      ({ DpNum, CorrName, ContrNum, ContractAmount, Currency = '', DpNumWithMask }) =>
        new SelectItem(
          DpNum,
          `${CorrName} №:${ContrNum}`,
          `${formatAmount(ContractAmount)} ${Currency}  ${DpNumWithMask}`,
        ),
    );
  }

  /** A saved document may name a contract that has left the list since: it stays chosen. */
  choose(number: string): void {
    if (!this.contracts) {
      this.typed.setValue(number, false);
      return;
    }
    if (!this.listed.ListItems.some(({ Value }) => Value === number)) {
      this.listed.ListItems = [...this.listed.ListItems, new SelectItem(number, maskContractNumber(number))];
    }
    this.listed.setValue(number, false);
  }

  applyRules(): void {
    const isOwn = this.isOwn.CurrentValue;
    showIf(isOwn, this.ownNumber, this.ownDate);
    showIf(!isOwn && !!this.contracts, this.listed);
    showIf(!isOwn && !this.contracts, this.typed);
  }
}
