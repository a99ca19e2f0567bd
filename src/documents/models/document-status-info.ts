import { DateUtils, ServerRecord } from '@/core/utilities';
import { DocumentStatus, SignStatus } from '../kinds/document-status';
import { StatusRecord } from '../kinds/merged-status';
import { findName } from '../kinds/names';

/** The states of a document that was sent, and is neither declined nor recalled. */
const taken: readonly (DocumentStatus | undefined)[] = [
  'for_send',
  'send',
  'in_progress',
  'for_pay',
  'for_accept',
  'accepted',
  'end',
];

/** Where the bank is with a document. */
export class DocumentStatusInfo implements StatusRecord {
  readonly Status?: DocumentStatus;
  readonly StatusName: string;
  readonly StatusCaption: string;
  readonly SignStatus?: SignStatus;
  readonly SignStatusCaption: string;
  readonly RegisterStamp?: Date;
  readonly ExecuteStamp?: Date;
  readonly DeclineStamp?: Date;
  /** Why the bank declined it. */
  readonly DeclineInfo: string;

  constructor(document: object) {
    const sent = new ServerRecord(document);
    const stamp = (key: string) => DateUtils.parseDottedDateTime(sent.text(key)) ?? undefined;
    this.Status = findName(DocumentStatus, sent.text('status'));
    this.StatusName = sent.text('statusName') || sent.text('systemStatus');
    // Without a caption a state that the app doesn't know would pass for none, which means that it is over.
    const isUnknown = !this.Status && !!sent.text('status');
    this.StatusCaption = sent.text('statusCaption') || (isUnknown ? 'В обработке' : '');
    this.SignStatus = sent.number('signStatus');
    this.SignStatusCaption = sent.text('signStatusCaption');
    this.RegisterStamp = stamp('registerStamp');
    this.ExecuteStamp = stamp('executeStamp');
    this.DeclineStamp = stamp('declineStamp');
    this.DeclineInfo = sent.text('declineInfo');
  }

  /** Nobody has handed it to the bank yet. */
  get IsUnsent(): boolean {
    return this.Status === 'new' || this.Status === 'imported';
  }

  /** It waits for a signature. */
  get ForSign(): boolean {
    return this.IsUnsent && this.SignStatus !== SignStatus.signed;
  }

  /** The bank has finished with it, one way or the other. */
  get IsEnd(): boolean {
    return this.Status === 'end' || this.Status === 'decline';
  }

  /** The bank has carried it out. */
  get Complete(): boolean {
    return this.Status === 'end';
  }

  /** The bank works on it, or has carried it out. */
  get IsTaken(): boolean {
    return taken.includes(this.Status);
  }

  /** The bank won't carry it out. */
  get IsDeclined(): boolean {
    return this.Status === 'decline' || this.Status === 'rejected';
  }

  get IsImported(): boolean {
    return (
      this.Status === 'imported' || (this.Status === 'draft' && this.SignStatus === SignStatus.not_signed)
    );
  }
}
