import { TransferFormModel } from '@/documents';
import type { TransferSetup } from '@/documents';
import type { ControlModel } from '@/ui/forms';
import { PaymentOrderModelBase } from './payment-order-model';

/** What the forms that make payment orders in rubles have in common. */
export abstract class PaymentOrderFormBase extends TransferFormModel<PaymentOrderModelBase> {
  /** Set by the pressed button: false when only a template is to be saved. The change of a template leaves it unsaid. */
  CreateDoc?: boolean;

  /** The number of an order that is being changed; new ones get theirs from the bank. */
  protected docNumber?: string;

  private offeredActions: readonly string[] = [];
  /** The fields that the user could edit before the whole form was locked. */
  private locked?: readonly ControlModel[];

  constructor() {
    super('doc_platpor', 'qorsaul', () => new PaymentOrderModelBase());
    // Money may still come in before the bank carries the order out.
    this.amount.replaceOptions({
      isPayOverLimitEnabled: true,
      maxValueWarning:
        'Сейчас на данном счёте недостаточно средств для проведения платежа. Банк может отказать в исполнении платежа, если счёт не будет пополнен.',
    });
  }

  /** The whole form can only be read. */
  get Readonly(): boolean {
    return !!this.locked;
  }

  /** The form's own fields, and those of the forms within it. */
  get allFields(): readonly ControlModel[] {
    return this.Controls;
  }

  /** Only products in rubles pay in rubles. */
  override initialize(setup: TransferSetup): void {
    super.initialize({
      ...setup,
      products: setup.products.filter((product) => this.currencyFilter(product)),
    });
  }

  override fromModel(order: PaymentOrderModelBase): void {
    super.fromModel(order);
    this.docNumber = order.DocNumber;
  }

  /** Unlocking leaves alone the fields that were never the user's to edit. */
  override setFormReadonly(readonly: boolean, emitEvent = true): void {
    const fields = this.locked ?? this.allFields.filter(({ Readonly }) => readonly && !Readonly);
    fields.forEach((field) => field.setReadonly(readonly, { emitEvent }));
    this.locked = readonly ? fields : undefined;
  }

  /** Makes it the form of a new order, which can be edited and has the buttons that it began with. */
  override reset(): void {
    this.setFormReadonly(false);
    super.reset();
    this.docNumber = undefined;
    this.TemplateForm.setNeedCreate(this.IsTemplate);
    this.setButtonModel(this.offeredActions);
  }

  /** Shows the buttons for somebody who may sign, or not; templates have their own. */
  protected offerButtons(canSign: boolean, signing: readonly string[], others: readonly string[]): void {
    if (this.IsTemplate) {
      this.TemplateForm.setNeedCreate(true);
      this.TemplateForm.FormModel.ShowDescription = false;
      this.offeredActions = canSign ? ['save_template_and_sign', 'save_template'] : ['save_template'];
    } else {
      this.offeredActions = canSign ? signing : others;
    }
    this.setButtonModel(this.offeredActions);
  }

  protected override updateModel(order: PaymentOrderModelBase): void {
    super.updateModel(order);
    order.AccNumber = this.account.CurrentValue?.Number;
    order.DocNumber = this.docNumber;
    order.CreateDoc = this.CreateDoc;
    // The template of a payment that goes out is made once the bank has it.
    order.Template = this.CreateDoc === false ? order.Template : undefined;
  }
}
