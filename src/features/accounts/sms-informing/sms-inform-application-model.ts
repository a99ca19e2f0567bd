/*
 * Carries an application about SMS between the bank's record, a form and the table of details.
 * `fromDto` turns the bank's codes into captions, the details table prints those captions as they
 * are, and `toDto` turns them back into codes. `Action` steers the rest: it picks the title,
 * decides whether the old settings are sent, and decides whether a setting takes one row or two.
 */
import { ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow, DocumentModelBase, DocumentRowKind } from '@/documents';
import { SmsInformAction, convertSmsInformDirection, convertSmsInformFrequency } from './sms-inform-choices';

/**
 * The key type admits `undefined` so that an application without an action can be looked up; it
 * finds nothing and keeps the general title.
 */
const titles = new Map<string | undefined, string>([
  [SmsInformAction.On, 'Заявка на подключение SMS–информирования'],
  [SmsInformAction.Off, 'Заявка на отключение SMS–информирования'],
  [SmsInformAction.Change, 'Заявка на изменение SMS–информирования'],
]);

/** Asks the bank to start, change or stop the SMS about an account. Frequencies and directions are held as captions. */
export class SmsInformApplicationModel extends DocumentModelBase {
  override Title = 'Заявление на подключение/изменение/отключение SMS–информирования';
  override IsOrder = true;

  AccId?: string;
  /** The account that pays the fee. */
  ComissionAccID?: string;
  /** A `SmsInformAction`. */
  Action?: string;
  /**
   * The old values are sent only with a change, while the new ones are sent with whatever action
   * is set.
   */
  OldPhone?: string;
  NewPhone?: string;
  OldInformType?: string;
  NewInformType?: string;
  OldOperationType?: string;
  NewOperationType?: string;

  protected override readonly offActions = ['create', 'update'];

  constructor() {
    super('qorsaul', 'doc_sms_inform');
  }

  /**
   * Account ids, phones and the action are kept as sent; only the four type fields pass through
   * the converters.
   */
  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    // Empty text becomes `undefined`, so an absent setting looks the same however the bank sent
    // it, and `settingRows` can compare old and new directly.
    const read = (key: string) => sent.text(key) || undefined;
    this.AccId = read('accId');
    this.ComissionAccID = read('commissionAccId');
    this.Action = read('action');
    this.OldPhone = read('oldPhone');
    this.NewPhone = read('newPhone');
    // Code '2' becomes 'Один раз в час' here, while the direction converter below reads '2' as
    // 'Исходящие', so the two must not be swapped. An unknown code gives `undefined`.
    this.OldInformType = convertSmsInformFrequency(read('oldInformType'));
    this.NewInformType = convertSmsInformFrequency(read('newInformType'));
    this.OldOperationType = convertSmsInformDirection(read('oldOperationType'));
    this.NewOperationType = convertSmsInformDirection(read('newOperationType'));
    this.Title = titles.get(this.Action) ?? this.Title;
  }

  /**
   * The same converters work in reverse here, as their map holds both directions: 'Один раз в час'
   * goes out as '2'. When the action isn't a change, the spread of `false` adds no old fields.
   */
  override toDto(): Record<string, unknown> {
    return cleanDto({
      ...super.toDto(),
      accId: this.AccId || undefined,
      commissionAccId: this.ComissionAccID || undefined,
      action: this.Action,
      newInformType: convertSmsInformFrequency(this.NewInformType),
      newOperationType: convertSmsInformDirection(this.NewOperationType),
      newPhone: this.NewPhone || undefined,
      ...(this.Action === SmsInformAction.Change && {
        oldInformType: convertSmsInformFrequency(this.OldInformType),
        oldOperationType: convertSmsInformDirection(this.OldOperationType),
        oldPhone: this.OldPhone || undefined,
      }),
    });
  }

  override createDetailsTable(): DocumentDetailRow[] {
    // Any action but connecting, an absent one included, gets the general caption.
    const title =
      this.Action === SmsInformAction.On ? 'Счет подключения SMS-информирования' : 'Счет SMS-информирования';
    // Passes a missing direction through, so the row never reads 'undefined операции'; 'Входящие'
    // becomes 'Входящие операции'.
    const operations = (direction?: string) => direction && `${direction} операции`;
    return super.createDetailsTable([
      ...(this.AccId
        ? [new DocumentDetailRow({ title, loadExtraOptions: { accNumberById: this.AccId } })]
        : []),
      ...this.settingRows('Номер SMS-информирования', this.OldPhone, this.NewPhone, DocumentRowKind.Phone),
      ...this.settingRows('Вид информирования', this.OldInformType, this.NewInformType),
      ...this.settingRows(
        'Тип информирования',
        operations(this.OldOperationType),
        operations(this.NewOperationType),
      ),
    ]);
  }

  /** A change lists only what changes: the old value, then the new one. */
  private settingRows(
    title: string,
    before?: string,
    after?: string,
    type?: DocumentRowKind,
  ): DocumentDetailRow[] {
    // Both rows of a change get the same `type`, so an old phone is presented in the same way as a
    // new one.
    const row = (caption: string, body?: string) => new DocumentDetailRow({ title: caption, body, type });
    if (this.Action !== SmsInformAction.Change) {
      return [row(title, after)];
    }
    // Equal values, two absent ones included, give no rows. Going from once a day to once an hour
    // gives two: the old caption under `title`, then the new one under 'Изменить на'.
    return before === after ? [] : [row(title, before), row('Изменить на', after)];
  }
}
