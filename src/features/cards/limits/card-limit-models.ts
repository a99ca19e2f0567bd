import { ServerModel, cleanDto } from '@/core/utilities';
import { DocumentModelBase } from '@/documents';

export const limitChangeTitle = 'Заявление на изменение лимита карты';

/** A type or a period of limits. */
export class CardLimitDictionaryItem extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Code = this.sent.text('code');
  readonly Caption = this.sent.text('caption');
  readonly Description = this.sent.text('description');
}

/** A kind of limit: a type for a period. */
export class CardLimitModel extends CardLimitDictionaryItem {
  readonly LimitType = this.sent.text('limitType');
  readonly LimitPeriod = this.sent.text('limitPeriod');
  readonly MaxLimit = this.sent.number('maxLimit') ?? 0;
}

/** A limit of a card, and what is left of it in this period. */
export class CardLimitInfo extends ServerModel {
  readonly LimitTypeCode = this.sent.text('limitTypeCode');
  readonly LimitPeriodCode = this.sent.text('limitPeriodCode');
  readonly LimitAmount = this.sent.number('limitAmount') ?? 0;
  readonly CurrentLimitBalance = this.sent.number('currentLimitBalance') ?? 0;
  readonly MaxOperationCount = this.sent.number('maxOperationCount') ?? 0;
  readonly RemainingOperationCount = this.sent.number('remainingOperationCount');
  /** It counts operations, not money; also when none are left or allowed. */
  readonly IsOperationsCount =
    this.RemainingOperationCount !== undefined &&
    (this.MaxOperationCount > 0 || !this.sent.has('limitAmount'));
}

/** A request to change one limit of the card that `AccId` names. */
export class CardLimitChangeRequest extends DocumentModelBase {
  override IsOrder = true;
  override Title = limitChangeTitle;
  AccId = '';
  CardLimits: object[] = [];
  /** Local date-times. */
  PeriodLimitFrom?: string;
  PeriodLimitTo?: string;

  constructor() {
    super('qorsaul', 'request_change_limit_velk');
  }

  override toDto(): Record<string, unknown> {
    return cleanDto({
      accId: this.AccId,
      cardLimits: this.CardLimits,
      agreeRules: this.AgreeRules?.toString(),
      periodLimitFrom: this.PeriodLimitFrom,
      periodLimitTo: this.PeriodLimitTo,
    });
  }
}
