/*
 * Tests client requests by calling the route handlers directly, without a server. Each test opens
 * a new bank, files a request for company 1001, then signs and sends it, and looks at what that
 * left on the organization or the document. The first follows a built-in form with its real
 * handler; the second adds a form and a handler of its own.
 */
import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import type { Bank } from '../bank.ts';
import { Organizations } from '../companies/companies.ts';
import type { Call } from '../core/area.ts';
import { ClientRequests } from '../core/client-requests.ts';
import type { ClientRequest } from '../core/client-requests.ts';
import { Documents } from '../core/documents.ts';
import { openBank } from '../open-bank.ts';
import { requestRoutes } from './request-routes.ts';
import { RequestTypes } from './request-types.ts';

let bank: Bank;

beforeEach(() => {
  bank = openBank();
  // The tests read the outcome right after sending, without waiting, and depend on this.
  bank.get(Documents).processing = 0;
});

function post(path: string, body: object, id = '') {
  const call = { bank, company: { id: '1001' }, params: { id }, body } as unknown as Call;
  // The path is the literal key in the route table, so `:id` stays in it and the real id travels
  // in `params`.
  return requestRoutes[`POST rest/corp/${path}`](call) as { id: string };
}

function file(typeId: string, values: object): string {
  const paramValues = Object.entries(values).map(([key, value]) => ({ key, value }));
  return post('client_request', { typeId, paramValues }).id;
}

/**
 * Signing comes first; a handler's `execute` has run by the time this returns.
 */
function send(id: string): void {
  bank.get(Documents).sign('1001', id);
  bank.get(Documents).send('1001', id);
}

const acquiring = {
  TypeCodeAQR: 'POS',
  Account: '40702810600000004821',
  Comment: 'Москва',
  Contact_FIO: 'Орлов Иван',
  Contact_Phone: '79161234567',
  Agree: true,
};

test('a request for acquiring is checked against its form, and ends in an agreement', () => {
  // Each fault is laid over a valid request, so it is the only thing that can cause the refusal.
  // The phone, for instance, has ten digits and lacks the leading 7.
  for (const [fault, reason] of [
    [{ Agree: false }, /Не заполнено/],
    [{ Contact_Phone: '9161234567' }, /Неверно заполнено/],
    [{ Account: '40702810200000003303' }, /Счет не найден/],
    [{ Inn: '7709123453' }, /нет параметра/],
  ] as const) {
    assert.throws(() => file('31', { ...acquiring, ...fault }), reason);
  }
  send(file('31', acquiring));
  assert.ok(bank.get(Organizations).get('1001')?.acquiringAgreementNumber);
});

test('who carries out a type of request gets its phones, and may decline it', () => {
  const types = bank.get(RequestTypes);
  const { phones } = types.find('reqACCsms')!;
  // The new form borrows the phone list of `reqACCsms` with its id, which is what `attributeId`
  // has to match below.
  types.all.push({ id: '99', code: 'reqCall', caption: 'Звонок', parameters: [], phones });
  let heard: ClientRequest | undefined;
  const execute = (request: ClientRequest) => {
    heard = request;
    return 'Не дозвонились';
  };
  bank.get(ClientRequests).add({ reqCall: { execute } });

  const id = file('99', {});
  const addPhone = (value: string) =>
    post(
      'client_request/:id/entity',
      { typeId: 17, attributeId: phones[0].id, paramValues: [{ key: 'PhoneNumber', value }] },
      id,
    );
  addPhone('79160000001');
  assert.throws(() => addPhone('123'), /Неверный номер/);
  send(id);
  assert.throws(() => addPhone('79160000002'), /Подписанный документ/);
  // Neither the malformed number nor the one that came after signing has got into the list.
  assert.deepEqual(heard?.phones, { Phone: ['79160000001'] });
  assert.equal(bank.get(Documents).get('1001', id).declineInfo, 'Не дозвонились');
});
