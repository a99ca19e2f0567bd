import { HistorySettings } from '@/core/settings';
import { getMergedStatusCaption } from '@/documents';
import { HistoryActionItem } from '@/history';
import type { ProductBaseModel } from '@/products';
import type { TemplateModel } from '../templates';
import { PaymentOrderModelBase } from './payment-order-model';

/** A payment order in rubles as a page shows it: one that was made, or that of a template. */
export class RubPaymentViewModel {
  readonly Currency?: string;
  readonly StatusCaption: string;
  readonly ContragentFullname?: string;
  /** A page may put its own in their place. */
  Actions: readonly HistoryActionItem[];

  // Only of a template
  TemplateName?: string;
  TemplateDescription?: string;
  TemplateAmount?: number;

  constructor(
    readonly SourceModel: PaymentOrderModelBase,
    /** The account that the payment is taken from. */
    readonly Product?: ProductBaseModel,
  ) {
    const { Actions, Contragent, CurrCodeIso, Status, TemplateId } = SourceModel;
    this.Currency = CurrCodeIso;
    this.StatusCaption = getMergedStatusCaption(Status);
    this.ContragentFullname = Contragent.Fullname;
    this.Actions = HistoryActionItem.prepareData(
      Actions.filter((code) => !(TemplateId && code === 'create_template')),
      HistorySettings.Instance.HistoryList.DocumentActions,
    );
  }

  /** None while the template's order isn't loaded, and for a template of another kind. */
  static fromTemplate({
    DocumentDetail: order,
    TemplateDescription,
  }: TemplateModel): RubPaymentViewModel | undefined {
    if (!(order instanceof PaymentOrderModelBase)) {
      return undefined;
    }
    const view = new RubPaymentViewModel(order);
    view.TemplateName = TemplateDescription.Name;
    view.TemplateDescription = order.Description;
    view.TemplateAmount = order.Amount;
    return view;
  }
}
