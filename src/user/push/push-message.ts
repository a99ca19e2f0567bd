import { ServerModel } from '@/core/utilities';

/** A notice as the bank's history keeps it. */
export class PushMessage extends ServerModel {
  readonly id = this.sent.text('id');
  readonly title = this.sent.text('title');
  readonly message = this.sent.text('message');
  readonly sendTime = this.sent.date('sendTime');
  readonly read = this.sent.flag('read');
}
