/*
 * Answers the calls about client requests: the forms on offer, saving, reading and printing a
 * request, and adding phones to it. A request is saved first, which returns its id; phones are
 * then posted to that id one by one, until it is signed. Reading, printing and adding phones all
 * go through `findRequest`, which looks under the calling company and accepts only this type of
 * document.
 */
import { Refusal, asSent } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { branches } from '../core/banks.ts';
import { Documents } from '../core/documents.ts';
import type { Document } from '../core/documents.ts';
import { describe } from '../documents/document-view.ts';
import { printForm } from '../documents/print-form.ts';
import { Accounts } from '../products/accounts.ts';
import { readPairs, typeOf } from './request-kind.ts';
import { RequestTypes, acquiringServices, phoneEntity } from './request-types.ts';
import type { Parameter, RequestType } from './request-types.ts';

/**
 * Built once, when the module loads. The set drops repeated names and keeps the order in which
 * they first appear, so two branches in the first city share the one entry `CITY_1`.
 */
const cities = [...new Set(branches.map(({ cityName }) => cityName))].map((caption, index) => ({
  id: `${index + 1}`,
  code: `CITY_${index + 1}`,
  caption,
  branches: asSent(
    branches
      .filter(({ cityName }) => cityName === caption)
      .map(({ id, absCode, fullName, shortName, address }) => ({
        id,
        code: absCode,
        name: fullName,
        shortName,
        address,
      })),
  ),
}));

/** A form as this company sees it: its fields for accounts offer the company's ruble ones. */
function describeType({ bank, company }: Call, { parameters, phones, ...type }: RequestType): object {
  // Accounts of type "0" only, which leaves out the salary account that is opened with type "1".
  // The currency code compared here is RUR, not RUB.
  const accounts = bank
    .get(Accounts)
    .accounts.filter(
      ({ companyId, currency, type }) => companyId === company.id && currency === 'RUR' && type === '0',
    );
  const group = (caption: string, list: Parameter[]) => ({
    caption,
    parameters: asSent(
      list.map(({ properties = {}, mandatory, hidden = false, ...parameter }, index) => ({
        ...parameter,
        active: 'true',
        mandatory: `${mandatory}`,
        hidden: `${hidden}`,
        posNum: `${index + 1}`,
        properties: asSent(Object.entries(properties).map(([key, value]) => ({ key, value }))),
        dicItems: parameter.attributeName.includes('Acc')
          ? asSent(accounts.map(({ id }) => ({ code: id })))
          : undefined,
      })),
    ),
  });
  // A form without phone lists has no second group at all, rather than an empty one.
  const groups = [group('paramsReq', parameters), ...(phones.length ? [group('paramsPhone', phones)] : [])];
  return { ...type, needSign: 'true', paramGroups: asSent(groups) };
}

/**
 * `id` may be null because a query parameter can be absent. A document of another type gets the
 * same answer as one that isn't found.
 */
function findRequest({ bank, company }: Call, id: string | null): Document {
  const document = bank.get(Documents).get(company.id, id ?? '');
  if (document.docType !== 'client_request') {
    throw new Refusal('3014', 'Документ не найден');
  }
  return document;
}

function addPhone(call: Call): object {
  const request = findRequest(call, call.params['id']);
  // `attributeId` is the id of the list within the form, such as 3513 for `Phone` on form 35. Both
  // ids are compared as text, so 17 and "17" are equally good.
  const list = typeOf(call.bank, request).phones.find(({ id }) => id === `${call.body?.attributeId}`);
  if (!list || `${call.body.typeId}` !== phoneEntity.id) {
    throw new Refusal('5102', 'В заявке нет такого списка');
  }
  // The phones are part of what gets signed, so they are fixed from then on.
  if (request.signStatus !== 0) {
    throw new Refusal('3015', 'Подписанный документ изменить нельзя');
  }
  const phone = readPairs(call.body).find(({ key }) => key === 'PhoneNumber')?.value ?? '';
  // Eleven digits that begin with 7: 79160000001 passes, 9160000001 doesn't.
  if (!/^7\d{10}$/.test(phone)) {
    throw new Refusal('5104', 'Неверный номер телефона');
  }
  // The first phone creates its list. The push changes the stored document itself, so nothing is
  // saved afterwards.
  ((request['phones'] as Record<string, string[]>)[list.attributeName] ??= []).push(phone);
  return {};
}

/**
 * A POST to `client_request` with an empty body asks for the cities and their branches; with
 * fields it saves a request. There `docType` comes after the body, so the body can't turn it into
 * another type of document.
 */
export const requestRoutes: Routes = {
  'GET rest/corp/client_request/types': (call) => {
    const types = call.bank.get(RequestTypes).all.map((type) => describeType(call, type));
    return { requestTypeGroupJson: { caption: 'Заявления', requestTypes: asSent(types) } };
  },
  'GET rest/corp/client_request/entity_types': () => ({ requestEntityTypeJson: phoneEntity }),
  'POST rest/corp/client_request': ({ bank, company, body }) =>
    Object.keys(body ?? {}).length === 0
      ? { cityWithBranchesJson: cities }
      : { id: bank.get(Documents).save(company.id, { ...body, docType: 'client_request' }).id },
  'GET rest/corp/client_request/:id': (call) =>
    describe(call.bank, findRequest(call, call.params['id']), call.user),
  'POST rest/corp/client_request/:id/entity': addPhone,
  'GET rest/corp/velk/client_request/print_form': (call) =>
    printForm(call.bank, call.company.id, [findRequest(call, call.query.get('id')).id]),
  'GET rest/public/cust/dictionary/dicTypeCodeAQR': () => ({ data: acquiringServices }),
};
