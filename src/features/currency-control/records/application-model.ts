import { DocumentDetailRow, DocumentModelBase, DocumentType } from '@/documents';
import { Fields, Values, neverWritten, readFields } from '@/documents/fields';
import { text } from './record-fields';

/** What the bank writes into an application when it takes it. */
export const bankMarks = {
  RegNumber: neverWritten(text),
  ExecuteRealName: neverWritten(text),
};

/** The base of a document for currency control that has these members besides the common ones, and reads them. */
export function applicationWith<Of extends Fields>(fields: Of) {
  class Application extends DocumentModelBase {
    constructor(kind: DocumentType, title: string) {
      super('qorsaul_curr', kind);
      this.IsOrder = true;
      this.Title = title;
    }

    override fromDto(record: object): void {
      super.fromDto(record);
      Object.assign(this, readFields(record, fields));
    }
  }
  return Application as unknown as new (kind: DocumentType, title: string) => DocumentModelBase & Values<Of>;
}

export function textRow(title: string, value?: string | number): DocumentDetailRow {
  return new DocumentDetailRow({ title, body: value ? `${value}` : undefined });
}

export function bankMarkRows({ RegNumber, ExecuteRealName }: Values<typeof bankMarks>): DocumentDetailRow[] {
  return [textRow('Регистрационный номер', RegNumber), textRow('Ответственный исполнитель', ExecuteRealName)];
}

export function attachmentsRow({ Id }: DocumentModelBase): DocumentDetailRow {
  return new DocumentDetailRow({
    title: 'Приложенные документы',
    loadExtraOptions: { attachedFilesByDocId: Id },
  });
}
