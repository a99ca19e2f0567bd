import { Injectable } from '@angular/core';
import { ServerRecord, cleanDto } from '@/core/utilities';
import { DocumentDetailRow, DocumentFactoryBase, DocumentModelBase, DocumentRowKind } from '@/documents';

/** What a request says for one parameter of its type. The bank gives every value back as a text. */
export interface ParamValue {
  readonly key: string;
  readonly value: string | number | boolean | null | readonly string[];
}

/** The values of a parameter that the bank keeps as records of their own, such as phones. */
export interface EntityValue {
  readonly key: string;
  readonly value: readonly string[];
  readonly attributeId: string;
  readonly typeId?: string;
}

const titles: Readonly<Record<string, string | undefined>> = {
  reqSMSinfo: 'Заявки на подключение/отключение СМС-информирования по карте',
  reqSP: 'Заявление на подключение Зарплатного проекта',
  reqAQR: 'Заявление на подключение Эквайринга',
  req3DS: 'Заявление на подключение/отключение MIR Accept',
  reqACCsms: 'Заявление на подключение/отключение СМС-информирования по счету',
};

const acquiringCaptions: Readonly<Record<string, string | undefined>> = {
  Contact_FIO: 'ФИО контактного лица',
  Contact_Phone: 'Телефон контактного лица',
  Account: 'Номер расчетного счета для зачисления средств по операциям',
  Contact_Email: 'Email контактного лица',
  Comment: 'Фактический адрес установки',
  TypeCodeAQR: 'Тип услуги',
};

const offForAccountSms = [
  'create',
  'copy',
  'view',
  'sign_list',
  'upload_signed_doc',
  'control',
  'sendPrintForm',
  'edit',
];

/** A request on a form that the bank defines. */
export class ClientRequestDocument extends DocumentModelBase {
  override IsOrder = true;
  TypeId?: string;
  TypeCode = '';
  /** The branch that serves it, and the code of that branch's city. */
  RequestBranchId?: string;
  Place?: string;
  BranchTimezone?: string;
  ParamValues: readonly ParamValue[] = [];
  ParamValuesEntity: readonly EntityValue[] = [];

  // Who asks
  Inn?: string;
  Kpp?: string;
  Fullname?: string;
  ClientRef?: string;
  ClientId?: string;

  constructor(record?: object) {
    super('qorsaul_req', 'client_request');
    if (record) {
      this.fromDto(record);
    }
  }

  override fromDto(record: object): void {
    super.fromDto(record);
    const sent = new ServerRecord(record);
    const text = (key: string) => sent.text(key) || undefined;
    this.TypeId = text('typeId');
    this.TypeCode = sent.text('typeCode');
    this.RequestBranchId = text('requestBranchId');
    this.Place = text('place');
    this.BranchTimezone = text('branchTimezone');
    this.Inn = text('inn');
    this.Kpp = text('kpp');
    this.Fullname = text('fullname');
    this.ClientRef = text('clientRef');
    this.ClientId = text('clientId');
    this.ParamValues = sent
      .list('paramValues')
      .map((pair) => new ServerRecord(pair))
      .map((pair) => ({ key: pair.text('key'), value: pair.text('value') }));
    this.Title = titles[this.TypeCode] ?? 'Заявления';

    // No page changes a saved request.
    const off = ['update', ...(this.TypeCode === 'reqACCsms' ? offForAccountSms : [])];
    this.Actions = this.Actions.filter((action) => !off.includes(action)).map((action) =>
      action === 'print' ? 'print_form' : action,
    );
  }

  override toDto(): Record<string, unknown> {
    return cleanDto({
      id: this.Id,
      requestBranchId: this.RequestBranchId,
      place: this.Place,
      typeId: this.TypeId,
      paramValues: this.ParamValues,
    });
  }

  /** The bodies that follow the saved request: one for each text of `ParamValuesEntity`. */
  toDtoEntity(): object[] {
    return this.ParamValuesEntity.flatMap(({ key, value: texts, attributeId, typeId }) =>
      texts.map((value) => cleanDto({ typeId, attributeId, paramValues: [{ key, value }] })),
    );
  }

  override createDetailsTable(): DocumentDetailRow[] {
    return super.createDetailsTable(this.TypeCode === 'reqAQR' ? this.ParamValues.flatMap(acquiringRow) : []);
  }
}

function acquiringRow({ key, value }: ParamValue): DocumentDetailRow[] {
  const [title, body] = [acquiringCaptions[key], `${value ?? ''}`];
  if (!title || !body) {
    return [];
  }
  const type = key === 'Contact_Phone' ? DocumentRowKind.Phone : DocumentRowKind.PlainText;
  const loadExtraOptions = key === 'TypeCodeAQR' ? { acquiringServicesByCodes: body } : undefined;
  return [new DocumentDetailRow({ title, body, type, loadExtraOptions })];
}

@Injectable({ providedIn: 'root' })
export class ClientRequestDocumentFactory extends DocumentFactoryBase {
  createModel(): ClientRequestDocument {
    return new ClientRequestDocument();
  }
}
