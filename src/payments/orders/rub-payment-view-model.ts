import { HistorySettings } from '@/core/settings';
import { getMergedStatusCaption } from '@/documents';
import { HistoryActionItem } from '@/history';
import type { ProductBaseModel } from '@/products';
import type { PaymentOrderModelBase } from './payment-order-model';

/** A payment order as its page shows it. */
export class RubPaymentViewModel {
  /** What can be done with it. */
  readonly Actions: readonly HistoryActionItem[];

  /** `Product` is the one that paid. */
  constructor(
    readonly SourceModel: PaymentOrderModelBase,
    readonly Product?: ProductBaseModel,
  ) {
    const { DocumentActions } = HistorySettings.Instance.HistoryList;
    this.Actions = HistoryActionItem.prepareData(getCodes(SourceModel), DocumentActions).map(
      ({ Action, Title, Order }) =>
        // Whoever signs a payment sends it as well.
        new HistoryActionItem(Action === 'sign_on_client' ? 'sign_and_send' : Action, Title, Order),
    );
  }

  get StatusCaption(): string {
    return getMergedStatusCaption(this.SourceModel.Status);
  }

  get Currency(): string | undefined {
    return this.SourceModel.CurrCodeIso;
  }

  get ContragentFullname(): string | undefined {
    return this.SourceModel.Contragent.Fullname;
  }
}

/** A payment that came from a template makes no other one. */
function getCodes({ Actions, TemplateId }: PaymentOrderModelBase): string[] {
  return Actions.filter((action) => action !== 'create_template' || !TemplateId);
}
