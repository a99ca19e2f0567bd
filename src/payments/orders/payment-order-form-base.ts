import { TransferFormModel } from '@/documents';
import type { TransferSetup } from '@/documents';
import { PaymentOrderModelBase } from './payment-order-model';

/** What the forms that make payment orders in rubles have in common. */
export abstract class PaymentOrderFormBase extends TransferFormModel<PaymentOrderModelBase> {
  /** False when only a template is to be saved. */
  CreateDoc = true;

  constructor() {
    super('doc_platpor', 'qorsaul', () => new PaymentOrderModelBase());
    // Money may still come in before the bank carries the order out.
    this.amount.replaceOptions({
      isPayOverLimitEnabled: true,
      maxValueWarning:
        'Сейчас на данном счёте недостаточно средств для проведения платежа. Банк может отказать в исполнении платежа, если счёт не будет пополнен.',
    });
  }

  /** Only products in rubles pay in rubles. */
  override initialize(setup: TransferSetup): void {
    super.initialize({
      ...setup,
      products: setup.products.filter((product) => this.currencyFilter(product)),
    });
  }

  /** Shows the buttons for somebody who may sign, or not; templates have their own. */
  protected offerButtons(canSign: boolean, signing: readonly string[], others: readonly string[]): void {
    if (this.IsTemplate) {
      this.TemplateForm.setNeedCreate(true);
      this.TemplateForm.FormModel.ShowDescription = false;
      this.setButtonModel(canSign ? ['save_template_and_sign', 'save_template'] : ['save_template']);
    } else {
      this.setButtonModel(canSign ? signing : others);
    }
  }

  protected override updateModel(order: PaymentOrderModelBase): void {
    super.updateModel(order);
    order.AccNumber = this.account.CurrentValue?.Number;
    order.CreateDoc = this.CreateDoc;
    // The template of a payment that goes out is made once the bank has it.
    order.Template = this.CreateDoc ? undefined : order.Template;
  }
}
