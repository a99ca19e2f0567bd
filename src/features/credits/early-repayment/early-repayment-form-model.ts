import { isSameDay, setHours } from 'date-fns';
import { DocumentFormModelBase } from '@/documents';
import { AccountModel, ProductSelectItem } from '@/products';
import { AmountControlModel, DateControlModel, SelectProductControlModel } from '@/ui/forms';
import { ActionButtonModel } from '@/ui/kit';
import { EarlyRepaymentClaimModel } from './early-repayment-claim-model';
import type { RepaidCredit } from './repaid-credit';

/** The fields of a claim to repay a part of a credit early. */
export class EarlyRepaymentFormModel extends DocumentFormModelBase<EarlyRepaymentClaimModel> {
  readonly amount = new AmountControlModel('Amount', '', {
    required: true,
    label: 'Сумма частичного погашения',
  });
  readonly paymentDate = new DateControlModel('PaymentDate', new Date(), {
    required: true,
    label: 'Дата погашения',
    minDate: () => new Date(),
    keepsToday: true,
  });
  readonly account: SelectProductControlModel<ProductSelectItem>;
  private readonly openedAt = new Date();

  constructor(
    readonly credit: RepaidCredit,
    private readonly creditType: string,
    accounts: readonly AccountModel[],
  ) {
    super('request_close_cred_velk', 'qorsaul', () => new EarlyRepaymentClaimModel());
    const items = ProductSelectItem.prepareBaseData(
      accounts.filter(({ Number }) => Number === credit.account),
    );
    this.account = new SelectProductControlModel<ProductSelectItem>('AccNumber', items.at(0), items, {
      required: true,
      label: 'Выберите счёт списания',
    });
    this.amount.setCurrency(credit.currency);
    this.ButtonModels = [new ActionButtonModel('save_and_sign', 'Отправить')];
    this.initialize();
  }

  protected override getControls() {
    return [this.amount, this.paymentDate, this.account];
  }

  protected override updateModel(claim: EarlyRepaymentClaimModel): void {
    const day = this.paymentDate.getValue() ?? this.openedAt;
    claim.ContractNum = this.credit.contract;
    claim.Amount = this.amount.getValue();
    claim.CurrCodeIso = this.credit.currency;
    // The date travels in UTC, where a local midnight is still the day before. The same fields always make the same
    // claim, or a signed one couldn't be sent from here.
    claim.PayDate = isSameDay(day, this.openedAt) ? this.openedAt : setHours(day, 12);
    claim.CreditType = this.creditType;
    claim.AccNumber = this.account.CurrentValue?.Number;
  }
}
