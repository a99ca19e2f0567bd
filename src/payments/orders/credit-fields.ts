import { ErrorModel } from '@/core/http';
import { asList } from '@/core/utilities';
import { PaymentFormSettings } from '@/documents';
import type { CreditLineModel } from '@/products';
import { CreditModel, ProductSelectItem, findCredit } from '@/products';
import { CheckboxControlModel, SelectProductControlModel } from '@/ui/forms/basic';
import type { ControlModel, ProductItem } from '@/ui/forms/basic';
import type { OrderSetup } from './payment-order-form-manager-base';

/** A credit that can pay, and the contract by which orders name it. */
interface CreditItem extends ProductItem {
  readonly ContractNumber: string;
  readonly Number?: string;
}

/** The contract by which orders name a credit that the company will have taken by then. */
export const futureContract = 'not null';

const futureCredit: CreditItem = {
  Id: futureContract,
  Title: 'За счёт будущего кредита',
  ContractNumber: futureContract,
};

/** Lets the company pay with borrowed money. */
export class CreditFields {
  readonly enabled = new CheckboxControlModel('PaymentByCreditEnabled', false, {
    label: 'Оплатить из кредитных средств',
    showMessage: false,
  });
  readonly credit: SelectProductControlModel<CreditItem>;
  readonly isOffered: boolean;
  /** The company may pay so, but its credits didn't come. */
  private readonly isMissing: boolean;

  constructor({
    organization,
    credits,
    creditlines,
  }: Pick<OrderSetup, 'organization' | 'credits' | 'creditlines'>) {
    const isAllowed = organization.CanPaymentByCredit && PaymentFormSettings.Instance.Form.UsePaymentByCredit;
    this.isMissing = isAllowed && !(credits && creditlines);
    this.isOffered = isAllowed && !this.isMissing;
    const items = [
      ...asList(credits).filter(({ IsCurrency }) => !IsCurrency),
      ...asList(creditlines).filter(hasMoney),
    ];
    this.credit = new SelectProductControlModel('CreditNumber', null, [...items.map(toItem), futureCredit], {
      label: 'Кредитный договор',
      placeholder: 'Выберите кредитный продукт',
    });
    this.enabled.ValueChanges.subscribe((enabled) => this.toggle(enabled));
  }

  get controls(): ControlModel[] {
    return this.isOffered ? [this.enabled, this.credit] : [];
  }

  /** There is a credit already, not only one to come. */
  get isExistCreditProducts(): boolean {
    return this.credit.ListItems.length > 1;
  }

  /** The contract by which the order names the credit, or the credit's id where it has none; "" when no credit pays. */
  get contract(): string {
    const credit = this.isOffered && this.enabled.CurrentValue ? this.credit.CurrentValue : null;
    return credit?.ContractNumber || credit?.Id || '';
  }

  /** Chooses the credit that an order names, by whichever of its numbers. Without it another account would pay. */
  fill(name?: string): void {
    if (name && this.isMissing) {
      throw ErrorModel.create('Платёж оплачивается из кредитных средств, а список кредитов не загрузился.');
    }
    if (name && !this.isOffered) {
      throw ErrorModel.notFound('Это оплата из кредитных средств, а она сейчас недоступна.');
    }
    if (this.isOffered) {
      this.enabled.prefill(!!name);
      const named = findCredit(this.credit.ListItems, name);
      if (named) {
        this.credit.prefill(named);
      }
    }
  }

  private toggle(enabled: boolean): void {
    const [first] = this.credit.ListItems;
    const isSingle = this.credit.ListItems.length === 1;
    this.credit.replaceOptions({ required: enabled, readonly: enabled && isSingle });
    this.credit.prefill(enabled && isSingle ? first : null);
  }
}

/** A line that can't be drawn from again is empty some day. */
function hasMoney({ CreditLineType, Balance }: CreditLineModel): boolean {
  return CreditLineType === 'Возобновляемая' || (CreditLineType === 'Невозобновляемая' && Balance > 0);
}

function toItem(product: CreditModel | CreditLineModel): CreditItem {
  const { ContractNumber } = product;
  const item = new ProductSelectItem(product);
  // The balance of a credit is its debt; here it matters what can still be drawn.
  const Balance = product instanceof CreditModel ? product.CreditCurrentLimit : item.Balance;
  return { ...item, Balance, Title: `${item.Title} ${ContractNumber}`.trim(), ContractNumber };
}
