/*
 * Defines how a client request is titled, checked, completed, carried out and printed, with its
 * form looked up from `typeId` each time. Handlers don't get raw fields first: `readRequest`
 * reduces them to the company, a map of values and the phone lists. A check goes from the general
 * to the particular: unknown names, then each parameter of the form, then the handler's own check
 * if it has one.
 */
import { Refusal } from '../bank.ts';
import type { Bank } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import { ClientRequests } from '../core/client-requests.ts';
import type { ClientRequest } from '../core/client-requests.ts';
import { dayOf, dottedDay } from '../core/days.ts';
import { Documents } from '../core/documents.ts';
import type { DocumentKind, Fields } from '../core/documents.ts';
import { Users } from '../core/users.ts';
import { Accounts } from '../products/accounts.ts';
import { RequestTypes } from './request-types.ts';
import type { Parameter, RequestType } from './request-types.ts';

/** How the bank treats a request on one of its forms, whatever the type. */
export function clientRequestKind(bank: Bank): DocumentKind {
  const handlingOf = (fields: Fields) => bank.get(ClientRequests).of(typeOf(bank, fields).code);
  return {
    title: (document) => typeOf(bank, document).caption,
    working: 'send',
    check: (fields, companyId) => {
      const request = readRequest(fields, companyId);
      const { parameters } = typeOf(bank, fields);
      // Only `parameters` count as known here, so a phone list's name among the values is refused
      // too. Phones have a route of their own.
      const unknown = Object.keys(request.values).find((key) =>
        parameters.every(({ attributeName }) => attributeName !== key),
      );
      if (unknown) {
        throw new Refusal('5102', `В заявке нет параметра ${unknown}`);
      }
      // This runs before the handler's check, which can therefore count on the mandatory values
      // being filled in.
      parameters.forEach((parameter) => checkValue(bank, parameter, request));
      handlingOf(fields).check?.(request);
    },
    complete: (fields, companyId) => {
      const organization = bank.get(Organizations).get(companyId);
      return {
        docModule: 'qorsaul_req',
        typeCode: typeOf(bank, fields).code,
        paramValues: readPairs(fields),
        // They stay in a request that is saved again.
        phones: fields['id'] ? bank.get(Documents).get(companyId, `${fields['id']}`)['phones'] : {},
        clientId: companyId,
        fullname: organization?.fullName,
        inn: bank.get(Users).company(companyId)?.inn,
        kpp: organization?.KPP,
      };
    },
    execute: (document) =>
      handlingOf(document).execute?.(readRequest(document, document.companyId), document),
    print: (document) => {
      const type = typeOf(bank, document);
      const { values, phones } = readRequest(document, document.companyId);
      const rows = [...type.parameters, ...type.phones].map(({ attributeName, caption, typeCode }) => {
        const value = values[attributeName] ?? phones[attributeName]?.join(', ') ?? '';
        // A LOGICAL without a value prints as "Нет", so its row stays, while other rows without a
        // value are dropped below.
        return [caption, typeCode === 'LOGICAL' ? (value === 'true' ? 'Да' : 'Нет') : value];
      });
      return {
        title: `${type.caption} № ${document.docNumber}`,
        facts: [`${document['fullname']}`, dottedDay(dayOf(document.docDate))],
        rows: rows.filter(([, value]) => value),
      };
    },
  };
}

/**
 * Throws instead of returning `undefined`, so callers use the result unguarded. A stored request
 * is refused as well once its form has been taken out of `RequestTypes`.
 */
export function typeOf(bank: Bank, fields: Fields): RequestType {
  const type = bank.get(RequestTypes).find(fields['typeId']);
  if (!type) {
    throw new Refusal('5101', 'Неизвестный тип заявки');
  }
  return type;
}

/** The bank keeps every value as a text. */
export function readPairs(fields: Fields): { key: string; value: string }[] {
  // One pair or an array of them both end up as a flat array, and a missing field as an empty one.
  // Values become text, so a posted `true` is "true", which the check and the print compare with.
  const pairs = [fields['paramValues'] ?? []].flat() as Fields[];
  return pairs.map(({ key, value }) => ({ key: `${key}`, value: `${value ?? ''}` }));
}

function readRequest(fields: Fields, companyId: string): ClientRequest {
  // When a key is repeated, the last value wins.
  const values = Object.fromEntries(readPairs(fields).map(({ key, value }) => [key, value]));
  return { companyId, values, phones: (fields['phones'] ?? {}) as ClientRequest['phones'] };
}

function checkValue(bank: Bank, parameter: Parameter, { companyId, values }: ClientRequest): void {
  const { attributeName, caption, mandatory, typeCode, properties = {} } = parameter;
  const value = values[attributeName];
  // A mandatory LOGICAL is filled in only by "true": with `Agree: false` the request is refused
  // just as if the field were absent.
  if (mandatory && (!value || (typeCode === 'LOGICAL' && value !== 'true'))) {
    throw new Refusal('5103', `Не заполнено поле "${caption}"`);
  }
  if (!value) {
    return;
  }
  // LONG takes digits only, whatever REGEX the parameter has. The test isn't anchored, so a REGEX
  // needs its own ^ and $ to cover the whole value.
  const pattern = typeCode === 'LONG' ? '^\\d+$' : (properties['REGEX'] ?? '');
  if (!new RegExp(pattern).test(value) || value.length > Number(properties['MAXLENGTH'] ?? Infinity)) {
    throw new Refusal('5104', `Неверно заполнено поле "${caption}"`);
  }
  // Parameters for accounts are known by "Acc" in their name, as in `Account` and `AccComission`.
  // The search is limited to the company, and the comparison lets through nothing but the
  // account's full number.
  if (attributeName.includes('Acc') && bank.get(Accounts).find(companyId, value).number !== value) {
    throw new Refusal('5104', `В поле "${caption}" нужен номер счета`);
  }
}
