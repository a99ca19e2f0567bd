/*
 * Reads two answers about a deal, its commission and its settlement date, into fields ready for
 * display. The fields are set in the order they are declared and later ones use earlier ones, so
 * that order matters.
 */
import { DateUtils, ServerModel } from '@/core/utilities';

/** What the bank charges for a deal. */
export class ExchangeCommission extends ServerModel {
  readonly Code = this.sent.text('code');
  readonly Error = this.sent.text('error');
  readonly CommissionAmount = this.sent.number('commissionAmount');
  /** The commission in rubles. */
  readonly CommissionAmountNatCurr = this.sent.number('commissionAmountNatCurr');
  readonly ChargeAmountSend = this.sent.text('chargeAmountSend') || '0';
  /**
   * False for a zero as well as for a missing sum, so a commission of 0 isn't shown.
   */
  readonly ShowCommissionAmount = !!this.CommissionAmount;
  readonly ShowCommissionAmountNatCurr = !!this.CommissionAmountNatCurr;
}

/** When a deal would be settled. */
export class DealDate extends ServerModel {
  readonly Code = this.sent.text('code');
  /**
   * Any code but '0' is an error, a missing one included, and the date fields below then stay
   * undefined even if a date was sent.
   */
  readonly IsError = this.Code !== '0';
  readonly SettlementDatetime = this.IsError ? undefined : this.sent.text('date');
  readonly Date = this.IsError ? undefined : this.sent.date('date');
  /** "10:00" */
  readonly Time = this.Date?.toTimeString().slice(0, 5);
  /** "05.03.2026" */
  readonly SettlementDate = this.Date && DateUtils.toShortDate(this.Date);
  readonly Message = this.sent.text('message');
  readonly SystemMessage = this.sent.text('systemMessage');
  readonly UserMessage = this.sent.text('userMessage');
}
