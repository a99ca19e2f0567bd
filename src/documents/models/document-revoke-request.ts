/*
 * Turns the bank's record of a recall request into members, and these into rows for the screen and
 * a record to send. fromDto fills the plain texts through the `texts` map and takes the facts
 * about the recalled document from the nested `displayedFields.list`. createDetailsTable and
 * getFieldValue read what fromDto left, so they have nothing to show before it has run.
 */
import { cleanDto, ServerRecord } from '@/core/utilities';
import { plainText, readFields, under } from '../fields';
import { DocumentDetailRow, DocumentRowKind } from '../kinds/document-detail-row';
import { DocumentModelBase } from './document-model-base';

const texts = under(plainText, {
  Cause: 'cause',
  CancelDocId: 'cancelDocId',
  CancelDocName: 'cancelDocName',
  CancelDocNumber: 'cancelDocNumber',
  AccNumber: 'accNumber',
  Amount: 'amount',
});

/** A fact about the recalled document, as the bank shows it. */
export interface DisplayedField {
  fieldType: string;
  caption: string;
  value: string;
}

/**
 * Fields of other types get no row; the currency is kept apart because its row depends on how many
 * currencies there are.
 */
const shownFields = ['ACCOUNT', 'IBAN', 'MONEY', 'DOC_DATE', 'COMPANY_NAME'];
const currency = 'VIRTUAL_CURR_ISO_CODE';

/** Asks the bank not to carry out a document that was sent already. */
export class DocumentRevokeRequest extends DocumentModelBase {
  override IsOrder = true;
  override Title = 'Заявка на отзыв документа';
  /** Why the user recalls it. */
  Cause?: string;
  CancelDocId?: string;
  CancelDocName?: string;
  CancelDocNumber?: string;
  AccNumber?: string;
  Amount?: string;
  DisplayedFields: DisplayedField[] = [];

  constructor() {
    super('qorsaul', 'request_cancel');
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    Object.assign(this, readFields(record, texts));
    const fields = new ServerRecord(record).record('displayedFields');
    this.DisplayedFields = new ServerRecord(fields).list<DisplayedField>('list');
  }

  override toDto(): Record<string, unknown> {
    // The name, the number and the displayed fields are for showing and aren't added to the record
    // here.
    const { CancelDocId: cancelDocId, Cause: cause, Amount: amount, AccNumber: accNumber } = this;
    return cleanDto({ ...super.toDto(), cancelDocId, cause, amount, accNumber });
  }

  /** The value of the first displayed field of this type, or with this caption. */
  getFieldValue(key: string, byCaption = false): string | undefined {
    // The first match wins when several fields share a type or caption; without a match the result
    // is undefined.
    return this.DisplayedFields.find(({ caption, fieldType }) => (byCaption ? caption : fieldType) === key)
      ?.value;
  }

  override createDetailsTable(): DocumentDetailRow[] {
    // The number's row gets no body when there is no number, instead of a lone "№" or "№
    // undefined".
    return super.createDetailsTable([
      new DocumentDetailRow({ title: 'Причина отказа', body: this.Cause }),
      new DocumentDetailRow({ title: 'Отзываемый документ', body: this.CancelDocName }),
      new DocumentDetailRow({
        title: 'Номер документа',
        body: this.CancelDocNumber && `№ ${this.CancelDocNumber}`,
      }),
      ...this.describeDocument(),
    ]);
  }

  /** Amounts carry their currency when there is only one; otherwise it has rows of its own. */
  private describeDocument(): DocumentDetailRow[] {
    // A set, so that two fields that both say USD still count as one currency.
    const currencies = new Set(
      this.DisplayedFields.filter(({ fieldType }) => fieldType === currency).map(({ value }) => value),
    );
    // Undefined for no currency and for several. A sole currency with an empty text is falsy too,
    // so below it counts as none to attach.
    const [single] = currencies.size === 1 ? currencies : [];
    // Rows keep the order of the fields. MONEY 100 with USD gives one row with the amount 100 in
    // USD; with USD and EUR it gives three rows: 100, USD, EUR.
    return this.DisplayedFields.filter(
      ({ fieldType }) => shownFields.includes(fieldType) || (!single && fieldType === currency),
    ).map(({ fieldType, caption: title, value }) =>
      single && fieldType === 'MONEY'
        ? new DocumentDetailRow({
            title,
            body: { amount: value, currencyISO: single },
            type: DocumentRowKind.Money,
          })
        : new DocumentDetailRow({ title, body: value }),
    );
  }
}
