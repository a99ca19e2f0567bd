/*
 * Keeps the bank's forms as data: which parameters each one takes, and which lists of phones.
 * Small builders make drafts without ids, and `requestType` gives each draft an id from the form's
 * number and its place. Drafts that several forms share, such as the card or the contact, are
 * written once and copied into each form with an id of its own. The routes describe these forms to
 * clients, and saved requests are checked against the same data.
 */
import { readItems } from '../core/items.ts';

export interface Parameter {
  id: string;
  /**
   * The key under which a request carries the value. A name that contains "Acc" makes the field
   * one for an account, both in the check and in the described form.
   */
  attributeName: string;
  caption: string;
  description?: string;
  /**
   * The check treats LOGICAL and LONG specially; other codes rely on REGEX and MAXLENGTH.
   */
  typeCode: string;
  mandatory: boolean;
  hidden?: boolean;
  /** MAXLENGTH, REGEX, MASK, ENTITY_TYPE. */
  properties?: Record<string, string>;
}

/** A form of the bank. Each of its `phones` takes a list, which is posted phone by phone. */
export interface RequestType {
  id: string;
  code: string;
  caption: string;
  parameters: Parameter[];
  phones: Parameter[];
}

export const phoneEntity = { id: '17', code: 'Phone', caption: 'Номер телефона' };

export const acquiringServices = readItems(
  `POS Торговый эквайринг
   ECOM Интернет-эквайринг
   MPOS Мобильный эквайринг
   QR Оплата по QR-коду`,
  9101,
).map((service) => ({ ...service, description: '' }));

type Draft = Omit<Parameter, 'id'>;

function parameter(attributeName: string, caption: string, more: Partial<Draft> = {}): Draft {
  // `more` comes last, so it overrides the defaults: a mandatory STRING.
  return { attributeName, caption, typeCode: 'STRING', mandatory: true, ...more };
}

function phoneList(name: string, caption: string): Draft {
  const properties = { ENTITY_TYPE: phoneEntity.id };
  // Phones arrive after the request is saved, so a list can't be demanded at that point.
  // `ENTITY_TYPE` names the same id that a posted phone must give as its `typeId`.
  return parameter(name, caption, { typeCode: 'REFENTITY_UL', mandatory: false, properties });
}

function requestType(id: string, code: string, caption: string, drafts: Draft[], phones: Draft[] = []) {
  // The numbering runs on from parameters to phones, which keeps ids unique within a form. Form 34
  // has three parameters, 3410 to 3412, and two lists, 3413 and 3414. A parameter put in the
  // middle shifts the ids after it.
  const all = [...drafts, ...phones].map((draft, index) => ({ ...draft, id: `${id}${10 + index}` }));
  return { id, code, caption, parameters: all.slice(0, drafts.length), phones: all.slice(drafts.length) };
}

const operation = parameter('Operation', 'Действие', { properties: { REGEX: '^(ADD|EDIT|DEL)$' } });
const card = parameter('CardNumber', 'Номер карты');
const feeAccount = parameter('AccComission', 'Счет списания комиссии');
const contact = [
  parameter('Contact_FIO', 'ФИО контактного лица', { properties: { MAXLENGTH: '120' } }),
  parameter('Contact_Phone', 'Телефон контактного лица', {
    properties: { MASK: '+7 (999) 999-99-99', REGEX: '^7\\d{10}$' },
  }),
  parameter('Contact_Email', 'Email контактного лица', {
    mandatory: false,
    properties: { REGEX: '^[^@\\s]+@[^@\\s]+\\.[^@\\s]+$' },
  }),
];
/**
 * Mandatory by default, and since it is LOGICAL, a request passes only with "true".
 */
const consent = parameter('Agree', 'С условиями и тарифами банка согласен', { typeCode: 'LOGICAL' });

/** The forms that the bank offers. A test may add to a type's parameters, or take a type away. */
export class RequestTypes {
  /**
   * The order here is the order in which clients get the forms.
   */
  all: RequestType[] = [
    requestType('31', 'reqAQR', 'Заявление на подключение Эквайринга', [
      parameter('TypeCodeAQR', 'Тип услуги'),
      parameter('Account', 'Счет для зачисления средств'),
      parameter('Comment', 'Фактический адрес установки', {
        description: 'Для интернет-эквайринга укажите адрес сайта',
        properties: { MAXLENGTH: '250' },
      }),
      ...contact,
      parameter('Channel', 'Канал обращения', { mandatory: false, hidden: true }),
      consent,
    ]),
    requestType('32', 'reqSP', 'Заявление на подключение Зарплатного проекта', [
      parameter('EmployeeCount', 'Количество сотрудников', { typeCode: 'LONG' }),
      parameter('WageFund', 'Фонд оплаты труда в месяц, руб.', { typeCode: 'NUMBER', mandatory: false }),
      ...contact,
      consent,
    ]),
    requestType('33', 'req3DS', 'Заявление на подключение/отключение MIR Accept', [operation, card]),
    requestType(
      '34',
      'reqSMSinfo',
      'Заявка на СМС-информирование по карте',
      [feeAccount, card, operation],
      [phoneList('PhoneNew', 'Новый номер'), phoneList('PhoneOld', 'Прежний номер')],
    ),
    requestType(
      '35',
      'reqACCsms',
      'Заявление на СМС-информирование по счету',
      [feeAccount, parameter('Account', 'Номер расчетного счета'), operation],
      [phoneList('Phone', 'Номер телефона')],
    ),
  ];

  /** A type by its id or code. */
  find(name: unknown): RequestType | undefined {
    // The name is turned into text first, so 31 and "31" find the same form, and a missing
    // `typeId` finds none.
    return this.all.find(({ id, code }) => [id, code].includes(`${name}`));
  }
}
