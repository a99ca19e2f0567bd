import { ServerModel } from '@/core/utilities';
import { PayControlTransferState } from '@/signing/flow';

export enum PayControlConfirmationType {
  Push,
  Offline,
}

export type PayControlTransactionStatus = PayControlTransferState['State'];

export interface PayControlUser {
  readonly Id: string;
  readonly Email?: string;
  readonly PayControlId?: string;
}

/** What the caller wants confirmed. */
export interface CreateTransactionRequest {
  /** Under this key its transaction is watched. */
  readonly RequestId: string;
  readonly UserId: string;
  toDto(): object;
}

/** Something that the PayControl server asks a user to confirm. */
export class PayControlTransactionModel extends ServerModel {
  readonly TransactionId = this.sent.text('transactionId');
  readonly ConfirmationType =
    PayControlConfirmationType[this.sent.text('type') === 'Offline' ? 'Offline' : 'Push'];
  readonly QrCode = this.sent.text('qrCode');
  readonly Timeout = this.sent.number('timeout');

  constructor(
    readonly CreateTransactionModel: CreateTransactionRequest,
    record: object,
  ) {
    super(record);
  }
}

const known: readonly PayControlTransactionStatus[] = ['pushSent', 'confirmed', 'declined'];

export class PayControlTransactionState extends ServerModel implements PayControlTransferState {
  readonly State = known.find((status) => status === this.sent.text('status')) ?? 'unknown';
  readonly StateDescription = this.sent.text('statusDescription');
  readonly IsDecided = this.State === 'confirmed' || this.State === 'declined';
}
