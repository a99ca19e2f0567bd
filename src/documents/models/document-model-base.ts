import { cleanDto, DateUtils, ServerRecord } from '@/core/utilities';
import { plainText, readFields, under } from '../fields';
import { DocModule } from '../kinds/doc-module';
import { DocumentDetailRow, DocumentRowKind } from '../kinds/document-detail-row';
import { DocumentIdentity } from '../kinds/document-identity';
import { SignStatus } from '../kinds/document-status';
import { DocumentType } from '../kinds/document-type';
import type { OperationSummary } from '../kinds/operation-summary';
import { DocumentAttachment } from './document-attachment';
import { DocumentStatusInfo } from './document-status-info';

const texts = under(plainText, {
  Id: 'id',
  Name: 'name',
  Description: 'description',
  DocNumber: 'docNumber',
  CorrAccNumber: 'corrAccNumber',
  DeclineInfo: 'declineInfo',
});

/** What all documents have in common. A kind extends `fromDto`, `toDto` and `createDetailsTable`. */
export class DocumentModelBase extends DocumentIdentity {
  Name?: string;
  Description?: string;
  DocNumber?: string;
  DocDate?: Date;
  CorrAccNumber?: string;
  /** The user accepts the conditions; absent where the form doesn't ask. */
  AgreeRules?: boolean;
  /** The user read the bank's warnings and goes on. */
  IgnoreWarnings?: boolean;
  /** Chosen files, uploaded when the document is saved. */
  Files?: readonly File[];

  // What the bank says about it
  Status?: DocumentStatusInfo;
  /** What can be done with it. */
  Actions: string[] = [];
  Attachments: DocumentAttachment[] = [];
  CreateStamp?: Date;
  ChangeStamp?: Date;
  ExecuteStampClient?: Date;
  DeclineStampClient?: Date;
  ChangeStampClient?: Date;
  /** Why the bank declined it. */
  DeclineInfo?: string;
  DocInfo?: unknown;

  /** It asks the bank for something, rather than orders a payment. */
  IsOrder = false;
  Title?: string;
  /** The page with the form of its kind, below /cabinet. Only what the bank sent has it. */
  formPage?: string;
  /** Actions that this kind doesn't offer, whatever the bank says. */
  protected readonly offActions: readonly string[] = [];

  constructor(module?: DocModule, kind?: DocumentType) {
    super(module, kind);
  }

  fromDto(record: object): void {
    const sent = new ServerRecord(record);
    Object.assign(this, readFields(record, texts));
    this.AgreeRules = sent.has('agreeRules') ? sent.flag('agreeRules') : undefined;
    this.CreateStamp = sent.date('createstamp') ?? sent.date('createStamp');
    this.ChangeStamp = sent.date('changestamp') ?? sent.date('changeStamp');
    this.DocDate = sent.date('docDate') ?? this.CreateStamp;
    this.ExecuteStampClient = sent.date('executeStampClient');
    this.DeclineStampClient = sent.date('declineStampClient');
    this.ChangeStampClient = sent.date('changeStampClient');
    this.Status = sent.has('status') ? new DocumentStatusInfo(record) : undefined;
    const attachments = sent.has('attach') ? sent.list('attach') : sent.list('attachments');
    this.Attachments = DocumentAttachment.prepareData(attachments, this.Id ?? '');
    this.DocInfo = (record as { docInfo?: unknown }).docInfo;
    this.setActions(sent.textList('actions'));
  }

  /** The body with which the document is saved. */
  toDto(): Record<string, unknown> {
    return cleanDto({
      docModule: this.DocModule,
      docType: this.DocType,
      id: this.Id || undefined,
      name: this.Name,
      description: this.Description,
      docDate: this.DocDate && DateUtils.toIsoDate(this.DocDate),
      agreeRules: this.AgreeRules,
      ignoreWarnings: this.IgnoreWarnings,
    });
  }

  /** The body for addresses that name the module and the kind themselves. */
  toDtoWithoutKind(): Record<string, unknown> {
    const body = this.toDto();
    delete body['docModule'];
    delete body['docType'];
    return body;
  }

  /** What the document's page tells about it: the rows that say something, and a place for the signatures. */
  createDetailsTable(rows: readonly DocumentDetailRow[] = []): DocumentDetailRow[] {
    if (rows.length === 0) {
      return [];
    }
    const filled = rows.filter(({ Body, LoadExtraOptions }) => Body || LoadExtraOptions);
    return [
      new DocumentDetailRow({ title: 'Данные', body: filled, type: DocumentRowKind.Table }),
      new DocumentDetailRow({ title: 'Подпись', body: [], type: DocumentRowKind.Loader }),
    ];
  }

  /** What its row in the history says, where the payee and the amount won't do. */
  createSummary(): OperationSummary {
    return {};
  }

  private setActions(actions: readonly string[]): void {
    const isSigned = this.Status && this.Status.SignStatus !== SignStatus.not_signed;
    this.Actions = actions.filter(
      (action) => !this.offActions.includes(action) && !(isSigned && action === 'delete'),
    );
  }
}

/** A copy of the document, of today: the bank gives it an id and a number of its own. */
export function toNewDocument<Model extends DocumentModelBase>(document: Model): Model {
  const copy = Object.assign(Object.create(Object.getPrototypeOf(document) as object) as Model, document);
  return Object.assign(copy, { Id: undefined, DocNumber: undefined, DocDate: new Date() });
}
