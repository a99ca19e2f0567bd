import { ServerModel, ServerRecord } from '@/core/utilities';

/** What the company hasn't read. */
export class MailCounters extends ServerModel {
  readonly Count = this.sent.number('count') ?? 0;
  readonly Ids = this.sent.textList('ids');
  /** The ids of the letters that must be read; only the second counter names them. */
  readonly RequiredIds = this.sent
    .list('unreadMails')
    .map((entry) => new ServerRecord(entry))
    .filter((entry) => entry.flag('requiredReading'))
    .map((entry) => entry.text('id'));

  constructor(
    record?: object | null,
    /** The bank didn't tell, so nothing counts as unread. */
    readonly HasFailed = false,
  ) {
    super(record);
  }
}
