import { ServerModel } from '@/core/utilities';
import { DocModule } from '../kinds/doc-module';
import { DocumentType } from '../kinds/document-type';
import { findName } from '../kinds/names';

/** Whether the user is shown an offer to agree to, and which. */
export class OfferAgreementSettings extends ServerModel {
  readonly Enabled = this.sent.flag('enabled');
  readonly DisplayAgreeComponent = this.sent.flag('displayAgreeComponent');
  readonly Text = this.sent.text('text');
  /** Empty unless it is a web address. */
  readonly Url = /^https?:\/\//i.test(this.sent.text('url')) ? this.sent.text('url') : '';
  readonly UrlText = this.sent.text('urlText');
}

/** The commission and the limits of a transfer from card to card. */
export class TransferCommissionInfo extends ServerModel {
  readonly DocModule = findName(DocModule, this.sent.text('docModule'));
  readonly DocType = findName(DocumentType, this.sent.text('docType'));
  readonly AvailableCurrencyCodes = this.sent.textList('availableCurrencyCodes');
  readonly RequireExpireAndSecureCode = this.sent.flag('requireExpireAndSecureCode');
  readonly CommissionAmount = this.sent.number('commissionAmount') ?? 0;
  readonly PayerMinAmount = this.sent.number('payerMinAmount');
  readonly PayerMaxAmount = this.sent.number('payerMaxAmount');
  readonly PayeeMinAmount = this.sent.number('payeeMinAmount');
  readonly PayeeAmount = this.sent.number('payeeAmount') ?? 0;
  readonly PayerAmount = this.sent.number('payerAmount') ?? this.PayeeAmount;
  readonly PayerAmountCurrencyCode = this.sent.text('payerAmountCurrencyCode');
  readonly PayeeAmountCurrencyCode = this.sent.text('payeeAmountCurrencyCode');
  readonly Conversion = this.sent.flag('conversion');
  readonly CurrencyRate = this.sent.number('currencyRate');
  readonly Scale = this.sent.number('scale');
  readonly Offer = this.sent.record('offer') && new OfferAgreementSettings(this.sent.record('offer'));
}
