import { ServerModel } from '@/core/utilities';

/** Why a card may be blocked. */
export class CardLockReason extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Code = this.sent.text('code');
  readonly Caption = this.sent.text('caption');
  readonly Description = this.sent.text('description');
}

/** Blocks or unblocks a card at once, without a signed claim. */
export class CardLockRequest {
  AgreeRules = false;
  Description = '';
  /** The code of a `CardLockReason`. */
  Reason = '';

  constructor(
    readonly CardId: string,
    /** True blocks, false unblocks. */
    readonly IsLocked: boolean,
  ) {}

  toDto() {
    return {
      accId: this.CardId,
      agreeRules: this.AgreeRules ? 1 : 0,
      description: this.Description,
      reason: this.Reason,
    };
  }
}
